using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class PiggyBankFeature : Feature, ILevelCompanion, IAfterLevel, IHasIslandButtons
{
    private const float GuestSeconds = 1.69f;

    int IPlace<ILevelCompanion>.Number => 130;

    int IPlace<IAfterLevel>.Number => 60;

    int IPlace<IHasIslandButtons>.Number => 90;

    public IEnumerable<IslandButton> IslandButtons =>
        [new(IslandButton.Place.Events, PiggyBankButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.PiggyBank)) { StaysAtHome = true }];

    /// <summary>The pig comes by to be fed, and goes.</summary>
    public Template? Guest => MiniEventManager.Instance is { IsPiggyBankRunning: true } ? s_guest : null;

    private static readonly Template s_guest = new("Piggy bank", static made =>
    {
        made.At(0, -88);
        made.AddCharacter("piggybank", "basic", "piggy_idle").Scaled(0.7f);
        made.AddPicture("Coin", "icons/coin").Sized(80, 80).At(0, 330).Object.MoveAnchoredY(72, 0.5f).SetEase(Ease.InQuad);
        made.Transform.SetScale(0);
        made.ScaleTo(1, 0.25f).SetEase(Ease.OutBack);
        made.Delay(GuestSeconds, made.Remove);
    }, isRect: true);

    public void BookWin(WonLevel win)
    {
        if (PiggyBankLogic.Running is { } logic)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdatePiggyBankProgress(logic.PiggyBankProgress + 1));
    }
}
