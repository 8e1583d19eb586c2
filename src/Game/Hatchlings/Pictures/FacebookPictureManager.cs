using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures that people show on the social network, small and square.</summary>
public sealed partial class FacebookPictureManager : SceneSingleton<FacebookPictureManager, SingletonPolicyDontDestroy>, IProfilePictureManager
{
    private const float TIMEOUT_SECONDS = 30;
    private const int MAX_RETRIES = 5;
    private const int PictureSize = 128;

    private readonly HashSet<string> m_pendingDownloads = [];
    private readonly ProfilePictureCache m_cache = new();

    public void GetProfilePicture(string userId, Action<string, Sprite?>? callback, bool large) => StartRoutine(CoGetProfilePicture(userId, large, callback));

    public void OnPictureDestroyed(ProfilePicture picture)
    {
    }

    /// <summary>Ids come from outside, so they can't add anything to the address.</summary>
    public string GetProfilePictureURL(string userId, bool large) =>
        $"{HatchConfig.SocialPicturesUrl}/{SocialNetwork.Current.GraphApiVersion}/{Uri.EscapeDataString(userId)}/picture?type={(large ? "large" : "normal")}";

    /// <summary>The square around the middle, in another size.</summary>
    public static PixelImage CropToSquareAndResample(PixelImage picture, int size)
    {
        var square = picture.CutSquare();
        var small = new PixelImage(size, size, picture.HasAlpha);
        for (int y = 0; y < size; y++)
        {
            for (int x = 0; x < size; x++)
                small.Pixels[(y * size) + x] = Sample(square, x * square.Width / (float)size, y * square.Height / (float)size);
        }

        return small;
    }

    public void AddToCache(ProfilePicture picture)
    {
        m_cache.AddToCache(picture, picture.URL);
        CleanCache();
    }

    public void CleanCache() => m_cache.CleanCache(this);

    protected override void OnFirstRun() => Hatch.Services?.onLogin += WarmOwnPictures;

    protected override void OnDestroyed()
    {
        Hatch.Services?.onLogin -= WarmOwnPictures;
        base.OnDestroyed();
    }

    private void WarmOwnPictures()
    {
        if (Hatch.Services is not { IsLoggedIn: true, IsFBConnected: true } services)
            return;
        GetProfilePicture(services.LastFBUserId, null, false);
        GetProfilePicture(services.LastFBUserId, null, true);
    }

    private IEnumerator CoGetProfilePicture(string userId, bool large, Action<string, Sprite?>? callback)
    {
        string address = GetProfilePictureURL(userId, large);
        // One download for each user at a time: whoever comes later finds its picture here, or gets the next turn.
        while (userId.Length > 0 && m_cache.GetProfilePicture(address) == null && !m_pendingDownloads.Add(userId))
            yield return null;
        if (userId.Length > 0 && m_cache.GetProfilePicture(address) == null)
        {
            try
            {
                yield return CoDownloadProfilePictureFromURL(userId, address);
            }
            finally
            {
                m_pendingDownloads.Remove(userId);
            }
        }

        callback?.Invoke(userId, m_cache.GetProfilePicture(address)?.Texture);
    }

    private IEnumerator CoDownloadProfilePictureFromURL(string userId, string address)
    {
        for (int i = 0; i < MAX_RETRIES; i++)
        {
            using var request = World.Web.Send(new WebRequest(address) { TimeLimit = TIMEOUT_SECONDS });
            yield return request;
            var answer = request.Answer!;
            if (answer.Status > 0 && answer.Status != 200)
            {
                Log.Error($"Facebook profile picture fetch failed {answer.Status}: {answer.Error} - url: {address}");
                yield break;
            }

            if (answer.Status == 200 && answer.Bytes.Length == 0)
                yield break;
            if (answer.Status == 200 && PixelImage.FromPng(answer.Bytes) is { Width: > 0, Height: > 0 } picture)
            {
                AddToCache(new ProfilePicture(userId, address, CropToSquareAndResample(picture, PictureSize)));
                yield break;
            }

            Log.Info($"Retrying facebook profile picture download: {address}{(answer.Status == 200 ? " (it could not be read)" : "")}");
        }
    }

    /// <summary>The colour between the four pixels around a point.</summary>
    private static uint Sample(PixelImage picture, float x, float y)
    {
        int left = (int)x, top = (int)y;
        int right = Math.Min(left + 1, picture.Width - 1), bottom = Math.Min(top + 1, picture.Height - 1);
        float across = x - left, down = y - top;
        uint mixed = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            float above = float.Lerp(Part(left, top, shift), Part(right, top, shift), across);
            float below = float.Lerp(Part(left, bottom, shift), Part(right, bottom, shift), across);
            mixed |= (uint)MathF.Round(float.Lerp(above, below, down)) << shift;
        }

        return mixed;

        float Part(int column, int row, int shift) => (picture.Pixels[(row * picture.Width) + column] >> shift) & 0xFF;
    }
}
