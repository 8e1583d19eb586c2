using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What breaking the bank at one of its marks brings, and what it costs. Grey until the mark is reached and the store is open.</summary>
public sealed class PiggyBankOfferItem : Component
{
    private Label m_textGemValue = null!;
    private Label m_textOfferCost = null!;
    private Button m_button = null!;
    private Picture m_gems = null!;
    private PiggyBankLogic m_piggyBankLogic = null!;
    private EventOffer? m_offer;
    private int m_thresholdLevel;

    /// <summary>For who counts purchases.</summary>
    public string OpenReason { get; init; } = "";

    public Action? Clicked { get; set; }

    /// <summary>The store was paid; the server hasn't answered.</summary>
    public Action? Paid { get; set; }

    /// <summary>The server has granted it; nothing has been shown yet.</summary>
    public Action? Bought { get; set; }

    /// <summary>All of it has flown home.</summary>
    public Action? Finished { get; set; }

    public static PiggyBankOfferItem AddTo(SceneObject parent, string name, string openReason)
    {
        var made = parent.AddPicture(name, "ui/panel_inner").Sized(560, 190).Object;
        var item = made.Add(new PiggyBankOfferItem { OpenReason = openReason });
        item.m_gems = made.AddPicture("Gems", "icons/gem").At(-216, 0).Sized(100, 100);
        item.m_textGemValue = made.AddLabel("Value", "", 60, Kit.Cream).At(-92, 0).Sized(150, 80).Outlined(Kit.Brown, 8);
        item.m_textGemValue.BestFit = true;
        item.m_button = made.AddButton("Buy", "ui/button_green", item.OnClickBuyPiggyBank).At(130, 0).Sized(270, 130);
        item.m_textOfferCost = item.m_button.Content!.Object.AddLabel("Price", "", 50).Fill(18, 26, 18, 12).OutlinedOn(item.m_button, width: 6);
        item.m_textOfferCost.BestFit = true;
        return item;
    }

    public void Populate(int level, PiggyBankLogic logic)
    {
        (m_thresholdLevel, m_piggyBankLogic) = (level, logic);
        var offer = m_offer = new EventOffer(logic.GetThreshold(level).ProductId, OfferConfig.OfferType.PiggyBank);
        m_button.Interactable = logic.IsReached(level) && offer.IsComplete;
        m_gems.IsGrey = !logic.IsReached(level);
        m_textOfferCost.SetText(() => offer.Price);
        m_textGemValue.Text = offer.GemValue;
    }

    public void OnClickBuyPiggyBank()
    {
        if (m_offer == null || !EventOffer.CheckRunning(MiniEventManager.Instance is { IsPiggyBankRunning: true }) || !m_piggyBankLogic.IsReached(m_thresholdLevel))
            return;
        Clicked?.Invoke();
        m_offer.Buy(OpenReason, gifts =>
        {
            Bought?.Invoke();
            StartRoutine(CoReveal(gifts));
        }, Paid);
    }

    private IEnumerator CoReveal(GachaGiftItem[] gifts)
    {
        yield return EventOffer.CoReveal(gifts, static presenter => presenter.PrepareForBreakPiggybank());
        Finished?.Invoke();
    }
}
