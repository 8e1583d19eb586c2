using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A closed chest that tells what is in it when it is tapped. The presenter opens the same one.</summary>
public sealed class EventChest : Component
{
    private static readonly string[] s_skins = ["EventCheap", "EventNormal", "EventPremium", "EventRoyal", "EventGrand"];

    private Figure m_figure = null!;
    private UITooltipSpawner m_tooltip = null!;

    /// <summary>Of the chest that is shown.</summary>
    public string SkinName { get; private set; } = s_skins[0];

    public static EventChest AddTo(SceneObject parent, string name, float width, UITooltipItem.OpenDirection bubble = UITooltipItem.OpenDirection.Up)
    {
        var made = parent.AddBox(name).Sized(width, width);
        var chest = made.Add<EventChest>();
        chest.m_figure = made.AddCharacter("chest", s_skins[0], "NoAnimation").At(0, -width * 0.24f).Scaled(width / 285);
        chest.m_tooltip = made.Add(new UITooltipSpawner
        {
            IsInFront = true, m_openDirection = bubble, m_tooltipDuration = 3, m_tooltipWidth = 560, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 44, m_tailScale = 0.8f,
        });
        made.Add(new Button()).Clicked += chest.Tell;
        return chest;
    }

    public void Show(QuestConfig.ChestType type) => Show((int)type);

    /// <summary>A number beyond the last look means that one.</summary>
    public void Show(int look)
    {
        SkinName = s_skins[Math.Clamp(look, 0, s_skins.Length - 1)];
        m_figure.SetSkin(SkinName);
    }

    /// <summary>What was in it is the player's already.</summary>
    public void SetTaken(bool isTaken) => m_figure.IsGrey = isTaken;

    /// <param name="cellSize">Of each reward in the bubble.</param>
    public void SetRewards(GachaGiftItem[] rewards, float cellSize = 200)
    {
        m_tooltip.CustomizeGridSize(cellSize);
        m_tooltip.UpdateTooltip();
        m_tooltip.SetRewards(rewards);
    }

    public void Animate(string animation, bool loop) => m_figure.SetAnimation(0, animation, loop);

    private void Tell()
    {
        Sounds.ButtonPress();
        m_tooltip.OpenTooltip();
    }
}
