using Plumora.Engine;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The stamps that a won level brings.</summary>
public sealed class LevelCompleteSuperBattlePassPage : LevelCompleteScorePageItemUI
{
    public static Template Template { get; } = new("Pass page", static made =>
    {
        var page = made.Add<LevelCompleteSuperBattlePassPage>();
        page.Dress("", hasCoin: false, hasFeather: false);
        page.Populate();
    }, isRect: true);

    public void Populate()
    {
        SetLabelText(GameData.BattlePassTokenName);
        Object.AddPicture("Ticket", GameData.Instance?.BattlePassTicketSprite).Anchor(0, 0.5f).Sized(170, 122).At(110, -20);
        AddTokens(GameData.Instance?.BattlePassTokenSprite, MiniEventManager.Instance?.BattlePassLogic?.TokensOfWin ?? 1);
    }
}
