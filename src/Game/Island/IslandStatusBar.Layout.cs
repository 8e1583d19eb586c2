/*
 * Builds the bar from code and fills the fields that its other parts use without checking.
 * Template makes the overlay, the centerpiece and three columns, then puts lives and crafting on
 * the left, coins in the center and gems on the right. AddPill gives each counter its ground,
 * AddIcon and AddNumber its contents, and AddFace a button that covers its parent. The order of
 * the columns, and the counters being their direct children, are relied on by Display and PlaceOf.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed partial class IslandStatusBar
{
    private const float CounterWidth = 300;
    private const float CounterHeight = 104;
    private const float Margin = 22;
    /// <summary>
    /// The opacity that ShowOverlay fades to.
    /// </summary>
    private const float OverlayDarkness = 0.72f;
    private const float OverlaySeconds = 0.3f;

    private readonly float m_pulseDuration = 0.3f;

    private Picture m_overlay = null!;
    private SceneObject m_columnRoot = null!;
    private SceneObject m_lifeCounter = null!;
    private StatusBarCounter m_coinsCounter = null!;
    private StatusBarCounter m_gemsCounter = null!;
    private StatusBarCounter m_craftCounter = null!;
    private Picture m_lifeIcon = null!;
    private Sprite? m_unlimitedLifeSprite;
    private Label m_lifeNumberText = null!;
    private Label m_lifeCountdownText = null!;
    private Button m_buyGemsButton = null!;
    private SceneObject m_centerpiece = null!;
    private Template m_centerpieceParticles = null!;
    private SceneObject m_centerpieceNote = null!;
    private Label m_centerpieceText = null!;
    private Label m_outfitBonusCountText = null!;
    private UIRect m_outfitBonusTarget = null!;

    public static Template Template { get; } = new("IslandStatusBar", made =>
    {
        made.Fill();
        // From here until the builder ends, the fields are filled one by one; those not yet
        // reached are still null in spite of their types.
        var bar = made.Add<IslandStatusBar>();
        bar.m_overlay = made.AddPicture("Overlay", null, Kit.Veil).Blocking();
        bar.m_overlay.Object.Add<CoverWindow>();
        bar.AddCenterpiece(made);
        var columns = bar.m_columnRoot = made.AddBox("Columns").FillTop(CounterHeight, Margin, Margin);
        // This order must match the numbers of Column, since a column is found by its index. The
        // side serves as both anchor and pivot: 0 holds a column to the left edge, 0.5 to the
        // middle and 1 to the right.
        foreach (var (name, side) in (ReadOnlySpan<(string, float)>)[("Left", 0), ("Center", 0.5f), ("Right", 1)])
        {
            var column = columns.AddColumn(name, 10).Anchor(side, 1).Pivot(side, 1).At(0, 0).Sized(CounterWidth, CounterHeight);
            column.FitHeight = true;
            column.Alignment = new Vector2(side, 1);
        }

        // Lives go in before crafting, so they start as the first of the two in the left column.
        // Presets may move all counters later.
        bar.AddLives(columns.Children[0]);
        bar.m_craftCounter = AddCounter(columns.Children[0], "Craft", "icons/crafting_token", "ui_select");
        bar.m_coinsCounter = AddCounter(columns.Children[1], "Coins", "icons/coin", "ui_birdcoin_gain");
        bar.m_gemsCounter = AddCounter(columns.Children[2], "Gems", "icons/gem", "ui_gem_gain");
        // The button gets a box of its own inside the counter, so PopState can switch buying on or
        // off while the gems stay visible.
        bar.m_buyGemsButton = AddFace(bar.m_gemsCounter.Object, "Buy", bar.OnBuyGemsClicked);
        // The plus is only a picture. It sits in the button's content and therefore sinks with it,
        // while presses are taken by the face over the whole counter.
        var plus = bar.m_buyGemsButton.Content!.Object.AddPicture("Plus", "ui/button_round_green").Anchor(1, 0.5f).At(-36, -2).Sized(74, 80);
        plus.Object.AddPicture("Sign", "icons/plus").Sized(48, 48).At(0, 5);
    }, isRect: true);

    private void AddLives(SceneObject column)
    {
        m_lifeCounter = AddPill(column, "Lives");
        // Heart, number and countdown all go into the content, so they sink together. Counters
        // made by AddCounter have icon and number on the panel itself, which stays still.
        var face = AddFace(m_lifeCounter, "Button", OnLivesButtonClicked).Content!.Object;
        m_lifeIcon = AddIcon(face, "icons/heart");
        m_unlimitedLifeSprite = Pictures.Get("icons/unlimited_lives");
        m_lifeNumberText = m_lifeIcon.Object.AddLabel("Number", "", 56).Fill(10, 12, 10, 4).Outlined(Color.FromHex("8E2748"), 7);
        m_lifeNumberText.BestFit = true;
        m_lifeCountdownText = AddNumber(face, 26);
    }

    private static StatusBarCounter AddCounter(SceneObject column, string name, string icon, string gainAudio)
    {
        var panel = AddPill(column, name);
        // CountTowardsTarget plays this sound when the amount goes up, not when it goes down.
        var counter = panel.Add(new StatusBarCounter { GainAudio = gainAudio });
        counter.IconTarget = AddIcon(panel, icon).Rect;
        // Gems leave 74 free on the right instead of 26, because the plus stands there.
        counter.Text = AddNumber(panel, name == "Gems" ? 74 : 26);
        return counter;
    }

    private static SceneObject AddPill(SceneObject column, string name)
    {
        var panel = column.AddBox(name).Sized(CounterWidth, CounterHeight);
        panel.AddPicture("Back", "ui/counter").Span(0, 0.5f, 1, 0.5f, 30, -42, 0, -42);
        return panel;
    }

    private static Picture AddIcon(SceneObject parent, string icon) => parent.AddPicture("Icon", icon).Anchor(0, 0.5f).At(52, 0).Sized(100, 100);

    private static Label AddNumber(SceneObject parent, float right)
    {
        var label = parent.AddLabel("Text", "", 50, Kit.Cream).Fill(104, 14, right, 10).Outlined(Kit.Brown, 6);
        // A long amount stays on one line and is made to fit.
        label.Wrap = false;
        label.BestFit = true;
        return label;
    }

    /// <summary>The whole counter can be pressed; what sinks is its content, so that the panel itself can swell meanwhile.</summary>
    private static Button AddFace(SceneObject panel, string name, Action clicked)
    {
        var place = panel.AddBox(name).Fill();
        // Travel moves the content box, not the box that carries the button. PulseElement scales
        // the panel above both, so press and pulse work on different objects.
        var face = place.Add(new Button { Content = place.AddBox("Content").Fill().Rect, Travel = 5 });
        face.Clicked += clicked;
        return face;
    }

    private void AddCenterpiece(SceneObject made)
    {
        // Anchor and pivot are both the middle of the upper edge, so it hangs from the top of the
        // bar.
        m_centerpiece = made.AddBox("Centerpiece").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, 8).Sized(300, 150);
        var sign = AddFace(m_centerpiece, "Sign", OnCenterpieceTapped).Content!.Object;
        sign.AddPicture("Board", "ui/sign").Fill();
        m_outfitBonusTarget = sign.AddPicture("Icon", "icons/outfit_bonus").Anchor(0, 0).At(88, 68).Sized(104, 104).Rect;
        m_outfitBonusCountText = sign.AddLabel("Number", "", 56, Kit.Cream).Fill(144, 30, 26, 34).Outlined(Kit.Brown, 7);
        m_outfitBonusCountText.Wrap = false;
        m_outfitBonusCountText.BestFit = true;
        // Only described here. UpdateOutfitBonusWithEffect puts a fresh copy on the centerpiece
        // for each gain, and the inner made is that copy, not the bar.
        m_centerpieceParticles = new Template("Outfit bonus gained", made =>
        {
            made.Anchor(0.5f, 0.5f).At(0, -10);
            made.Add<ParticleEffect>().Load("outfit_bonus_gained");
        }, isRect: true);
        // On the island it hangs over the shore's name: without a ground of its own neither could be read.
        m_centerpieceNote = m_centerpiece.AddBox("Note").Anchor(0.5f, 0).Pivot(0.5f, 1).At(0, 6).Sized(500, 150);
        // The note is a child of the centerpiece, so hiding the centerpiece hides it too, whatever
        // its own state.
        m_centerpieceNote.AddPicture("Back", "ui/bubble").Fill();
        m_centerpieceText = m_centerpieceNote.AddText("Text", "TID_OUTFIT_BONUS_CHANGED", 40, Kit.Brown).Fill(36, 26, 36, 26);
        m_centerpieceText.BestFit = true;
    }
}
