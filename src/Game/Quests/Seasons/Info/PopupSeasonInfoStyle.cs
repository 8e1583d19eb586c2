using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>The parts that each look of the season's screen has.</summary>
public sealed class PopupSeasonInfoStyle : Component
{
    public SceneObject m_buttonClose = null!;
    public SeasonTrack m_seasonTrackNormal = null!;
    public ScrollView m_scrollRect = null!;
    public ChallengePanel m_challengePanel = null!;

    /// <summary>The decoration of an off-season; a season's stands in its own room.</summary>
    public SeasonGiftItem m_gift = null!;

    /// <summary>Only seasons have a gift box to tell of.</summary>
    public PanelSeasonPromo? m_promo;
}

/// <summary>Which look belongs to which kind of campaign.</summary>
public sealed record SeasonInfoStyleMeta(PopupSeasonInfo.Style style, PopupSeasonInfoStyle container);
