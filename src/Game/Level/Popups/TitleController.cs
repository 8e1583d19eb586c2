using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The banner behind a popup's title tells how hard the level is, and a flame beside it warns of the hard ones.</summary>
public sealed class TitleController : Component
{
    /// <summary>Where the flame stands; without it only the banner changes.</summary>
    public SceneObject? m_iconImagePosition;

    /// <summary>The banner stays as it is.</summary>
    public bool m_changeOnlyIcon;

    private Picture? m_titleImage;
    private Label? m_text;

    /// <summary>Lets the ribbon of a title follow the level.</summary>
    public static TitleController AddTo(Label title)
    {
        var ribbon = title.Object.Parent!;
        var place = ribbon.AddBox("Flame").Anchor(0, 0.5f).Sized(0, 0).At(42, 34);
        var controller = ribbon.Add<TitleController>();
        controller.m_iconImagePosition = place;
        controller.m_text = title;
        return controller;
    }

    public void Refresh()
    {
        var difficulty = LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) ?? LevelDifficultyGroups.Easy;
        var type = difficulty switch
        {
            LevelDifficultyGroups.Nightmare => TitleBannerType.ExtremeMode,
            LevelDifficultyGroups.Extreme => TitleBannerType.HardMode,
            _ => TitleBannerType.Normal,
        };
        var banner = PopupManager.Instance?.GetTitleBannerInfo(type);
        if (m_titleImage != null && !m_changeOnlyIcon)
            m_titleImage.Sprite = banner?.sprite;
        m_text?.OutlineColor = Color.FromHex(type switch
        {
            TitleBannerType.ExtremeMode => "5F3592",
            TitleBannerType.HardMode => "A03F28",
            _ => "2B6A80",
        });
        if (m_iconImagePosition is not { } place)
            return;
        for (int i = place.Children.Count - 1; i >= 0; i--)
            place.Children[i].RemoveNow();
        banner?.icon?.Copy(place);
        place.SetActive(banner?.icon != null);
    }

    protected override void OnCreate()
    {
        if (m_changeOnlyIcon)
            Refresh();
        else
            m_titleImage = Get<Picture>();
    }
}
