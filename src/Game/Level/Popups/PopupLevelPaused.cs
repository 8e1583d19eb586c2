using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Stands over a level while its game time stands still.</summary>
public sealed partial class PopupLevelPaused : PopupBase
{
    public void Open(Action onContinue, Action onQuit) => onContinue();
}
