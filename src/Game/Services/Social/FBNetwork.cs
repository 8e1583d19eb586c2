using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>The game's side of the social network: signs the player in, and stands still while the network's own dialogs cover the game.</summary>
public sealed class FBNetwork : Component
{
    private static readonly TimeSpan s_awayForActivation = TimeSpan.FromMinutes(2);
    private static readonly string[] s_permissions = ["public_profile", "email"];

    private DateTime m_pausedTime;
    private bool m_isInitInProgress;
    private bool m_isLoginInProgress;

    /// <summary>By their ids on the network. Nobody fills it yet.</summary>
    public Dictionary<string, FriendInfo> Friends { get; } = [];

    private static SocialNetwork Network => SocialNetwork.Current;

    public static FriendInfo? GetFriendInfo(string userId) => Hatch.Instance?.Get<FBNetwork>()?.Friends.GetValueOrDefault(userId);

    /// <summary>Afterwards the network itself tells who is signed in.</summary>
    public IEnumerator Login(string accessToken)
    {
        Log.Info($"[FBNetwork.Login] initInProgress={m_isInitInProgress} loginInProgress={m_isLoginInProgress} isLoggedIn={Network.IsLoggedIn}");
        while (m_isInitInProgress)
            yield return null;
        while (m_isLoginInProgress)
            yield return null;
        if (Network.IsLoggedIn)
            yield break;
        m_isLoginInProgress = true;
        try
        {
            SocialNetwork.LoginOutcome? outcome = null;
            Network.LogIn(s_permissions, answer => outcome = answer);
            while (outcome == null)
                yield return null;
            Log.Info("[FBNetwork.Login] LoginResult: " + outcome);
        }
        finally
        {
            m_isLoginInProgress = false;
        }
    }

    protected override void OnCreate()
    {
        Network.VisibilityChanged += OnVisibilityChanged;
        if (Network.IsInitialized)
        {
            Network.ActivateApp();
            return;
        }

        m_isInitInProgress = true;
        Network.Initialize(OnFBInit);
    }

    protected override void OnDestroyed() => Network.VisibilityChanged -= OnVisibilityChanged;

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            m_pausedTime = World.Time.UtcNow;
        else if (World.Time.UtcNow - m_pausedTime > s_awayForActivation && Network.IsInitialized)
            Network.ActivateApp();
    }

    private void OnFBInit()
    {
        m_isInitInProgress = false;
        Log.Info($"[FBNetwork.OnFBInit] IsInitialized={Network.IsInitialized} {Network.AppId}");
        if (Network.IsInitialized)
            Network.ActivateApp();
    }

    private void OnVisibilityChanged(bool isGameShown) => World.Time.TimeScale = isGameShown ? 1 : 0;

    public sealed record FriendInfo(string userId, string name, string avatarUrl);
}
