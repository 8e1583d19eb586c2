using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads from the raid's map to its next level.</summary>
public sealed class ButtonPlayLevelRaid : Component
{
    private Button m_playButtonImage = null!;
    private Label m_number = null!;

    public static Template Template { get; } = new("Play", static made =>
    {
        made.Sized(430, 234);
        var play = made.Add<ButtonPlayLevelRaid>();
        play.m_playButtonImage = made.AddButton("Button", PlayFace.Normal, play.OnPlay).Fill().Breathing();
        play.m_playButtonImage.IsMain = true;
        var face = play.m_playButtonImage.Content!.Object;
        face.AddPicture("Sign", "icons/play").Anchor(0, 0.5f).At(98, 18).Sized(88, 88);
        play.m_number = face.AddLabel("Number", "", 112, Kit.Cream).Fill(150, 64, 72, 34).Outlined(Color.FromHex("2F6F20"), 11);
        play.m_number.BestFit = true;
        play.m_number.Wrap = false;
    }, isRect: true);

    private static bool CanPlay => Inventory.Instance is not { } inventory || inventory.GetLivesCount() > 0 || GameProgress.Instance!.HasUnlimitedLives();

    public void OnPlay()
    {
        if (MicroMissionLogic.Running is { IsFinishedCurrentMission: true } mission)
        {
            mission.OnClaimReward(fromPlayButton: true);
            return;
        }

        if (!EventOffer.CheckRunning(MiniEventManager.Instance is { IsRaidRunning: true }))
            return;
        if (GameManager.Instance?.GetCurrentLevel(true) == null)
        {
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_LEAGUES_COMING_SOON", "TID_COMING_SOON");
            return;
        }

        Sounds.ButtonPress();
        OpenLevelPopup();
    }

    public void OpenLevelPopup()
    {
        var popups = PopupManager.Instance!;
        if (CanPlay)
        {
            popups.GetPopup<PopupLevelInfo>()?.Open(null, static () =>
            {
                if (PopupManager.Instance is { } open && open.HasPopup<PopupMiniEventRaid>())
                    open.GetPopup<PopupMiniEventRaid>()!.ShowRaidPopup();
            });
            return;
        }

        popups.GetPopup<PopupGetMoreLives>()?.Open(hasLives =>
        {
            if (hasLives)
                OnPlay();
        });
    }

    public void UpdateView()
    {
        m_number.Text = ((GameManager.Instance?.Road.ChooseShownIndex() ?? 0) + 1).ToString(CultureInfo.InvariantCulture);
        if (GameConfig.MasterConfig.showHardExtremeInPlayButton)
            m_playButtonImage.WearFaceOf(m_number, LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) ?? LevelDifficultyGroups.Easy);
    }
}
