/*
 * Builds the scene of one chest and stores its pieces in the fields that the rest of the class
 * fills and switches. The component is added first, since the Add methods run on it and the
 * buttons need its handlers. Three chests are built together and start hidden; UpdateModel has to
 * run before the box shows one of them, with the button that fits. Pieces that exclude each other
 * share one place instead of being moved.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

public sealed partial class GachaBox
{
    private const float ButtonWidth = 330;
    /// <summary>
    /// Buy, open, video and play event lie on this one spot. UpdateView shows exactly one of the
    /// first three and hides the fourth, which UpdateQuestCountdown may bring back.
    /// </summary>
    private const float ButtonPlace = -352;

    private readonly float m_outOfScreenTime = 0.5f;
    private readonly Ease m_outOfScreenEase = Ease.InBack;
    /// <summary>
    /// One entry for each AddChest call. ShowChest searches it by type, so the order is free but a
    /// second chest of the same type would not be found.
    /// </summary>
    private readonly List<GachaChest> m_chests = [];
    /// <summary>
    /// Two lists, so that ShowChest can make one of them current for Unbox to run.
    /// </summary>
    private readonly List<PlayParticleSystem> m_particlesNormalChest = [];
    private readonly List<PlayParticleSystem> m_particlesGoodChest = [];

    private Button m_buttonBuy = null!;
    private Button m_buttonOpenNow = null!;
    private Label m_openText = null!;
    private Button m_buttonOpenAds = null!;
    private Button m_buttonPlayEvent = null!;
    private Button m_buttonInfo = null!;
    private SceneObject m_infoSign = null!;
    private ItemWithLabelAndIcon m_gachaPrice = null!;
    private SceneObject m_keysCounterParent = null!;
    private Label m_keysCounter = null!;
    private Picture m_key = null!;
    private SceneObject m_rotatingRays = null!;
    private SceneObject m_deco = null!;
    private SceneObject m_timerParent = null!;
    private Label m_timer = null!;
    private Label m_textNextIn = null!;

    /// <summary>It stands on its place.</summary>
    public static Template Template { get; } = new("Chest", static made =>
    {
        made.Sized(0, 0);
        var box = made.Add<GachaBox>();
        box.m_rotatingRays = made.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9A8")).Sized(560, 560).At(0, 130).Object;
        box.m_rotatingRays.Add(new Spin { DegreesPerSecond = -16 });
        box.m_deco = made.AddPicture("Shine", "ui/glow", Color.FromHex("FFF3C8")).Sized(420, 420).At(0, 130).Object;
        box.AddChest(made, ItemTypes.GachaTokenGood, "premium", "icons/gacha_token_good", "TID_GACHA_BOX_GOOD");
        box.AddChest(made, ItemTypes.GachaToken, "basic", "icons/gacha_token", "TID_GACHA_BOX_NORMAL");
        box.AddChest(made, ItemTypes.GachaTokenHelp, "help", "icons/gacha_token_help", "TID_CHEST_DETAIL_LEVELBOUND");
        box.m_buttonInfo = made.AddButton("Chest", null, box.OnOpenInfo).Sized(330, 300).At(0, 130);
        // The button is an unseen tap area over the chest: its picture is transparent, and the
        // figure shows through.
        box.m_buttonInfo.Get<Picture>()!.Opacity = 0;
        // The sign hangs on the info button, so it disappears with it when PrepareForUnboxing
        // hides the button.
        box.m_infoSign = box.m_buttonInfo.Content!.Object.AddPicture("Info", "ui/button_round").Anchor(1, 1).At(-8, -10).Sized(76, 82).Object;
        box.m_infoSign.AddPicture("Icon", "icons/info").Sized(46, 46).At(0, 4);

        box.AddCounter(made);
        box.AddTimer(made);
        box.AddButtons(made);
        var burst = made.AddBox("Burst").Sized(0, 0).At(0, 140);
        // Each list gets its own player of the same burst, and both play at the one burst box in
        // front of the chest.
        foreach (var particles in (List<PlayParticleSystem>[])[box.m_particlesNormalChest, box.m_particlesGoodChest])
            particles.Add(new PlayParticleSystem { particleSystem = ParticleEffect.Template("reward_burst", isRect: true), position = burst, delay = 0.86f });
    }, isRect: true);

    /// <summary>
    /// Figure, glow and name sign all start hidden. ShowChest switches on figure and sign; the glow
    /// waits for an event of the opening animation in Unbox, which finds it by its ParticleEffect
    /// component and not by its name.
    /// </summary>
    private void AddChest(SceneObject made, ItemTypes type, string skin, string key, string nameId)
    {
        var figure = made.AddCharacter("chest", skin, "NoAnimation").At(0, 130).Scaled(1.3f).Hidden();
        figure.Object.AddBox("Glow").Sized(0, 0).At(0, 20).Hidden().Add(new ParticleEffect { IsKept = true }).Load("reward_glow");
        var sign = made.AddPicture("Name", "chests/sign").Sized(350, 98).At(0, -124).Hidden();
        sign.Object.AddText("Text", nameId, 42, Kit.Brown).Fill(26, 18, 26, 12).BestFit = true;
        m_chests.Add(new GachaChest(type, skin, key, figure, sign.Object));
    }

    private void AddCounter(SceneObject made)
    {
        // Stands at the same height as the timer. UpdateView shows at most one of the two: the
        // counter gives way when the free chest matters more than a count of zero.
        m_keysCounterParent = made.AddPicture("Keys", "ui/counter").Sized(210, 88).At(12, -222).Object;
        m_key = m_keysCounterParent.AddPicture("Key").Anchor(0, 0.5f).At(14, 2).Sized(104, 104);
        // ShowChest puts a different key sprite in here for each chest, and it must not be
        // stretched to the square.
        m_key.PreserveAspect = true;
        m_keysCounter = m_keysCounterParent.AddLabel("Count", "", 56, Kit.Cream).Fill(70, 10, 26, 8).Outlined(Kit.Brown, 5);
        m_keysCounter.Wrap = false;
    }

    private void AddTimer(SceneObject made)
    {
        // Used for two countdowns, the next free chest and a quest. The caption is kept in a field
        // because UpdateQuestCountdown replaces its text.
        m_timerParent = made.AddBox("Free again").Sized(340, 100).At(0, -222);
        m_textNextIn = m_timerParent.AddText("Caption", "TID_GACHA_NEXT_FREE_IN", 36, Kit.Cream).FillTop(46).Outlined(Kit.Brown, 5);
        m_textNextIn.BestFit = true;
        m_timer = m_timerParent.AddLabel("Time", "", 52, Color.FromHex("FFE27A")).Fill(0, 0, 0, 44).Outlined(Kit.Brown, 6);
    }

    private void AddButtons(SceneObject made)
    {
        m_buttonOpenNow = AddButton(made, "ButtonOpenNow", "TID_GACHA_OPEN", OnButtonOpenNow, "green").Breathing();
        // Kept because UpdateView changes the wording: one button serves both for opening with a
        // key and for opening for free.
        m_openText = m_buttonOpenNow.Content!.Object.FindDeep("Text")!.Get<Label>()!;
        m_buttonOpenAds = AddButton(made, "Video", "TID_BTN_FREE", OnButtonOpenAds, "green").Breathing();
        m_buttonOpenAds.Content!.Object.AddPicture("Film", "services/film").Anchor(0, 0.5f).At(54, 8).Sized(76, 76).PreserveAspect = true;
        // The wide first inset of 96 keeps the text clear of the film picture.
        m_buttonOpenAds.Content.Object.FindDeep("Text")!.Get<Label>()!.Fill(96, 32, 30, 18);
        m_buttonPlayEvent = AddButton(made, "Play", "TID_BTN_PLAY_EVENT", OnButtonPlayEvent, "blue");
        (m_buttonBuy, m_gachaPrice) = made.AddPriceButton("Buy", OnButtonBuy, "orange", ButtonWidth);
        m_buttonBuy.At(0, ButtonPlace);
    }

    private static Button AddButton(SceneObject made, string name, string textId, Action clicked, string color) =>
        made.AddTextButton(name, textId, clicked, color, ButtonWidth).At(0, ButtonPlace);
}
