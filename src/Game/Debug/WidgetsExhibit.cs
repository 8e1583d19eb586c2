using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Debug;

/// <summary>All widgets that many screens share, side by side, moving by themselves.</summary>
public sealed class WidgetsExhibit : Component
{
    public const string SceneName = "Widgets";

    private readonly List<UIProgressBar> m_bars = [];
    private readonly List<UITooltipSpawner> m_tooltips = [];
    private RadialSpawner2D m_ring = null!;
    private StarRating m_stars = null!;
    private GraphicSelector m_faces = null!;

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore(1);
        var page = Canvas.Make("Widgets").AddColumn("Page", 34).Sized(1060, 1900);
        var exhibit = new WidgetsExhibit();
        exhibit.AddTimers(page.Object);
        exhibit.AddBars(page.Object);
        exhibit.AddAvatars(page.Object);
        exhibit.AddSmallOnes(page.Object);
        exhibit.AddMovers(page.Object);
        exhibit.AddTooltips(page.Object);
        page.Object.Add(exhibit);
    }

    protected override void OnFirstRun() => StartRoutine(Play());

    private static SceneObject AddCard(SceneObject page, string name, float height)
    {
        var card = page.AddPicture(name, "ui/card").Sized(1060, height).Object;
        card.Add(new LineLayout { Spacing = new Vector2(24), Padding = new Vector4(30, 24, 30, 20) });
        return card;
    }

    private void AddTimers(SceneObject page)
    {
        var card = AddCard(page, "Timers", 130);
        var now = World.Current.Time.UtcNow;
        foreach (double seconds in (double[])[300_000, 100_000, 4000, 75, 6])
        {
            var label = card.AddLabel("Timer", "", 46, Kit.Brown).Sized(150, 70);
            label.BestFit = true;
            label.Wrap = false;
            label.Object.Add(new GenericTimer { TargetTime = now.AddSeconds(seconds) });
        }

        var price = card.AddLabel("Price", CurrencyUtils.FormatCurrency(4.99m, "EUR"), 46, Kit.Brown).Sized(150, 70);
        price.BestFit = true;
    }

    private void AddBars(SceneObject page)
    {
        var card = AddCard(page, "Bars", 140);
        foreach (string color in (string[])["green", "orange"])
        {
            var back = card.AddPicture("Bar", "ui/bar_back").Sized(470, 72);
            var bar = back.Object.Add(new UIProgressBar { m_isPercent = color == "orange" });
            bar.m_progressFill = back.Object.AddPicture("Fill", "ui/bar_fill_" + color).Fill(12, 16, 12, 12);
            bar.m_fillFlare = bar.m_progressFill.Object.AddPicture("Flare", "ui/glow").Sized(130, 130).Hidden().Rect;
            bar.m_progressText = back.Object.AddLabel("Text", "", 44, Kit.Cream).Fill(0, 6, 0, 0).Outlined(Kit.Brown);
            bar.SetProgress(2, 10, 0);
            m_bars.Add(bar);
        }
    }

    private void AddAvatars(SceneObject page)
    {
        var card = AddCard(page, "Avatars", 240);
        foreach (var (level, isPremium) in ((int, bool)[])[(0, false), (1, false), (2, false), (3, true), (0, true)])
        {
            var slot = card.AddBox("Slot").Sized(170, 190);
            var avatar = AvatarDisplay.Template.Copy<AvatarDisplay>(slot).Scaled(0.72f);
            avatar.SetAvatar(level * 1000000 + 1, null, isPremium);
        }
    }

    private void AddSmallOnes(SceneObject page)
    {
        var card = AddCard(page, "Small", 190);
        var stars = card.AddRow("Stars", 6).Sized(240, 90);
        m_stars = stars.Object.Add(new StarRating
        {
            m_starItems = [.. Enumerable.Range(0, 3).Select(_ => stars.Object.AddPicture("Star", "icons/star").Sized(74, 74).Object)],
        });
        m_faces = card.AddBox("Faces").Sized(110, 110).Add<GraphicSelector>();
        foreach (string piece in (string[])["shell", "plum", "leaf", "starfruit"])
            m_faces.objectList.Add(m_faces.Object.AddPicture(piece, "pieces/" + piece).Sized(104, 104).Object);
        var button = card.AddTextButton("More", "TID_BTN_MORE", width: 300);
        var around = card.AddPicture("Shaken", "icons/gem").Sized(100, 100);
        button.Object.Add(new UIButtonScale { targetObjects = [around.Object] });
        var shaken = card.AddBox("Wanders").Sized(100, 100).AddPicture("Coin", "icons/coin").Sized(90, 90);
        shaken.Object.Add(new PerlinShake { m_maxOffset = new Vector3(16, 16, 0) });
    }

    private void AddMovers(SceneObject page)
    {
        var card = page.AddPicture("Movers", "ui/card").Sized(1060, 420).Object;
        m_ring = card.AddBox("Ring").Sized(0, 0).At(-310, 4).Add(new RadialSpawner2D { Radius = 140, AnimationDuration = 0.6f, AnimationEase = Ease.OutBack });
        var path = card.AddBox("Path").Sized(0, 0).At(220, 0);
        foreach (var (x, y, angle) in ((float, float, float)[])[(-240, -110, 0), (240, -90, 12), (200, 120, -8), (-200, 110, 6)])
        {
            var stop = path.AddPicture("Stop", "ui/glow", Color.FromHex("FFC96B")).Sized(70, 70).At(x, y);
            stop.Transform.LocalAngle = angle;
            stop.Object.Add(new PathNode
            {
                Speed = 3, Ease = Ease.InOutSine, Delay = 0.3f, ExitVector = new Vector3(0, 1.6f, 0), EnterVector = new Vector3(0, 1.2f, 0),
            });
        }

        var bird = card.AddCharacter("bird", "pyrra").Scaled(1.1f);
        bird.Object.Add(new PathMover { PathRoot = path, Loop = -1, m_playOnStart = true });
    }

    private void AddTooltips(SceneObject page)
    {
        var card = AddCard(page, "Tooltips", 170);
        CollectionNotificationBubble.Template.Copy<CollectionNotificationBubble>(card).Text = Localizer.Localize("TID_SPEECH_GACHA_RECEIVED");
        foreach (var (icon, direction) in ((string, UITooltipItem.OpenDirection)[])
            [
                ("hammer", UITooltipItem.OpenDirection.Right), ("present", UITooltipItem.OpenDirection.Up),
                ("chest", UITooltipItem.OpenDirection.Up), ("map", UITooltipItem.OpenDirection.Left),
            ])
        {
            var spot = card.AddButton(icon, "icons/" + icon).Sized(110, 110);
            var tooltip = spot.Object.Add(new UITooltipSpawner
            {
                TooltipTID = icon == "chest" ? "" : "TID_PREGAME_BOOSTER_LABEL_INFO", Local = false, m_openDirection = direction,
                m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 48, m_tooltipWidth = 560, m_rewardGridSize = 140,
                m_buttonWidth = 320, m_buttonHeight = 130, m_buttonTextSize = 50, ShowButton = icon == "present",
            });
            spot.Clicked += tooltip.OpenTooltip;
            m_tooltips.Add(tooltip);
        }
    }

    private IEnumerator Play()
    {
        m_tooltips[2].UpdateTooltip();
        m_tooltips[2].SetRewards(
        [
            new GachaGiftItem { type = ItemTypes.HardCoin, count = 20 }, new GachaGiftItem { type = ItemTypes.UnlimitedLives, count = 60 },
            new GachaGiftItem { type = ItemTypes.BoosterHammer, count = 3 },
        ]);
        for (int round = 0; ; round++)
        {
            m_ring.Clear(destroy: true);
            m_ring.Spawn([.. Enumerable.Range(0, 6).Select(i => m_ring.Object.AddPicture("Thing", i % 2 == 0 ? "icons/heart" : "icons/coin").Sized(90, 90).Object)], true);
            m_stars.SetRating(round % 4);
            m_faces.ShowObject(round % 4);
            foreach (var bar in m_bars)
                bar.AnimateProgress(round % 2 == 0 ? 10 : 3, 10, 0);
            m_tooltips[round % m_tooltips.Count].OpenTooltip();
            yield return Wait.Seconds(2.5f);
        }
    }
}
