/*
 * Draws one cell in either of two looks made from the same component: Template has a number over
 * sand and a ball, Spot has just a closed and an open picture. Setup writes the number and passes
 * the state to SetState, which shows the number or the ball. Land is a separate flourish for a
 * ball already shown.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A cell: its number in the sand, or a ball once it is open.</summary>
public sealed class BingoTile : Component
{
    private const float Side = 128;

    /// <summary>
    /// Null in a Spot, which has no number; hence the null checks in Setup and SetState.
    /// </summary>
    private Label? m_text;
    private SceneObject m_ball = null!;

    public static Template Template { get; } = new("Cell", static made =>
    {
        made.Sized(Side, Side);
        var tile = made.Add<BingoTile>();
        made.AddPicture("Sand", "bingo/cell").Sized(Side - 8, Side - 8);
        tile.m_text = made.AddLabel("Number", "", 62, Kit.Brown).Fill();
        tile.m_text.Wrap = false;
        tile.m_ball = made.AddPicture("Ball", "bingo/ball_won").Sized(Side - 10, Side - 10).Object;
    }, isRect: true);

    /// <summary>For the small drawings of shapes.</summary>
    public static Template Spot { get; } = new("Spot", static made =>
    {
        made.Sized(Side, Side);
        var tile = made.Add<BingoTile>();
        made.AddPicture("Closed", "bingo/spot_off").Fill();
        tile.m_ball = made.AddPicture("Open", "bingo/spot_on").Fill().Object;
    }, isRect: true);

    public bool OpenState { get; private set; }

    public void Setup(int number, bool isOpen)
    {
        if (m_text != null)
            m_text.Text = number.ToString(CultureInfo.InvariantCulture);
        SetState(isOpen);
    }

    public void SetState(bool isOpen)
    {
        OpenState = isOpen;
        m_text?.Object.SetActive(!isOpen);
        m_ball.SetActive(isOpen);
    }

    /// <summary>The ball has just dropped into its cell.</summary>
    public void Land()
    {
        // Starts at 1.3 so that the ball shrinks into place; it doesn't switch the ball on.
        m_ball.Transform.SetScale(1.3f);
        m_ball.ScaleTo(1, 0.35f).SetEase(Ease.OutBack);
        ParticleEffect.Spawn("bingo_land", Transform.Position, Object);
    }
}
