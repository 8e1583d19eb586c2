using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The level is won: on to the next one, or once more.</summary>
public sealed class PopupLevelComplete : PopupBase
{
    public void Open(Action onNext, Action onAgain) => throw new NotImplementedException();
}
