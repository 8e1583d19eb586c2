using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The strip above the board: goals and moves left, and two birds who take an interest.</summary>
public sealed partial class GameHUD : SceneSingleton<GameHUD, SingletonPolicyBase>
{
    public ObjectivesPanel? m_objectivesPanel;
    public TurnsPanel? m_turnsPanel;
    public PowerUpButton? m_powerUpButton;
    public HammerPowerUpButton? m_hammerPowerUpButton;

    private readonly List<Figure> m_birds = [];
    private SceneObject m_strip = null!;
    private Label m_tapToSkip = null!;

    /// <summary>The birds on the strip are glad.</summary>
    public void Cheer()
    {
        for (int i = 0; i < m_birds.Count; i++)
        {
            m_birds[i].SetAnimation(0, i == 0 ? "CHEER_1" : "CHEER_2", false);
            m_birds[i].AddAnimation(0, "IDLE", true);
        }
    }

    protected override void OnEnabled() => World.Screen.Resized += FitStrip;

    protected override void OnDisabled() => World.Screen.Resized -= FitStrip;

    /// <summary>The way here may have covered the screen.</summary>
    protected override void OnFirstRun()
    {
        FitStrip();
        PopupManager.Instance?.Transition.OnTransitionFinished();
    }

    public void ShowTapToSkipLevelEndAnimation(bool isShown)
    {
        m_tapToSkip.Object.StopTweens();
        m_tapToSkip.Object.MoveAnchoredY(isShown ? TapToSkipShown : TapToSkipHidden, 0.35f).SetEase(isShown ? Ease.OutBack : Ease.InQuad);
    }
}
