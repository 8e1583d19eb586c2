using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Pictures of the player's friends on the social network, kept in the player's own folder.</summary>
public sealed class AvatarCache : SceneSingleton<AvatarCache, SingletonPolicyDontDestroy>
{
    private const string Folder = "/avatars";
    private const string Ending = ".png";

    private readonly Dictionary<string, Sprite> m_cache = [];
    private string m_dataUserId = "";

    public Sprite? GetAvatarTexture(string socialUserId) => m_cache.GetValueOrDefault(socialUserId);

    /// <summary>Makes the picture available if it can; ask for it afterwards.</summary>
    public IEnumerator LoadAvatarTexture(string socialUserId)
    {
        string owner = m_dataUserId;
        if (m_cache.ContainsKey(socialUserId) || FBNetwork.GetFriendInfo(socialUserId) is not { avatarUrl.Length: > 0 } friend)
            yield break;
        using var request = World.Web.Send(new WebRequest(friend.avatarUrl));
        yield return request;
        if (request.Answer is not { Error: null } answer || PixelImage.FromPng(answer.Bytes) is not { } picture)
            yield break;
        if (owner == UserPrefs.CurrentUserId)
            m_cache[socialUserId] = Pictures.FromPixels(socialUserId, picture);
        SaveAvatar(picture, socialUserId, owner);
    }

    public void LoadCached()
    {
        if (m_dataUserId == UserPrefs.CurrentUserId)
            return;
        m_cache.Clear();
        m_dataUserId = UserPrefs.CurrentUserId;
        foreach (string path in World.Data.Files(FolderOf(m_dataUserId)).Where(static path => path.EndsWith(Ending, StringComparison.Ordinal)))
        {
            string name = path[(path.LastIndexOf('/') + 1)..^Ending.Length];
            try
            {
                if (PixelImage.FromPng(World.Data.Read(path)) is { } picture)
                    m_cache[name] = Pictures.FromPixels(name, picture);
                else
                    World.Data.Delete(path);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"AvatarCache :: {name} can't be read: {fault.Message}");
            }
        }
    }

    /// <summary>An id that could name anything else than a file of this folder is left out: ids come from outside.</summary>
    public void SaveAvatar(PixelImage picture, string socialUserId, string userId)
    {
        if (socialUserId.Length is 0 or > 100 || !socialUserId.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign is '-' or '_'))
        {
            Log.Warning("AvatarCache :: a friend's id can't name a file");
            return;
        }

        try
        {
            World.Data.Replace($"{FolderOf(userId)}/{socialUserId}{Ending}", picture.ToPng());
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning("AvatarCache :: a picture can't be kept: " + fault.Message);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        LoadCached();
        Hatch.Services?.onLogin += OnLogin;
    }

    protected override void OnDestroyed()
    {
        Hatch.Services?.onLogin -= OnLogin;
        base.OnDestroyed();
    }

    private void OnLogin()
    {
        if (SocialNetwork.Current.IsLoggedIn)
            LoadCached();
    }

    private static string FolderOf(string userId) => UserPrefs.Instance!.GetUserDataPath(userId) + Folder;
}
