using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A short cheer over the board; it closes by itself.</summary>
public sealed class PopupLevelSplashYouWin : PopupBase
{
}
