using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>For who wants to play without a life.</summary>
public sealed partial class PopupGetMoreLives : PopupBase
{
    /// <summary>Answers once it has closed: whether the player can play now.</summary>
    public void Open(Action<bool>? onAccept) => onAccept?.Invoke(false);
}
