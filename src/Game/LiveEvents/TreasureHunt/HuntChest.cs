using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The chest that fills along the road. One with something in it drops down, and then can't keep still.</summary>
public sealed class HuntChest : Component
{
    private Figure m_figure = null!;
    private bool? m_isEmpty;

    public static HuntChest AddTo(SceneObject parent, Action? clicked)
    {
        var made = parent.AddBox("Chest").Sized(300, 240);
        var chest = made.Add<HuntChest>();
        chest.m_figure = made.AddCharacter("treasure_chest", "EventNormal", "EVENT_NoAnimation").At(0, -10);
        if (clicked != null)
            made.Add(new Button()).Clicked += clicked;
        return chest;
    }

    public void Show(bool isEmpty)
    {
        if (m_isEmpty == isEmpty)
            return;
        m_isEmpty = isEmpty;
        m_figure.SetAnimation(0, isEmpty ? "EVENT_NoAnimation" : "ReadyOpen", loop: isEmpty);
        if (!isEmpty)
            m_figure.AddAnimation(0, "Rattle", loop: true);
    }
}
