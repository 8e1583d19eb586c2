using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>How the status bar stood, for whoever changes it to put it back.</summary>
public sealed record StatusBarState(
    bool Active, SceneObject PrecedingSibling, bool GemShopButtonActive, bool OverlayActive, bool CenterpieceActive,
    IslandStatusBar.Column LifeState, IslandStatusBar.Column CoinsState, IslandStatusBar.Column GemsState,
    IslandStatusBar.Column CraftState);
