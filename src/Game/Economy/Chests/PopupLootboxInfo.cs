using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>How likely a chest holds what. The server draws by these rates.</summary>
public sealed partial class PopupLootboxInfo : PopupBase
{
    private Mode m_mode;

    public enum Mode
    {
        BasicChest = 0,
        PremiumChest = 1,
        HelpChest = 2,
    }

    public void SetMode(Mode mode) => m_mode = mode;

    public static (string TextId, float Percent)[] RatesOf(Mode mode) => mode switch
    {
        Mode.BasicChest =>
        [
            ("TID_GACHA_DROP_RATE_OUTFITS", 33.5f), ("TID_NEXT_LEVEL_HELP_X", 24), ("TID_BOOSTERS_X", 12),
            ("TID_GACHA_DROP_RATE_CRAFTING_MATERIAL", 23), ("TID_GACHA_DROP_RATE_UNLIMITED_LIVES", 7.5f),
        ],
        Mode.PremiumChest =>
        [
            ("TID_GACHA_DROP_RATE_OUTFITS", 28), ("TID_BOOSTERS_X", 55),
            ("TID_GACHA_DROP_RATE_CRAFTING_MATERIAL", 12), ("TID_GACHA_DROP_RATE_UNLIMITED_LIVES", 5),
        ],
        _ => [("TID_NEXT_LEVEL_HELP_X", 84), ("TID_GACHA_DROP_RATE_UNLIMITED_LIVES", 16)],
    };

    protected override void UpdateView()
    {
        m_rootBasicChest.SetActive(m_mode == Mode.BasicChest);
        m_rootPremiumChest.SetActive(m_mode == Mode.PremiumChest);
        m_rootHelpChest.SetActive(m_mode == Mode.HelpChest);
        m_title.SetText(m_mode switch
        {
            Mode.BasicChest => "TID_GACHA_BOX_NORMAL",
            Mode.PremiumChest => "TID_GACHA_BOX_GOOD",
            _ => "TID_CHEST_DETAIL_LEVELBOUND",
        });
        m_textDescription.SetText(() => string.Join(
            '\n', RatesOf(m_mode).Select(static line => StringUtils.Format(Localizer.Localize(line.TextId), LanguageForms.WritePercent(line.Percent)))));
    }
}
