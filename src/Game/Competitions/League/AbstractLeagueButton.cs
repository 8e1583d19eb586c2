using System.Collections;
using Plumora.Engine;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Competitions;

/// <summary>A league's button on the island: grey as long as the league isn't open to the player, and then it says why.</summary>
public abstract class AbstractLeagueButton : EventButton
{
    protected static readonly Color Dimmed = new(0.5f, 0.5f, 0.5f, 1);

    protected Drawable[] m_dimmedItemsWhenDisabled = [];

    private Color[] m_ownColors = [];

    protected ButtonBubble Bubble { get; private set; } = null!;

    /// <param name="restore">Each takes its own colour again, whatever the other argument says.</param>
    public void SetButtonColor(Color color, bool restore)
    {
        for (int i = 0; i < m_dimmedItemsWhenDisabled.Length; i++)
            m_dimmedItemsWhenDisabled[i].Color = restore ? m_ownColors[i] : color;
    }

    /// <summary>Its place, "#4", on the button's corner.</summary>
    protected static (SceneObject Badge, Label Text) AddRank(SceneObject face)
    {
        var badge = face.AddPicture("Rank", "ui/badge").Anchor(1, 1).At(-8, -14).Sized(86, 66).Hidden().Object;
        var label = badge.AddLabel("Text", "", 38, Color.White).Fill(15, 8, 15, 6);
        label.BestFit = true;
        label.Wrap = false;
        return (badge, label);
    }

    protected void AddBubble() => Bubble = ButtonBubble.AddTo(Object);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_ownColors = [.. m_dimmedItemsWhenDisabled.Select(static item => item.Color)];
    }

    protected IEnumerator CoShowToken(int count)
    {
        Gain.SetCount(count);
        Gain.Play();
        yield return Wait.Seconds(Gain.TotalDuration);
    }
}
