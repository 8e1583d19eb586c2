using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>Base of the buttons that lead from an event's map to its next level.</summary>
public abstract class MapPlayButton : Component
{
    protected PlayFace Face { get; private set; } = null!;

    protected abstract bool IsEventRunning { get; }

    public void OnPlay()
    {
        if (MicroMissionLogic.ClaimFirst() || !EventOffer.CheckRunning(IsEventRunning))
            return;
        Sounds.ButtonPress();
        if (GameManager.Instance?.GetCurrentLevel(checkHatchlingDive: true) == null)
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_LEAGUES_COMING_SOON", "TID_COMING_SOON");
        else if (PopupGetMoreLives.CheckLives(OnPlay))
            PopupManager.Instance!.GetPopup<PopupLevelInfo>()?.Open(null, Object.GetAbove<PopupBase>()!.Show);
    }

    public virtual void UpdateView() => Face.Show(
        ((GameManager.Instance?.Road.ChooseShownIndex() ?? 0) + 1).ToString(CultureInfo.InvariantCulture),
        LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) ?? LevelDifficultyGroups.Easy);

    protected static Template MakeTemplate<T>() where T : MapPlayButton, new() => new("Play", static made =>
    {
        made.Sized(460, 250);
        var play = made.Add<T>();
        made.AddPicture("Glow", "ui/glow").Sized(820, 560);
        play.Face = PlayFace.AddTo(made, play.OnPlay);
        play.Face.Get<Button>()!.Breathing();
    }, isRect: true);
}
