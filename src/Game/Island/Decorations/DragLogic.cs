/*
 * Keeps the shown decorations in step with the inventory. Load finds the room's root by its tag,
 * adds the first hatchlings, shows what is wanted, sweeps out the rest and then brings the
 * hatchlings in. Afterwards each inventory update repeats the showing and the sweep, while a
 * claimed gift is shown by its own handler with an animation. m_decorations holds what this class
 * has shown; CreateDecoration and DestroyDecoration change it together with the object's active
 * state, and only a change of room empties it at once.
 */
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.Island;

/// <summary>
/// Shows of a room's decorations those that the player's belongings call for, and brings its hatchlings home. It goes along from
/// room to room.
/// </summary>
public sealed partial class DragLogic : Component
{
    private readonly List<Decoration> m_decorations = [];
    /// <summary>
    /// Null when the room has no tagged object. It can also outlive its room's objects, so users
    /// check IsAlive before they walk through it.
    /// </summary>
    private SceneObject? m_decoRoot;

    /// <summary>Those that are shown, in the order in which they came.</summary>
    public IReadOnlyList<Decoration> Decorations => m_decorations;

    private static GameConfig.RoomConfig? CurrentRoom => GameConfig.GetRoomConfig(GameManager.Instance!.RoomIndex);

    /// <summary>Another room stands around it.</summary>
    public void OnLevelChanged()
    {
        // The old room's decorations are only forgotten: none is hidden, and no destroyed event is
        // sent for them.
        m_decorations.Clear();
        Load();
    }

    /// <summary>
    /// Hides the decoration rather than removing it, so it stays below the root and can be shown
    /// again. One that isn't in the list is left as it is and no event is sent, which makes a
    /// second call harmless.
    /// </summary>
    public void DestroyDecoration(Decoration decoration)
    {
        if (!m_decorations.Remove(decoration))
            return;
        EventManager.SendEvent(new DecorationDestroyedEvent(decoration));
        decoration.Object.SetActive(false);
    }

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor(this, Events.InventoryUpdate, OnInventoryUpdate);
        EventManager.ConnectFor<DecorationClickedEvent>(this, OnDecoTapped);
        EventManager.ConnectFor<DecorationClaimedEvent>(this, OnDecorationClaimed);
        OnLevelChanged();
    }

    private static bool IsHatchlingUnlocked(Decoration decoration) =>
        decoration.HasHatchling && CurrentRoom is { } room
        && Inventory.Instance!.GetHatchlingItemsInRoom(room).Any(item => item.stringId == decoration.HatchlingId);

    /// <summary>Owned and already revealed.</summary>
    private static bool IsGiftOwned(Decoration decoration) =>
        Inventory.Instance!.HasDecoration(decoration.GiftItemId)
        && !Season.IsDecoItemInInventoryPending(decoration.GiftItemId);

    /// <summary>
    /// The last case covers Statefull, which the sweep therefore leaves alone whether its gift is
    /// owned or not.
    /// </summary>
    private static bool IsWanted(Decoration decoration) => decoration.TypeOfDecoration switch
    {
        Decoration.DecorationType.Hatchling => IsHatchlingUnlocked(decoration),
        Decoration.DecorationType.HatchlingCleans => !IsHatchlingUnlocked(decoration),
        Decoration.DecorationType.Giftable => IsGiftOwned(decoration),
        _ => true,
    };

    private void Load()
    {
        m_decoRoot = World.Scenes.FindWithTag(RoomTags.DecorationsRoot);
        if (m_decoRoot == null)
        {
            // A room without a root still announces that it is loaded, so listeners aren't left
            // waiting; its hatchlings aren't brought in.
            Log.Error($"DragLogic :: room {GameManager.Instance!.CurrentRoomId} has no object tagged {RoomTags.DecorationsRoot}");
            TellLoaded();
            EventManager.SendSimpleEvent(Events.RoomDataLoaded);
            return;
        }

        // Has to come before the decorations, because IsHatchlingUnlocked looks for their
        // hatchlings in the inventory.
        if (CurrentRoom is { } room)
            CreateInitialDecorationsAndHatchlings(room);
        LoadDecos(checkIfActive: false);
        DestroyInactiveDecos();
        // Sent even if LoadDecos has already told it, so a room with nothing to show is announced
        // too.
        TellLoaded();
        LoadHatchlings();
        EventManager.SendSimpleEvent(Events.RoomDataLoaded);
    }

    /// <summary>
    /// With checkIfActive, decorations whose object is already active are passed over; the first
    /// load takes them in as well, since they still have to enter the list.
    /// </summary>
    private void LoadDecos(bool checkIfActive)
    {
        if (m_decoRoot is not { IsAlive: true })
        {
            Log.Warning("Invalid state: decorations root is null!");
            return;
        }

        bool isAnyShown = false;
        foreach (var decoration in m_decoRoot.GetAllBelow<Decoration>(includeHidden: true))
        {
            if (decoration.TypeOfDecoration == Decoration.DecorationType.Statefull)
            {
                // Statefull decorations don't enter the list here. An owned one jumps to its end
                // state without the transition that a fresh claim plays.
                if (IsGiftOwned(decoration))
                    decoration.MoveDirectlyToEndState();
                continue;
            }

            // What is cleaned up goes with the sweep that follows.
            bool isWanted = decoration.TypeOfDecoration == Decoration.DecorationType.HatchlingCleans || IsWanted(decoration);
            if (!isWanted || checkIfActive && decoration.Object.ActiveSelf)
                continue;
            CreateDecoration(decoration);
            isAnyShown = true;
        }

        if (isAnyShown)
            TellLoaded();
    }

    private void DestroyInactiveDecos()
    {
        if (m_decoRoot is not { IsAlive: true })
            return;
        foreach (var decoration in m_decoRoot.GetAllBelow<Decoration>(includeHidden: true))
        {
            if (!IsWanted(decoration))
                DestroyDecoration(decoration);
        }
    }

    /// <summary>
    /// Returns true only if the decoration wasn't in the list yet, so callers can tell a newcomer
    /// from one already shown.
    /// </summary>
    private bool CreateDecoration(Decoration decoration)
    {
        if (m_decorations.Contains(decoration))
            return false;
        decoration.Object.SetActive(true);
        m_decorations.Add(decoration);
        return true;
    }

    private void OnInventoryUpdate()
    {
        LoadDecos(checkIfActive: true);
        DestroyInactiveDecos();
    }

    private void OnDecorationClaimed(DecorationClaimedEvent claimed)
    {
        if (m_decoRoot is not { IsAlive: true })
            return;
        foreach (var decoration in m_decoRoot.GetAllBelow<Decoration>(includeHidden: true))
        {
            bool isStatefull = decoration.TypeOfDecoration == Decoration.DecorationType.Statefull;
            // Only the two kinds that can be won react, so a hatchling's decoration with the same
            // gift id is passed over. Several decorations may share one gift; each of them is
            // handled.
            if (decoration.GiftItemId != claimed.decorationItemId || !isStatefull && decoration.TypeOfDecoration != Decoration.DecorationType.Giftable)
                continue;
            CreateDecoration(decoration);
            EventManager.SendEvent(new DecorationCreatedEvent(decoration, wasHatchlingUnlocked: false));
            if (isStatefull)
                decoration.MoveToEndStateThoughTransition();
            else
                decoration.ClaimedFirstTime();
        }
    }

    private void OnDecoTapped(DecorationClickedEvent tapped) => GameAnalytics.MapSummaryState.decoInteractions++;

    private static void TellLoaded() => EventManager.SendEvent(new GameEvent(GameEventTypes.DecoLoaded, null, null));
}
