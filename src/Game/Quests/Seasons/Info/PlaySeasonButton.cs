using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Quests;

/// <summary>Stands in the season's room where the saga's play button is elsewhere, and leads to the season's quests.</summary>
public sealed class PlaySeasonButton : Component
{
    public static Template Template { get; } = new("Play season", static made =>
    {
        made.Sized(460, 250);
        made.AddPicture("Glow", "ui/glow").Sized(820, 560);
        var body = made.AddBox("Body").Fill();
        var button = body.AddButton("Button", "levelRoad/play", made.Add<PlaySeasonButton>().OnPlay);
        button.IsMain = true;
        var face = button.Content!.Object;
        face.AddPicture("Sign", "icons/quest_levels").Anchor(0, 0.5f).At(112, 20).Sized(124, 124).PreserveAspect = true;
        var text = face.AddText("Text", "TID_BTN_PLAY", 74, Kit.Cream).Fill(176, 70, 62, 36).Outlined(Color.FromHex("2F6F20"), 9);
        text.BestFit = true;
        text.Wrap = false;
        made.Add<Animator>().Load("playButton");
    }, isRect: true);

    /// <summary>After the season there is nothing left to do here but to go home.</summary>
    public void OnPlay()
    {
        Sounds.ButtonPress();
        Season.ForgetFinishedChallenge();
        if (MicroMissionLogic.ClaimFirst())
            return;
        if (QuestManager.Instance is { IsCurrentCampaignRunning: true })
            CampaignScreen.Enter();
        else
            IslandMenus.Instance?.LeaveSeasonRoom();
    }
}
