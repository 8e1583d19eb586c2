using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Services;

/// <summary>
/// Tells that an account is connected and shows the gems that the server gives for the first time. The counters stand still
/// meanwhile, so that the gems arrive where they are seen.
/// </summary>
public sealed class AccountWelcome
{
    private const float LongestAnswer = 90;

    private bool m_hasAnswer;
    private int m_gems;

    public bool HasError { get; private set; }

    /// <summary>The server's answer to the notice that the game sends after such a login.</summary>
    public void OnAnswer(GameRequestError error, FacebookConnectedResponse? response)
    {
        m_hasAnswer = true;
        HasError = error != GameRequestError.NoError;
        // Whoever goes on as the account's player was given them long ago. The server can't know that this device hasn't merely missed it.
        bool isKnownPlayer = Hatch.Services is { UserLoginStatus: HatchServices.UserLoginStatuses.SwitchedUser };
        m_gems = HasError || isKnownPlayer ? 0 : response?.giftItem?.count ?? 0;
    }

    public IEnumerator Show(string icon, Func<bool> wasUserChanged)
    {
        var popups = PopupManager.Instance!;
        var bar = popups.Companion<IslandStatusBar>();
        using var counters = bar?.HoldCounters();
        bar?.PushState();
        try
        {
            bool isRead = false;
            popups.GetPopup<PopupGenericError>()!.Open(
                "TID_SAVE_PROGRESS_CONNECT_SUCCEEDED", "TID_FB_CONNECTED_TITLE", Pictures.Get(icon), () => isRead = true);
            while (!isRead)
                yield return null;
            yield return Wait.UntilOrTimeout(() => m_hasAnswer, LongestAnswer, "the server's answer to a connected account");
            CloseWait();
            if (m_gems > 0)
                yield return ShowGems(popups);
        }
        finally
        {
            // The game may have been closed meanwhile.
            if (bar is { IsAlive: true })
            {
                bar.PopState();
                bar.UpdateWithoutAnimation(forceUpdate: true);
            }
        }

        if (wasUserChanged() && GameManager.Instance is { IsSplashScreenActive: false } game)
        {
            // What lies open still shows the player before.
            popups.CloseAllPopups();
            game.GoToSplashScreen();
        }
    }

    public static void CloseWait()
    {
        if (PopupManager.Instance is { } popups && popups.IsPopupOpen<PopupWait>())
            popups.GetPopup<PopupWait>()!.Close();
    }

    private IEnumerator ShowGems(PopupManager popups)
    {
        if (popups.Companion<ChestUnboxer>() is not { } presenter)
            yield break;
        presenter.PrepareForUnboxing("", ChestUnboxer.ChestSkeleton.Main);
        try
        {
            yield return presenter.CoShowFlyingRewards([new GachaGiftItem { type = Inventory.ItemTypes.HardCoin, count = m_gems }], Vector3.Zero);
        }
        finally
        {
            presenter.Cleanup();
        }
    }
}
