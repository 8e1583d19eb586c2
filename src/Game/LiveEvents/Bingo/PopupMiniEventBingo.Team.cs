using Plumora.Engine;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>Beside the card, when it is played in teams: the way to the others, and how that goes.</summary>
public sealed partial class PopupMiniEventBingo
{
    private const string KeyIntroduced = "HAS_SEEN_SOCIAL_BINGO_ONBOARDING";

    private SceneObject m_partyLogButton = null!;
    private SceneObject m_infoButton = null!;

    /// <summary>To the team; while there is none yet, its search is told of.</summary>
    public void OnClickPartyLog()
    {
        Sounds.ButtonPress();
        if (ActionInProgress || Logic is not { } logic || !Connection.Check())
            return;
        if (!logic.IsQueueDone)
        {
            GameClient.Instance!.PlayerStatus(static (_, _) => { }, false, "UpdateSocialBingoQueueStatus");
            Popups.GetPopup<PopupSocialBingoQueueWait>()?.Open();
            return;
        }

        string id = logic.SocialBingoID;
        var touches = new InputHold();
        m_loadingSpinner.SetActive(true);
        GameClient.Instance!.GetSocialBingo(id, (error, response) =>
        {
            touches.Dispose();
            if (!IsAlive)
                return;
            m_loadingSpinner.SetActive(false);
            if (error != GameRequestError.NoError || response == null)
            {
                Log.Error($"SocialBingo::Error on getting information of SocialBingoID: {id} - {error}");
                Connection.TellMissing();
                return;
            }

            // A status may have come meanwhile, and with it another logic.
            Logic?.SetSocialBingoData(response);
            Popups.GetPopup<PopupSocialBingo>()?.Open();
        });
    }

    public void OnClickInfo()
    {
        Sounds.ButtonPress();
        Popups.GetPopup<PopupSocialBingoFTUE>()?.Open();
    }

    /// <summary>The first bingo leads into a team, so that is when it is explained.</summary>
    private void IntroduceTeam()
    {
        if (Logic is not { IsSocial: true, HasClaimedBingoOnce: true } || UserPrefs.Instance is not { } prefs || prefs.GetFlag(KeyIntroduced))
            return;
        OnClickInfo();
        prefs.SetFlag(KeyIntroduced, true);
        prefs.Save();
    }

    private void AddTeamButtons(SceneObject made)
    {
        var info = made.AddButton("Info", "ui/button_round", OnClickInfo).Anchor(0, 1).At(112, -118).Sized(96, 102);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(58, 58).At(0, 4);
        var team = made.AddButton("Team", "ui/button_orange", OnClickPartyLog).Anchor(1, 1).At(-148, -122).Sized(196, 132).Breathing();
        team.Content!.Object.AddPicture("Icon", "teamBingo/team").Sized(140, 96).At(0, 8);
        (m_infoButton, m_partyLogButton) = (info.Object, team.Object);
    }

    private void ShowTeamButtons()
    {
        m_infoButton.SetActive(Logic is { IsSocial: true });
        m_partyLogButton.SetActive(Logic is { IsSocial: true, HasClaimedBingoOnce: true });
    }
}
