using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

public sealed partial class PopupGetMoreLives
{
    private const float HeartSize = 132;

    private readonly List<Picture> m_hearts = [];
    private Label m_headerText = null!;
    private Label m_message = null!;
    private SceneObject m_heartRow = null!;
    private SceneObject m_countdownContainer = null!;
    private Label m_countDownText = null!;
    private Button m_refillButton = null!;
    private ItemWithLabelAndIcon m_refillPrice = null!;
    private Button m_adsButton = null!;
    private UIFlyingObject? m_flyingHeartSpawner;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGetMoreLives>(popup =>
    {
        popup.ComesFromBelow();
        popup.m_openDuration = 0.35f;
        popup.m_closeDuration = 0.25f;
        popup.m_showStatusBar = true;
        var made = popup.Object.DressPopup(900, spacing: 30, top: 120, bottom: 70);
        made.AddPerchedBird("thudra", -326, "IDLE_2");
        made.AddPerchedBird("glint", 326, "IDLE_1");
        var nest = made.AddPicture("Hearts", "ui/panel_inner").Sized(780, 220).Object;
        popup.m_heartRow = nest.AddRow("Row", 8).Fill(16, 10, 16, 10).Object;

        var wait = made.AddPicture("Countdown", "ui/counter").Sized(640, 104).Object;
        popup.m_countdownContainer = wait;
        wait.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).Sized(100, 100).At(50, 2);
        var text = wait.AddText("Text", "TID_NEXT_LIFE_IN", 42, Kit.Cream).Fill(110, 10, 236, 10);
        text.Align = TextAlign.Left;
        text.BestFit = true;
        text.Wrap = false;
        popup.m_countDownText = wait.AddLabel("Time", "", 54, Color.FromHex("FFE27A")).Fill(410, 8, 28, 8).Outlined(Kit.Brown, 6);
        popup.m_countDownText.BestFit = true;
        popup.m_countDownText.Wrap = false;
        popup.m_message = made.AddText("Message", "TID_LIVES_FULL_TEXT", 48, Kit.Brown).Sized(760, 60).GrowingDown();

        (popup.m_refillButton, _, popup.m_refillPrice) = made.AddPriceButton("Refill", "TID_REFILL_LIVES", popup.OnRefillLives);
        popup.m_refillButton.Breathing();
        var (video, _, gain) = made.AddPriceButton("Video", "TID_LIFE_FOR_VIDEO", popup.OnGetLifeWithAd, "blue");
        popup.m_adsButton = video;
        gain.Icon = Pictures.Get("icons/heart");
        gain.Label = "+1";

        popup.m_flyingHeartSpawner = made.AddBox("Flight").Add(new UIFlyingObject
        {
            m_template = new Template("Heart", static heart =>
            {
                heart.Sized(HeartSize, HeartSize).Add(new Picture { Sprite = Pictures.Get("icons/heart") });
                heart.Add(new DrawLayer { Layer = "Popups", Order = 20 });
            }, isRect: true),
            m_sourceTransform = nest.Rect, m_spawnDelay = 0.09f, m_trailTime = 0.1f, FlyTime = 0.75f, m_maxStartSpread = 1.6f, m_receivedAudio = "ui_gainheart",
        });
        popup.m_flyingHeartSpawner.Object.Add<LayoutElement>().Ignored = true;
        popup.m_headerText = made.AddTitle("TID_OUT_OF_LIVES", 540);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private void ShowLives(int lives, bool isVideoReady)
    {
        bool isFull = m_mode == Mode.LivesFull;
        m_headerText.SetText(m_mode switch
        {
            Mode.LivesFull => "TID_LIVES_FULL",
            Mode.LivesNotFull => "TID_GET_MORE_LIVES",
            _ => "TID_OUT_OF_LIVES",
        });
        m_countdownContainer.SetActive(!isFull);
        m_message.Object.SetActive(isFull);
        m_refillButton.Object.SetActive(m_mode == Mode.OutOfLives);
        m_adsButton.Object.SetActive(isVideoReady);
        ShowHearts(lives);
    }

    private void ShowHearts(int lives)
    {
        while (m_hearts.Count < GameConfig.MaxLivesCount)
            m_hearts.Add(m_heartRow.AddPicture("Heart").Sized(HeartSize, HeartSize).Breathing(0.04f, 0.8f + m_hearts.Count * 0.07f));
        for (int i = 0; i < m_hearts.Count; i++)
            m_hearts[i].Sprite = Pictures.Get(i < lives ? "icons/heart" : "icons/heart_empty");
    }
}
