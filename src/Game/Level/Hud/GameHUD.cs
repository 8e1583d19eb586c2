using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The strip above the board: goals and moves left.</summary>
public sealed class GameHUD : SceneSingleton<GameHUD, SingletonPolicyBase>
{
    public ObjectivesPanel? m_objectivesPanel;
    public TurnsPanel? m_turnsPanel;
    public PowerUpButton? m_powerUpButton;
    public HammerPowerUpButton? m_hammerPowerUpButton;

    public void ShowTapToSkipLevelEndAnimation(bool isShown) => throw new NotImplementedException();
}
