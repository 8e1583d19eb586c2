using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>
/// Until its first move, hammer or big bird a level is untouched, and left then it counts as never begun. Its start has taken the birds
/// that the player chose, and events have stored what a loss would leave; every way out of an untouched level undoes that. A gift that
/// helps is used up only once the attempt counts.
/// </summary>
public sealed partial class GameManager
{
    private readonly List<Inventory.ItemTypes> m_paidBirds = [];

    private LevelBoundInventoryItem? m_gift;

    /// <summary>Events have prepared themselves for an attempt that doesn't count yet.</summary>
    private bool m_isUntouched;

    /// <summary>Birds that cost nothing for a while aren't among them.</summary>
    public void NotePaidBirds(Inventory.ItemTypes birds) => m_paidBirds.Add(birds);

    /// <summary>It helps the attempt that begins.</summary>
    public void NoteGift(LevelBoundInventoryItem? gift) => m_gift = gift;

    /// <summary>The attempt counts, so nothing of its start comes back any more.</summary>
    internal void CommitStart()
    {
        if (m_gift is { } gift)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUse(gift, 1));
        ForgetStart();
    }

    private void ForgetStart()
    {
        m_isUntouched = false;
        m_paidBirds.Clear();
        m_gift = null;
    }

    /// <summary>Once the attempt counts, it does nothing.</summary>
    internal void UndoStart()
    {
        foreach (var birds in m_paidBirds)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(birds, "", 1));
        ResetPreGameBoosters();
        if (m_isUntouched)
            ForEachCompanion(companion => companion.BookQuit(LevelNotes));
        ForgetStart();
    }
}
