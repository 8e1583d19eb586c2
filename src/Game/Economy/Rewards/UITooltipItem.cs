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

    /// <summary>As a share of the bubble's width: its corners are round.</summary>
    private const float OutmostTail = 0.14f;

    /// <summary>In world units.</summary>
    private const float EdgeMargin = 0.12f;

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

    /// <summary>Near the screen's edge a bubble above or below its thing moves aside; the tail still points at the same place.</summary>
    public void KeepInSight()
    {
        if (PopupManager.Instance is not { } screen || !m_bottomTail.Object.ActiveSelf && !m_topTail.Object.ActiveSelf)
            return;
        LeanOn(0.5f);
        var (left, right) = SidesOf(Rect);
        var (first, last) = SidesOf(screen.Rect);
        float width = right - left;
        float share = 0.5f - (Math.Max(0, first + EdgeMargin - left) - Math.Max(0, right - last + EdgeMargin)) / Math.Max(width, float.Epsilon);
        LeanOn(Math.Clamp(share, OutmostTail, 1 - OutmostTail));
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

    private void LeanOn(float share)
    {
        Rect.Pivot = Rect.Pivot with { X = share };
        foreach (var tail in (Picture[])[m_bottomTail, m_topTail])
            tail.Rect.AnchorMin = tail.Rect.AnchorMax = tail.Rect.AnchorMin with { X = share };
    }

    private static (float Left, float Right) SidesOf(UIRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (Math.Min(corners[0].X, corners[2].X), Math.Max(corners[0].X, corners[2].X));
    }

    private SceneObject MakeCell(GachaGiftItem reward)
    {
        var cell = m_rewardGrid.Object.AddBox("Reward");
        var view = PopupManager.Instance!.ChestUnboxer.SetupRewardTuple(reward).go;
        view.Get<IRewardItem>()!.ShowText(false);
        if (ChestUnboxer.IsTimedItem(reward.type))
            view.Get<GachaRewardItem>()?.ShowTime(reward.count);
        var scale = m_rewardGrid.CellSize / RewardSize;
        view.Transform.LocalScale = new Vector3(scale, 1);
        view.SetParent(cell, keepWorldPlace: false);
        view.Rect.AnchoredPosition = new Vector2(0, -RoomForText * scale.Y);
        return cell;
    }
}
