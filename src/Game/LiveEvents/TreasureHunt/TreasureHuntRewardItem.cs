using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The points of a step, above it; those of a whole roll fly to the counter.</summary>
public sealed class TreasureHuntRewardItem : Component
{
    private const float Rise = 150;
    private const float RiseAboveGift = 70;

    public float flyTime = 1;

    private Label m_textRewardValue = null!;

    public static Template Template { get; } = new("Points", static made =>
    {
        made.Sized(260, 110);
        var item = made.Add<TreasureHuntRewardItem>();
        made.Add(new OpacityGroup { BlocksPointer = false });
        item.m_textRewardValue = made.AddLabel("Text", "", 62, Kit.Cream).Fill().Outlined(Color.FromHex("B0561A"), 9);
        item.m_textRewardValue.Wrap = false;
    }, isRect: true);

    /// <summary>In use.</summary>
    public bool IsShowing { get; private set; }

    /// <param name="score">Of one step, or of the roll that ends here.</param>
    /// <param name="isLast">The roll ends here.</param>
    /// <param name="target">Where the points of a roll are counted.</param>
    /// <param name="reached">They have arrived there.</param>
    /// <param name="isRaised">The gift of the step is seen below.</param>
    public void ShowJumpScore(int score, bool isLast, SceneObject target, Action reached, bool isRaised)
    {
        m_textRewardValue.Text = score.ToString(CultureInfo.InvariantCulture);
        IsShowing = true;
        Object.SetActive(true);
        if (isLast)
            ShowScoreAndFly(target, reached, isRaised);
        else
            ShowScore();
    }

    private void ShowScoreAndFly(SceneObject target, Action reached, bool isRaised)
    {
        Object.MoveAnchoredY(Rect.AnchoredPosition.Y + Rise + (isRaised ? RiseAboveGift : 0), 0.3f);
        HuntFlight.PopAndFly(Object, Object, target, flyTime, "hunt_points", () =>
        {
            IsShowing = false;
            reached();
        });
    }

    private void ShowScore()
    {
        float top = Rect.AnchoredPosition.Y + Rise;
        HuntFlight.PopUp(Object, Object);
        Object.MoveAnchoredY(top, 0.3f);
        Object.ScaleTo(1.3f, 0.3f);
        Object.Delay(0.35f, () =>
        {
            Object.FadeTo(0, 0.2f);
            Object.MoveAnchoredY(top - 50, 0.2f);
            Object.ScaleTo(Vector3.Zero, 0.25f);
            Object.Delay(0.2f, () =>
            {
                IsShowing = false;
                Object.SetActive(false);
            });
        });
    }
}
