using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

public sealed partial class GameData
{
    public List<string> m_battlePassTokenSprites = [];
    public List<string> m_battlePassIconSprites = [];
    public List<string> m_battlePassTicketSprites = [];
    public List<string> m_battlePassSkeletonDataAssets = [];
    public List<string> m_battlePassHeaderSprites = [];
    public List<string> m_battlePassBgSprites = [];
    public List<string> m_battlePassBgDecorSprites = [];
    public List<string> m_battlePassChestSprites = [];
    public List<string> m_battlePassShopBannerSprites = [];
    public List<string> m_battlePassButtonBgSprites = [];
    public Color m_battlePassPremiumProfileNameColor;
    public Color m_battlePassNormalProfileNameColor;
    public Color m_battlePassPremiumProfileNameColorOutline;
    public Color m_battlePassNormalProfileNameColorOutline;

    public string? BattlePassTokenSprite => Themed(m_battlePassTokenSprites);
    public string? BattlePassIconSprite => Themed(m_battlePassIconSprites);
    public string? BattlePassTicketSprite => Themed(m_battlePassTicketSprites);
    public string? BattlePassSkeletonDataAsset => Themed(m_battlePassSkeletonDataAssets);
    public string? BattlePassHeaderSprite => Themed(m_battlePassHeaderSprites);
    public string? BattlePassBgSprite => Themed(m_battlePassBgSprites);
    public string? BattlePassBgDecorSprite => Themed(m_battlePassBgDecorSprites);
    public string? BattlePassChestSprite => Themed(m_battlePassChestSprites);
    public string? BattlePassShopBannerSprite => Themed(m_battlePassShopBannerSprites);
    public string? BattlePassButtonBgSprite => Themed(m_battlePassButtonBgSprites);

    public static string BattlePassTitleId => GetBattlePassTitleId(GameConfig.ThemeBattlePass_IsEnabled);

    public static string BattlePassTitle => Localizer.Localize(BattlePassTitleId);

    public static string BattlePassTokenName =>
        StringUtils.Format(Localizer.Localize("TID_BP_TOKEN"), BattlePassTitle);

    public static string GetBattlePassTitleId(bool isThemed) => isThemed ? "TID_BP_TITLE_HALLOWEEN" : "TID_BATTLEPASS_TITLE";

    public Color GetBattlePassProfileNameColor(bool isPremium) =>
        isPremium ? m_battlePassPremiumProfileNameColor : m_battlePassNormalProfileNameColor;

    public Color GetBattlePassProfileNameColorOutline(bool isPremium) =>
        isPremium ? m_battlePassPremiumProfileNameColorOutline : m_battlePassNormalProfileNameColorOutline;

    private static string? Themed(List<string> art) => At(art, GameConfig.ThemeBattlePass_IsEnabled ? 1 : 0);
}
