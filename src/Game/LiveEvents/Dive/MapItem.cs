/*
 * Shows one level on the map in one of two states: a bubble while it is still to be won, a
 * leftover picture once it is passed. Setup must come before UpdateProgress, which compares the
 * level's index with the progress to choose the state. PopBubble later leads from the first state
 * to the second, and Seat and Release make room for the diver and take it back.
 */
using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A level on the way down: a bubble around its number, and what is left of it afterwards.</summary>
public sealed class MapItem : Component
{
    private const float Size = 176;
    private const float PassedScale = 1.1f;
    private const float SecondsUntilPassed = 0.8f;

    private SceneObject m_bubbleParent = null!;
    private SceneObject m_bubblePassParent = null!;
    private Label m_textLevel = null!;
    private MapItemBubble? m_bubble;
    /// <summary>
    /// Doubles as the mark of a passed level, since IsPassed only asks whether it exists.
    /// </summary>
    private SceneObject? m_bubblePass;

    public static Template Template { get; } = new("Level", static made =>
    {
        made.Sized(Size, Size);
        var node = made.Add<MapItem>();
        node.m_bubblePassParent = made.AddBox("Passed").Sized(0, 0);
        node.m_bubbleParent = made.AddBox("Bubble").Sized(0, 0);
        node.m_textLevel = made.AddLabel("Number", "", 74, Kit.Cream).Sized(Size, 90).At(0, 2).Outlined(Color.FromHex("1F4F72"), 9);
    }, isRect: true);

    public int LevelIndex { get; private set; }

    /// <summary>On the whole map.</summary>
    public Vector2 MapPos { get; set; }

    public SmallChest? SmallChest { get; set; }

    public bool IsPassed => m_bubblePass != null;

    /// <summary>Its number stays in sight.</summary>
    public void Seat(SceneObject hatchling)
    {
        // The diver becomes a child of this node, so its place is counted from the node's middle.
        hatchling.SetParent(Object, keepWorldPlace: false);
        hatchling.Transform.LocalPosition = Vector3.Zero;
        // Later children are drawn on top, so the number has to come after the diver that has just
        // joined.
        m_textLevel.Object.MakeLast();
        m_textLevel.At(0, -64);
    }

    /// <summary>
    /// Back to the place that the template gave it.
    /// </summary>
    public void Release() => m_textLevel.At(0, 2);

    public void Setup(int levelIndex)
    {
        LevelIndex = levelIndex;
        // Indexes count from 0 and the shown numbers from 1.
        m_textLevel.Text = (levelIndex + 1).ToString(CultureInfo.InvariantCulture);
    }

    public void UpdateProgress(int progress)
    {
        // With progress 3, levels 0 to 2 are passed, level 3 is the current one and level 4 waits
        // in a small bubble. Each call adds a new picture or bubble without removing an older one,
        // so it is meant for a fresh node.
        if (LevelIndex < progress)
        {
            CreateBubblePass();
            return;
        }

        CreateBubble();
        SetAsCurrentProgress(progress == LevelIndex);
    }

    public void CreateBubblePass()
    {
        m_bubblePass = m_bubblePassParent.AddPicture("Passed", "dive/passed").Sized(Size, Size).Object;
        m_bubblePass.Transform.LocalScale = new Vector3(PassedScale, PassedScale, 1);
    }

    public void CreateBubble() => m_bubble = MapItemBubble.Template.Copy<MapItemBubble>(m_bubbleParent);

    /// <summary>
    /// Does nothing on a level that was passed from the start, as it has no bubble.
    /// </summary>
    public void SetAsCurrentProgress(bool isCurrent) => m_bubble?.SetBubbleState(isCurrent);

    public void PopBubble()
    {
        if (m_bubble == null)
            return;
        m_bubble.PopBubble();
        // The bubble stays active for 1.2 seconds after the pop, so the leftover appears while the
        // burst still plays. Until then IsPassed is false.
        Object.Delay(SecondsUntilPassed, CreateBubblePass);
    }
}
