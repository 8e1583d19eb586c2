using Plumora.Engine;

namespace Plumora.Game.Level;

public enum TitleBannerType
{
    Normal = 0,
    League = 1,
    HardMode = 2,
    ExtremeMode = 3,
}

/// <summary>The banner behind a popup's title.</summary>
public sealed record TitleBannerInfo(TitleBannerType titleBannerType, Sprite? sprite, Sprite? iconSprite = null, Template? icon = null);
