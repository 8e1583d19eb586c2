using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Portals.</summary>
public sealed class Match3Tutorial_Portal : Match3Tutorial
{
    /// <summary>Leads from each way in to its way out. It stands on the board.</summary>
    public SceneObject? arrowRoot;

    public SceneObject[] arrowParents = [];

    public override void Construct()
    {
        var first = new TutorialState();
        first.AddState(() =>
        {
            BlockMove = true;
            TextOnTop("TID_PORTAL_TUT1", tap: true);
            ShowMoveHint();
        }).AddState(
            () =>
            {
                TextOnTop("TID_PORTAL_TUT2", tap: true);
                Stage?.SpecialMaskAdjustmentForPortal();
                ShowArrows(true);
            },
            () =>
            {
                HideMoveHint();
                ShowArrows(false);
            }).AddState(
            () =>
            {
                SetCurrentTurn(1);
                BlockMove = false;
                TextOnTop("TID_PORTAL_TUT3");
                ShowMoveHint();
            },
            HideMoveHint).AddState(() =>
        {
            SetCurrentTurn(3);
            BlockMove = true;
            TextOnTop("TID_PORTAL_TUT4", tap: true);
        }).AddState(() => GiveBoardBack(immediate: true));
        SetCurrentState(first);
    }

    protected override void OnDestroyed()
    {
        arrowRoot?.Remove();
        base.OnDestroyed();
    }

    private void ShowArrows(bool isShown)
    {
        if (arrowRoot is not { } arrows || Level is not { m_gridView: { } board })
            return;
        arrows.SetParent(board.Object, keepWorldPlace: false);
        arrows.SetActive(isShown);
    }
}
