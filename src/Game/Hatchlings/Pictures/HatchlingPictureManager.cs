using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures of hatchlings in their outfits. Players name their own hatchling by its number, which counts from 1.</summary>
public sealed partial class HatchlingPictureManager : SceneSingleton<HatchlingPictureManager, SingletonPolicyDontDestroy>, IProfilePictureManager
{
    private readonly List<string> m_hatchlingIds = [];
    private readonly GameRandom m_random = new(Guid.NewGuid().GetHashCode());

    /// <summary>A number out of range counts as the nearest.</summary>
    public string GetHatchlingId(int hatchlingNumber) => m_hatchlingIds[Math.Clamp(hatchlingNumber - 1, 0, m_hatchlingIds.Count - 1)];

    /// <summary>0 for a hatchling that no room knows.</summary>
    public int GetHatchlingSeed(string? hatchlingId) => hatchlingId == null ? 0 : m_hatchlingIds.IndexOf(hatchlingId) + 1;

    /// <summary>Any that the player may choose.</summary>
    public int GetHatchlingSeed() => m_random.NextInt(GetLastHatchling()) + 1;

    /// <summary>The numbers up to this one are open to the player: all who come before the next newcomer, and never nobody.</summary>
    public int GetLastHatchling()
    {
        int level = (GameProgress.Instance?.LastLevelIndex ?? 0) + 1;
        string? next = GameConfig.CalculateNextHatchlingUnlockForLevel(level)?.hatchling;
        int before = next == null
            ? m_hatchlingIds.Count(static id => !RoomData.IsSeasonalRoomId(id))
            : m_hatchlingIds.IndexOf(next);
        return Math.Max(before, 1);
    }

    /// <summary>The user is the avatar seed as text.</summary>
    public void GetProfilePicture(string avatarSeed, Action<string, Sprite?> callback, bool large)
    {
        int seed = int.Parse(avatarSeed, CultureInfo.InvariantCulture);
        callback(avatarSeed, FindPicture(GetHatchlingId(HatchlingSeedManager.GetHatchlingSeedFromAvatarSeed(seed)), FindOutfit(seed)));
    }

    public void GetHatchlingPicture(string hatchlingId, string? outfitId, Action<string, Sprite?> callback, bool unloadAtlas = false) =>
        callback(hatchlingId, FindPicture(hatchlingId, outfitId));

    public string GetHatclingOutfitID(string avatarSeed) => FindOutfit(int.Parse(avatarSeed, CultureInfo.InvariantCulture)) ?? HatchlingThumbnailCache.NoOutfit;

    public void OnPictureDestroyed(ProfilePicture picture)
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_hatchlingIds.AddRange((GameConfig.RoomConfigs ?? []).SelectMany(static room => room.roomHatchlings ?? []).Select(static entry => entry.hatchling ?? ""));
    }

    private static Sprite? FindPicture(string hatchlingId, string? outfitId) => HatchlingThumbnailCache.Instance?.GetThumbnail(hatchlingId, outfitId);

    /// <summary>An outfit number beyond the hatchling's last means that one; none for number 0.</summary>
    private string? FindOutfit(int avatarSeed)
    {
        int number = HatchlingSeedManager.GetOutfitSeedFromAvatarSeed(avatarSeed);
        string hatchling = GetHatchlingId(HatchlingSeedManager.GetHatchlingSeedFromAvatarSeed(avatarSeed));
        return number != 0 && IslandData.Instance?.GetHatchlingInfo(hatchling) is { } info
            ? info.GetCollectibleOutfits().Take(Math.Max(number, 1)).LastOrDefault()?.outfitId
            : null;
    }
}
