using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

public sealed partial class PopupDailyReward
{
    private const float CardWidth = 296;
    private const float CardHeight = 306;

    private readonly string m_hatchlingId = "ch1_h2_dotty";
    private readonly int m_outfitIndex = 4;
    private readonly DailyRewardDay[] m_days = new DailyRewardDay[6];

    private UITooltipSpawner m_speechBubble = null!;
    private SkeletonHatchlingGraphic m_hatchling = null!;
    private DailyRewardDay7 m_day7 = null!;
    private SceneObject m_unboxingMask = null!;
    private SceneObject m_collectButton = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupDailyReward>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_roomAbove = 400;
        var made = popup.Object.Sized(1060, 1290).At(0, -130);
        popup.m_hatchling = made.AddBox("Host").Sized(330, 330).Anchor(0.5f, 1).Pivot(0.5f, 0).At(-330, -34).Add<SkeletonHatchlingGraphic>();
        popup.m_speechBubble = made.AddBox("Speech").Sized(10, 10).Anchor(0.5f, 1).At(-214, 176).Add<UITooltipSpawner>();
        popup.m_speechBubble.m_openDirection = UITooltipItem.OpenDirection.Right;
        popup.m_speechBubble.m_tooltipDuration = 0;
        popup.m_speechBubble.m_tooltipWidth = 620;
        popup.m_speechBubble.m_tooltipTextColor = Kit.Brown;
        popup.m_speechBubble.m_tooltipTextSize = 50;
        made.AddPanel();

        for (int i = 0; i < popup.m_days.Length; i++)
        {
            var card = DailyRewardDay.Template.Copy<DailyRewardDay>(made);
            popup.m_days[i] = card;
            card.Sized(CardWidth, CardHeight).At((i % 3 - 1) * (CardWidth + 20), i < 3 ? 392 : 66);
        }

        popup.m_day7 = DailyRewardDay7.Template.Copy<DailyRewardDay7>(made);
        popup.m_day7.Sized(3 * CardWidth + 40, 390).At(0, -304);
        popup.m_collectButton = made.AddTextButton("Collect", "TID_REWARD_TAKE", popup.NextState, "green", 480).Anchor(0.5f, 0).At(0, 20).Breathing().Object;
        made.AddTitle("TID_DAILY_LOGIN_TITLE");
        popup.m_unboxingMask = made.AddPicture("Mask", null, Kit.Veil.WithAlpha(0.72f)).Blocking().Hidden().Object;
        popup.m_unboxingMask.Add<CoverWindow>();
    });
}
