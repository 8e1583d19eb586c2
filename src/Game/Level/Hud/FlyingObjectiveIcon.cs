/*
 * Builds a goal's icon with its count for a row, and gives access to the count's text and
 * visibility. AddTo is what fills the fields, so an icon made without it has no label to read or
 * write.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A goal with its count, on its way to the strip above the board.</summary>
public sealed class FlyingObjectiveIcon : Component
{
    private Label m_label = null!;

    /// <summary>What leaves the popup and flies.</summary>
    public SceneObject Flyingroot { get; private set; } = null!;

    public string Label
    {
        get => m_label.Text;
        set => m_label.Text = value;
    }

    public bool LabelVisible
    {
        get => m_label.Object.ActiveSelf;
        set => m_label.Object.SetActive(value);
    }

    public static FlyingObjectiveIcon AddTo(SceneObject row, GoalLook look, int count, float size)
    {
        var made = row.AddBox("Goal").Sized(size + 16, size * 1.35f);
        var icon = made.Add<FlyingObjectiveIcon>();
        // The count is added to this inner box too, so it travels with the picture, while the
        // outer box can keep its place in the row.
        icon.Flyingroot = made.AddBox("Flying").Sized(size, size).At(0, size * 0.16f);
        look.AddTo(icon.Flyingroot, size);
        icon.m_label = icon.Flyingroot.AddLabel("Count", count.ToString(), size * 0.5f, Kit.Cream)
            .Sized(size + 30, size * 0.6f).At(0, -size * 0.6f).Outlined(Kit.Brown, 10);
        return icon;
    }
}
