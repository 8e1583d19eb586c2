using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Level;

public sealed partial class PopupLoseLifeWarning
{
    private const float ContentWidth = 820;

    private Label m_titleText = null!;
    private Label m_messageText = null!;
    private Label m_greenButtonText = null!;
    private Label m_loseQuestWarning = null!;
    private LossList m_loseItemScroll = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLoseLifeWarning>(popup =>
    {
        popup.ComesFromBelow();
        popup.m_openDuration = 0.35f;
        popup.m_closeDuration = 0.25f;
        var made = popup.Object.DressPopup(940, spacing: 28, top: 118, bottom: 66);
        made.AddPerchedBird("thudra", -340, "SCARED");
        made.AddPerchedBird("glint", 340, "SCARED");
        popup.m_messageText = made.AddText("Message", "TID_AT_STAKE", 46, Kit.Brown).Sized(ContentWidth, 60).GrowingDown();
        popup.m_loseItemScroll = LossList.AddTo(made, ContentWidth);
        popup.m_loseQuestWarning = made.AddText("Quest", "TID_SINGLE_LIFE_QUEST", 42, Color.FromHex("B4373B")).Sized(ContentWidth, 50).GrowingDown();
        made.AddTextButton("Keep", "TID_BUTTON_KEEP_PLAYING", popup.OnReject, "green", 600).Breathing();
        var accept = made.AddTextButton("Accept", "TID_BUTTON_GIVE_UP", popup.OnAccept, "orange", 440).Scaled(0.88f);
        popup.m_greenButtonText = accept.Content!.Object.Find("Text")!.Get<Label>()!;
        popup.m_titleText = made.AddTitle("TID_TITLE_DONT_GIVE_UP", 540);
    });

    private void ShowRows()
    {
        m_loseItemScroll.Row.DestroyAllChildren(immediately: true);
        if (m_isStreakEnabled)
            StreakStepInfo.Alone(StreakStepInfo.Card, Game?.m_currentStreakBenefit ?? new StreakBenefitInfo(), Math.Max(0, Game?.CurrentStreak ?? 0)).Copy(m_loseItemScroll.Row);
        (bool IsShown, string Name, string? Picture, int Count)[] rows =
        [
            (m_isLivesEnabled, "Life", "icons/heart", 1),
            (m_isLeagueEnabled, "League", "icons/campaign_token", Game?.LeagueScore ?? 0),
            (m_isBingoEnabled, "Bingo", GameData.Instance?.GetInventoryItemSprite(Inventory.ItemTypes.BingoToken), Game?.CollectedBingoToken ?? 0),
            (m_isCollectTokenEnabled, "Tokens", "collect/bucket", Game?.CollectedToken ?? 0),
        ];
        foreach (var (_, name, picture, count) in rows.Where(static row => row.IsShown))
            PopupOutOfTurns.MakeRow(name, picture ?? "icons/unknown", count).Copy(m_loseItemScroll.Row);
        m_loseItemScroll.Fit();
    }
}
