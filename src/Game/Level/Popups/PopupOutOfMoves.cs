using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>No moves are left: go on with some more (none when the board is blocked), or try again.</summary>
public sealed class PopupOutOfMoves : PopupBase
{
    public void Open(Action? onContinue, Action onAgain) => throw new NotImplementedException();
}
