using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A short cheer over the board; it closes by itself.</summary>
public sealed class PopupLevelSplashYouWin : PopupBase
{
    private static readonly string[] s_cheers = ["TID_LEVEL_WON", "TID_LEVEL_WON_2", "TID_LEVEL_WON_3"];

    private Label m_word = null!;

    public float m_autoCloseDelay = 1;
    public string m_levelCompletedSound = "ui_levelcompleted";
    public string m_levelCompletedHatchlingSound = "ui_levelcompleted_hatchling";
    public string m_levelCompletedMusic = "mus_stinger_levelcompleted";

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLevelSplashYouWin>(popup =>
    {
        var made = popup.Object.Sized(1100, 500);
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDirection = PopupManager.Direction.Down;
        popup.m_closeDirection = PopupManager.Direction.Up;
        popup.m_openDuration = 0.4f;
        popup.m_closeDuration = 0.3f;
        popup.m_moveInEasing = Ease.OutBack;
        made.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9A8").WithAlpha(0.85f)).Sized(1250, 1250).Object.Add(new Spin { DegreesPerSecond = -25 });
        made.AddPicture("Glow", "ui/glow", Color.FromHex("FFD23F")).Sized(1000, 620);
        var word = popup.m_word = made.AddText("Word", s_cheers[0], 168, Color.FromHex("FFF3DC")).Sized(1080, 260).Outlined(Color.FromHex("7A3FB0"), 16);
        word.BestFit = true;
        word.Wrap = false;
        word.Breathing(0.05f, 0.4f);
    });

    /// <summary>Nobody cuts the cheer short.</summary>
    public override void OnBackButtonPress() { }

    protected override void OnEnterOpening()
    {
        m_word.SetText(s_cheers[(GameManager.Instance?.m_currentLevelIndex ?? 0) % s_cheers.Length]);
        base.OnEnterOpening();
    }

    protected override void OnEnterOpened()
    {
        foreach (string sound in (string[])[m_levelCompletedSound, m_levelCompletedHatchlingSound, m_levelCompletedMusic])
            AudioWrapper.Instance.PostEvent(sound);
        AudioWrapper.Instance.StopMusic();
        base.OnEnterOpened();
        Object.Delay(m_autoCloseDelay, Close);
        GameHUD.Instance?.Cheer();
        StartRoutine(Celebrate());
    }

    private IEnumerator Celebrate()
    {
        const int Fireworks = 5;
        const float Aside = 0.014f, Below = 0.03f;
        HudEffect.PlayAt("confetti_left", Aside, Below, "Popups");
        HudEffect.PlayAt("confetti_right", 1 - Aside, Below, "Popups");
        for (int i = 0; i < Fireworks; i++)
        {
            HudEffect.PlayAt("firework", LookRandom.Range(0.13f, 0.87f), LookRandom.Range(0.35f, 0.74f), "Popups");
            yield return Wait.Seconds(m_autoCloseDelay / Fireworks);
        }
    }
}
