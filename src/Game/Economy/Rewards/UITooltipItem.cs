using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Economy;

/// <summary>The bubble of a tooltip: a text, a button and rewards, each if wanted, and a tail towards what it explains.</summary>
public sealed partial class UITooltipItem : Component
{
    /// <summary>For which the views of rewards are made.</summary>
    private const float RewardSize = 400;

    /// <summary>How far they stand above their middle, because of the text that is hidden here.</summary>
    private const float RoomForText = 80;

    private readonly List<SceneObject> m_rewards = [];

    /// <summary>Where the bubble opens, seen from what it explains.</summary>
    public enum OpenDirection
    {
        Up = 0,
        Down = 1,
        Left = 2,
        Right = 3,
        Center = 4,
    }

    public void SetText(string textId)
    {
        m_tooltipText.SetText(textId);
        m_tooltipText.Object.SetActive(textId.Length > 0);
    }

    public void SetColor(Color color)
    {
        m_tooltipBG.Color = color;
        foreach (var tail in Tails)
            tail.Color = color;
    }

    public void SetTextColor(Color color) => m_tooltipText.Color = color;

    public void SetTextSize(int size) => m_tooltipText.FontSize = size;

    public void SetButtonText(string textId) => m_buttonText.SetText(textId);

    public void SetButtonTextColor(Color color) => m_buttonText.Color = color;

    public void SetButtonTextSize(int size) => m_buttonText.FontSize = size;

    public void DisplayButton(bool show) => m_button.Object.SetActive(show);

    public void SetButtonPreferredSize(float width, float height) => m_button.Sized(width, height);

    /// <summary>Beside those that it has already.</summary>
    public void SetButtonAction(Action? pressed) => m_button.Clicked += () => pressed?.Invoke();

    public void SetOpenDirection(OpenDirection direction)
    {
        m_bottomTail.Object.SetActive(direction == OpenDirection.Up);
        m_topTail.Object.SetActive(direction == OpenDirection.Down);
        m_rightTail.Object.SetActive(direction == OpenDirection.Left);
        m_leftTail.Object.SetActive(direction == OpenDirection.Right);
        Rect.Pivot = direction switch
        {
            OpenDirection.Up => new Vector2(0.5f, -0.2f),
            OpenDirection.Down => new Vector2(0.5f, 1.2f),
            OpenDirection.Left => new Vector2(1.2f, 0.5f),
            OpenDirection.Right => new Vector2(-0.2f, 0.5f),
            _ => new Vector2(0.5f),
        };
    }

    public void SetWidth(float width)
    {
        Rect.Size = Rect.Size with { X = width };
        foreach (var content in (UIRect[])[m_tooltipText.Rect, m_rewardGrid.Rect])
            content.Size = content.Size with { X = width - 2 * Margin };
    }

    public void SetTailScale(float scale)
    {
        foreach (var tail in Tails)
            tail.Transform.SetScale(scale);
    }

    public void SetRewardGridSize(float size) => m_rewardGrid.CellSize = new Vector2(size);

    public void SetRewards(GachaGiftItem[]? rewards)
    {
        m_rewards.ForEach(static cell => cell.Remove());
        m_rewards.Clear();
        m_rewardGrid.Object.SetActive(rewards is { Length: > 0 });
        foreach (var reward in rewards ?? [])
            m_rewards.Add(MakeCell(reward));
    }

    private SceneObject MakeCell(GachaGiftItem reward)
    {
        var cell = m_rewardGrid.Object.AddBox("Reward");
        var view = PopupManager.Instance!.ChestUnboxer.SetupRewardTuple(reward).go;
        view.Get<IRewardItem>()!.ShowText(false);
        if (ChestUnboxer.IsTimedItem(reward.type))
            view.Get<GachaRewardItem>()?.ShowCounter(true);
        var scale = m_rewardGrid.CellSize / RewardSize;
        view.Transform.LocalScale = new Vector3(scale, 1);
        view.SetParent(cell, keepWorldPlace: false);
        view.Rect.AnchoredPosition = new Vector2(0, -RoomForText * scale.Y);
        return cell;
    }
}
