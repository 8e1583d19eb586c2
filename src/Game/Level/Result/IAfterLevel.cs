using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Has something to show or to give when a level is won. Who doesn't run answers with nothing.</summary>
public interface IAfterLevel : IPlace<IAfterLevel>
{
    /// <summary>A page among those that tell where the rewards come from. Those below 0 stand before the game's own.</summary>
    Template? Page => null;

    /// <summary>A text under the rewards: that the win counts for a streak.</summary>
    string? NoteTextId => null;

    /// <summary>Joins the party for a moment; it leaves by itself.</summary>
    Template? Guest => null;

    /// <summary>Before the way home: whoever has something to claim goes on from there, and answers that it does.</summary>
    bool Claim(Action goOn) => false;
}
