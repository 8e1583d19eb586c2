using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Base of the events' screens: they leave when a level starts.</summary>
public abstract class PopupMinievent : PopupBase
{
    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.LevelStarted, () =>
        {
            if (IsOpening || IsOpened)
                OnStartLevel();
        });
    }

    protected virtual void OnStartLevel() => Close();
}
