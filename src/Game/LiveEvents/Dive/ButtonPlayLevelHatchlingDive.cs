using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads from the dive's map to its next level.</summary>
public sealed class ButtonPlayLevelHatchlingDive : Component
{
    private Button m_playButton = null!;
    private Label m_levelNumberText = null!;
    private Picture m_streakIcon = null!;
    private Picture m_giftIcon = null!;
    private SceneObject m_firstTryIcon = null!;
    private SceneObject m_firstTryButtonPosWithStreak = null!;
    private SceneObject m_firstTryButtonPosWithNoStreak = null!;

    public static Template Template { get; } = new("Play", static made =>
    {
        made.Sized(460, 250);
        var shown = made.Add<ButtonPlayLevelHatchlingDive>();
        made.AddPicture("Glow", "ui/glow").Sized(820, 560);
        shown.m_playButton = made.AddButton("Button", PlayFace.Normal, shown.OnPlay).Breathing();
        shown.m_playButton.IsMain = true;
        var face = shown.m_playButton.Content!.Object;
        face.AddPicture("Sign", "icons/play").Anchor(0, 0.5f).At(102, 20).Sized(92, 92);
        shown.m_levelNumberText = face.AddLabel("Number", "", 122, Kit.Cream).Fill(160, 70, 78, 36).Outlined(Color.FromHex("2F6F20"), 11);
        shown.m_levelNumberText.BestFit = true;
        shown.m_levelNumberText.Wrap = false;
        shown.m_giftIcon = face.AddPicture("Gift", "icons/present").Anchor(1, 1).At(-34, -26).Sized(120, 120).Breathing(0.08f, 0.5f).Hidden();
        shown.m_streakIcon = face.AddPicture("Streak").Anchor(0, 1).At(36, -24).Sized(116, 116).Hidden();
        shown.m_firstTryButtonPosWithNoStreak = face.AddBox("First try").Anchor(0, 1).At(36, -24).Sized(0, 0);
        shown.m_firstTryButtonPosWithStreak = face.AddBox("First try with streak").Anchor(0, 1).At(150, -24).Sized(0, 0);
        shown.m_firstTryIcon = FirstTryBonusBadge.AddTo(face, 116);
    }, isRect: true);

    public void UpdateView()
    {
        ShowNumber();
        bool isStreak = MiniEventManager.Instance is { IsStreakRunning: true };
        m_streakIcon.Object.SetActive(isStreak);
        if (isStreak)
            m_streakIcon.Sprite = Pictures.Get(GameData.Instance?.m_streakIcon);
        m_firstTryIcon.Transform.LocalPosition = (isStreak ? m_firstTryButtonPosWithStreak : m_firstTryButtonPosWithNoStreak).Transform.LocalPosition;
        m_giftIcon.Object.SetActive(Inventory.Instance?.GetLevelGift() != null);
        if (GameConfig.MasterConfig.showHardExtremeInPlayButton)
            m_playButton.WearFaceOf(m_levelNumberText, LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) ?? LevelDifficultyGroups.Easy);
    }

    public void OnPlay()
    {
        if (MicroMissionLogic.Running is { IsFinishedCurrentMission: true } mission)
        {
            mission.OnClaimReward(fromPlayButton: true);
            return;
        }

        if (!EventOffer.CheckRunning(HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true }) || HatchlingDiveManager.Instance!.Data!.IsClearAll)
            return;
        Sounds.ButtonPress();
        if (GameManager.Instance?.GetCurrentLevel(checkHatchlingDive: true) != null)
            OpenLevelPopup();
        else
            PopupManager.Instance?.GetPopup<PopupGenericError>()?.Open("TID_LEAGUES_COMING_SOON", "TID_COMING_SOON");
    }

    protected override void OnEnabled() => ShowNumber();

    private void ShowNumber()
    {
        if (HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true, Data: { } dive })
            m_levelNumberText?.Text = (dive.progress + 1).ToString(CultureInfo.InvariantCulture);
    }

    private void OpenLevelPopup()
    {
        var popups = PopupManager.Instance!;
        if (Inventory.Instance is not { } inventory || inventory.GetLivesCount() > 0 || GameProgress.Instance!.HasUnlimitedLives())
        {
            popups.GetPopup<PopupLevelInfo>()?.Open(null, popups.GetPopup<PopupHatchlingDive>()!.ShowHatchlingDive);
            return;
        }

        popups.GetPopup<PopupGetMoreLives>()?.Open(hasLives =>
        {
            if (hasLives)
                OnPlay();
        });
    }
}
