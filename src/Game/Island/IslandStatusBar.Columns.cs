/*
 * Decides which counters are shown and in which column, and lets a screen borrow the bar and give
 * it back. The Display methods and presets all work through Display, which switches a counter and
 * hangs it under its column. PushState saves the whole arrangement on a stack and PopState
 * restores the latest one, so borrowers must return the bar in the reverse order of taking it.
 */
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Which counters are seen, and where.</summary>
public sealed partial class IslandStatusBar
{
    /// <summary>
    /// Each PopState needs an earlier PushState: popping an empty stack throws.
    /// </summary>
    private readonly Stack<StatusBarState> m_visibilityStack = new();
    /// <summary>
    /// What the bar goes back to when the last borrower is done. Setting IsOnScreen meanwhile
    /// changes it.
    /// </summary>
    private bool m_isOnScreen;

    /// <summary>
    /// The numbers are the places of the columns under m_columnRoot and must keep the order in
    /// which Template builds them. Disable is below zero, which is how Display tells it apart.
    /// </summary>
    public enum Column
    {
        Disable = -1,
        Left = 0,
        Center = 1,
        Right = 2,
    }

    public bool IsOnScreen
    {
        set
        {
            m_isOnScreen = value;
            Object.SetActive(value);
        }
    }

    /// <summary>Dims everything behind the bar.</summary>
    public void ShowOverlay(bool show)
    {
        // Only a hidden overlay fades in, so asking again while it is shown doesn't restart the
        // fade.
        if (show && !m_overlay.Object.ActiveSelf)
        {
            m_overlay.Opacity = 0;
            m_overlay.FadeTo(OverlayDarkness, OverlaySeconds).SetRealTime();
        }

        m_overlay.Object.SetActive(show);
    }

    public void DisplayCenterpiece(bool show) => m_centerpiece.SetActive(show);

    public void DisplayLife(Column column) => Display(m_lifeCounter, column);

    public void DisplayCoins(Column column) => Display(m_coinsCounter.Object, column);

    public void DisplayGems(Column column) => Display(m_gemsCounter.Object, column);

    public void DisplayCraft(Column column) => Display(m_craftCounter.Object, column);

    public void SetLifeFirst() => m_lifeCounter.SiblingIndex = 0;

    public void SetCoinsFirst() => m_coinsCounter.Object.SiblingIndex = 0;

    public void SetGemsFirst() => m_gemsCounter.Object.SiblingIndex = 0;

    public void SetCraftFirst() => m_craftCounter.Object.SiblingIndex = 0;

    public void PresetDefault() => Arrange(true, Column.Left, Column.Disable, Column.Right);

    public void PresetMinimal() => Arrange(false, Column.Disable, Column.Disable, Column.Right);

    public void PresetClassic() => Arrange(false, Column.Left, Column.Center, Column.Right);

    public void PresetFull()
    {
        DisplayCenterpiece(true);
        DisplayLife(Column.Left);
        // Two counters share a column here, and Display doesn't move one that is there already, so
        // the order has to be set explicitly.
        SetLifeFirst();
        DisplayCoins(Column.Right);
        DisplayGems(Column.Right);
        SetGemsFirst();
        DisplayCraft(Column.Left);
    }

    public void PushState()
    {
        var siblings = Object.Parent!.Children;
        int place = Object.SiblingIndex;
        // Only the outermost borrower records this; for nested ones the bar may be shown or hidden
        // on somebody's behalf.
        if (m_visibilityStack.Count == 0)
            m_isOnScreen = Object.ActiveSelf;
        // A bar that stands first has nobody before it and stores itself, which PlaceAfter reads
        // as the first place.
        m_visibilityStack.Push(new StatusBarState(
            Object.ActiveSelf, place > 0 ? siblings[place - 1] : Object, m_buyGemsButton.Object.ActiveSelf,
            m_overlay.Object.ActiveSelf, m_centerpiece.ActiveSelf, ColumnOf(m_lifeCounter), ColumnOf(m_coinsCounter.Object),
            ColumnOf(m_gemsCounter.Object), ColumnOf(m_craftCounter.Object)));
    }

    public void PopState()
    {
        // Popped before the check for life, so that the stack stays balanced even for a dead bar.
        var state = m_visibilityStack.Pop();
        // Who borrowed the bar may end after it when the game closes.
        if (!IsAlive)
            return;
        // If IsOnScreen was set to false while the bar was lent out, the last return hides it,
        // although the saved state says active.
        Object.SetActive(m_visibilityStack.Count == 0 ? m_isOnScreen : state.Active);
        PlaceAfter(state.PrecedingSibling);
        m_buyGemsButton.Object.SetActive(state.GemShopButtonActive);
        ShowOverlay(state.OverlayActive);
        DisplayCenterpiece(state.CenterpieceActive);
        DisplayLife(state.LifeState);
        DisplayGems(state.GemsState);
        DisplayCoins(state.CoinsState);
        DisplayCraft(state.CraftState);
        StopScoreLoop();
    }

    private void Arrange(bool centerpiece, Column life, Column coins, Column gems)
    {
        DisplayCenterpiece(centerpiece);
        DisplayLife(life);
        DisplayCoins(coins);
        DisplayGems(gems);
        DisplayCraft(Column.Disable);
    }

    private void Display(SceneObject counter, Column column)
    {
        // A hidden counter stays under its old column.
        counter.SetActive(column >= 0);
        if (column >= 0 && PlaceOf(counter) != column)
            counter.SetParent(m_columnRoot.Children[(int)column], keepWorldPlace: false);
    }

    private static Column PlaceOf(SceneObject counter) => (Column)counter.Parent!.SiblingIndex;

    private static Column ColumnOf(SceneObject counter) => counter.ActiveSelf ? PlaceOf(counter) : Column.Disable;

    private void PlaceAfter(SceneObject sibling)
    {
        if (sibling == Object || sibling.Parent != Object.Parent)
        {
            Object.SiblingIndex = 0;
            return;
        }

        // The bar leaves its place before it takes the new one, and whatever stood behind it moves up.
        int place = sibling.SiblingIndex;
        // With the bar at 5 and the sibling at 2 it goes to 3. With the bar at 1 and the sibling
        // at 4, the sibling slips to 3 and the bar takes 4.
        Object.SiblingIndex = place < Object.SiblingIndex ? place + 1 : place;
    }
}
