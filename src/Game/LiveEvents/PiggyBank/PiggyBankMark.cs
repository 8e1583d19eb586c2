using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A mark beside the bank's bar: how many wins it stands for and, above the start, what breaking the bank there brings.</summary>
public sealed class PiggyBankMark : Component
{
    private Label m_textWinRequire = null!;

    public PiggyBankOfferItem Offer { get; private set; } = null!;

    public static PiggyBankMark AddTo(SceneObject parent, string name)
    {
        var made = parent.AddBox(name).Sized(0, 0);
        var mark = made.Add<PiggyBankMark>();
        var plate = made.AddPicture("Plate", "ui/badge_plain").Sized(96, 92);
        mark.m_textWinRequire = plate.Object.AddLabel("Wins", "", 46, Kit.Cream).Fill(6, 10, 6, 6).Outlined(Kit.Brown, 6);
        mark.m_textWinRequire.BestFit = true;
        mark.Offer = PiggyBankOfferItem.AddTo(made, "Offer", "piggy_bank_home_screen");
        mark.Offer.At(310, 0).Scaled(0.86f);
        return mark;
    }

    public void Populate(int level, PiggyBankLogic logic)
    {
        m_textWinRequire.Text = (level == 0 ? 0 : logic.GetThreshold(level).Wins).ToString(CultureInfo.InvariantCulture);
        Offer.Object.SetActive(level > 0);
        if (level > 0)
            Offer.Populate(level, logic);
    }
}
