using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Quests;

public sealed partial class PopupQuestStatus
{
    private const float StageWidth = 780;

    private readonly List<QuestType2ChestView> m_questTypeChestViews = [];
    private readonly List<SeasonRoom2ChestView> m_seasonTypeChestViews = [];
    private SceneObject m_defaultChestView = null!;
    private SceneObject m_singleLifeQuestLayout = null!;
    private SceneObject m_eventOverLayout = null!;
    private SceneObject m_buttonClose = null!;
    private Label m_titleText = null!;
    private Label m_okayText = null!;
    private Label m_textExplanation = null!;
    private QuestTimer m_questTimer = null!;
    private QuestTrackSpawner m_questTrackSpawner = null!;
    private TitleController m_titleController = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupQuestStatus>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 26);
        var stage = made.AddBox("Chest").Sized(StageWidth, 360);
        stage.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(700, 460);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9B0").WithAlpha(0.8f)).Sized(560, 560).Object.Add(new Spin { DegreesPerSecond = -10 });
        popup.m_defaultChestView = AddChest(stage, "icons/chest_event");
        popup.m_questTypeChestViews.AddRange(
        [
            new(QuestType.Levels, AddChest(stage, "icons/chest_off_season_standard")), new(QuestType.SingleLifeLevels, AddChest(stage, "icons/chest_event")),
            new(QuestType.Digger, AddChest(stage, "icons/chest_event_dig")),
        ]);
        popup.m_seasonTypeChestViews.Add(new("sn4", AddChest(stage, "icons/chest_season_standard")));

        popup.m_singleLifeQuestLayout = made.AddBox("Track").Sized(StageWidth, 170);
        popup.m_questTrackSpawner = popup.m_singleLifeQuestLayout.AddBox("Place").Add<QuestTrackSpawner>();
        popup.m_eventOverLayout = made.AddBox("Over").Sized(StageWidth, 220);
        popup.m_eventOverLayout.AddCharacter("bird", "thudra", "IDLE").Scaled(2).At(-165, -12);
        popup.m_eventOverLayout.AddCharacter("bird", "glint", "IDLE").Scaled(2).At(165, -12).IsFlipped = true;
        popup.m_textExplanation = made.AddLabel("Text", "", 50, Kit.Brown).Sized(StageWidth, 60).GrowingDown();
        popup.m_questTimer = QuestTimer.AddTo(made, 54);
        popup.m_questTimer.m_countdownText!.Sized(StageWidth, 70);

        var okay = made.AddTextButton("Okay", "TID_BUTTON_OK", popup.OnAcceptPressed, width: 480).Breathing();
        popup.m_okayText = okay.Content!.Object.Find("Text")!.Get<Label>()!;
        popup.m_titleText = made.AddTitle("TID_COMING_SOON", 720);
        popup.m_titleController = TitleController.AddTo(popup.m_titleText);
        popup.m_buttonClose = made.AddCloseButton(popup.OnCloseButtonPressed).Object;
    });

    private static SceneObject AddChest(SceneObject stage, string picture)
    {
        var chest = stage.AddPicture(picture, picture).Sized(400, 360).Hidden();
        chest.PreserveAspect = true;
        return chest.Object;
    }
}
