using Plumora.Backend.Players;
using srv;

namespace Plumora.Backend.Chests;

/// <summary>Draws whole gifts: how many rewards a bucket gives this time, and which.</summary>
public static class GiftDraw
{
    extension(Visit visit)
    {
        /// <summary>Each reward is drawn when it is asked for: one that is to be new differs from those that were granted before it.</summary>
        public IEnumerable<GachaGiftItem> DrawGift(string? bucketId)
        {
            if (Array.Find(visit.Settings.Gifts.buckets ?? [], bucket => bucket.id == bucketId) is { rewards: { Length: > 0 } rewards } bucket)
                return Enumerable.Range(0, DrawAmount(bucket.amounts ?? [], visit.Chance)).Select(_ => visit.Rewards.DrawOne(rewards));
            Log.Error("GiftDraw :: there is no bucket " + bucketId);
            return [];
        }
    }

    /// <summary>The position in the list is the amount.</summary>
    private static int DrawAmount(int[] weights, Random chance)
    {
        int left = chance.Next(Math.Max(weights.Sum(), 1));
        return Math.Max(Array.FindIndex(weights, weight => (left -= weight) < 0), 0);
    }
}
