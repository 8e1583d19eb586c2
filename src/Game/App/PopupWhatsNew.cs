using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Shown once for each version. It keeps every other popup away and lets itself be closed only after a while.</summary>
public sealed partial class PopupWhatsNew : PopupBase
{
    public const string KeyLastWhatsNewVersion = "WhatsNewLastRatedVersion";

    private Button m_closeButton = null!;
    private int m_secondsUntilCloseAllowed = 5;

    private Label? CloseText =>
        m_closeButton.Object.Children is [var face, ..] ? face.GetBelow<Label>(includeHidden: true) : null;

    /// <summary>Due after an update; a new player never sees it. The first question notes the version.</summary>
    public static bool ShouldShowWhatsNew()
    {
        string last = UserPrefs.Instance?.GetString(KeyLastWhatsNewVersion) ?? "";
        if (last.Length > 0)
            return last != BuildConfig.BuildVersion;
        UserPrefs.Instance?.SetString(KeyLastWhatsNewVersion, BuildConfig.BuildVersion);
        return GameManager.Instance is not { IsFirstStart: true };
    }

    public override void OnBackButtonPress()
    {
        if (m_closeButton.Interactable)
            base.OnBackButtonPress();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        PopupManager.Instance!.CanOpenPopups = false;
    }

    protected override void UpdateView() => m_closeButton.Interactable = CloseText == null;

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        UserPrefs.Instance?.SetString(KeyLastWhatsNewVersion, BuildConfig.BuildVersion);
        StartRoutine(CountDown());
    }

    protected override void OnEnterClosing()
    {
        PopupManager.Instance!.CanOpenPopups = true;
        base.OnEnterClosing();
    }

    protected override void OnExitClosing()
    {
        base.OnExitClosing();
        IslandMenus.Instance?.BeginArrival();
    }

    private IEnumerator CountDown()
    {
        if (CloseText is not { } label)
            yield break;
        m_closeButton.Interactable = false;
        string text = label.Text;
        try
        {
            float start = World.Time.Time;
            for (float passed = 0; passed < m_secondsUntilCloseAllowed; passed = World.Time.Time - start)
            {
                int left = Math.Min(m_secondsUntilCloseAllowed, (int)(m_secondsUntilCloseAllowed - passed) + 1);
                label.Text = $"{text}({left})";
                yield return null;
            }
        }
        finally
        {
            label.Text = text;
            m_closeButton.Interactable = true;
        }
    }
}
