/*
 * Waits m_delay seconds after creation, then has the scene's DragLogic hide the decoration on this
 * object, so its list of shown decorations stays right.
 */
using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A decoration that is only a guest.</summary>
public sealed class AutoDestroyDecoration : Component
{
    public float m_delay;

    protected override void OnCreate() => StartRoutine(HideLater());

    private IEnumerator HideLater()
    {
        yield return Wait.Seconds(m_delay);
        if (Get<Decoration>() is { } decoration)
            World.Scenes.FindComponent<DragLogic>()?.DestroyDecoration(decoration);
    }
}
