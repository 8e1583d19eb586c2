using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// Dresses a level's popup for the place that the level belongs to: levels beside the saga can wear a sign of their own,
/// in the colour of their difficulty, instead of what the saga's levels show.
/// </summary>
public sealed class LevelDecoration : Component
{
    private readonly List<SceneObject> m_hideItems = [];
    private Picture m_sign = null!;
    private Picture m_icon = null!;
    private Label m_bannerText = null!;

    public static LevelDecoration AddTo(SceneObject popup, params IEnumerable<IHasRect> onlyInSaga)
    {
        var sign = popup.AddPicture("Mode", "ui/sign").Anchor(0.5f, 1).Sized(520, 130).At(0, 132);
        sign.Object.Add<LayoutElement>().Ignored = true;
        var decoration = popup.Add<LevelDecoration>();
        decoration.m_sign = sign;
        decoration.m_icon = sign.Object.AddPicture("Icon", "icons/trophy").Anchor(0, 0.5f).Sized(108, 108).At(66, 0);
        decoration.m_bannerText = sign.Object.AddLabel("Text", "", 46, Kit.Cream).Fill(120, 24, 34, 24).Outlined(Kit.Brown, 7);
        decoration.m_bannerText.BestFit = true;
        decoration.m_bannerText.Wrap = false;
        decoration.m_hideItems.AddRange(onlyInSaga.Select(static item => item.Rect.Object));
        return decoration;
    }

    public void Refresh()
    {
        string? picture = LevelRoad.Current.SignPicture;
        m_sign.Object.SetActive(picture != null);
        foreach (var item in m_hideItems)
            item.SetActive(picture == null);
        m_icon.Sprite = Pictures.Get(picture);
        m_sign.Color = LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) switch
        {
            LevelDifficultyGroups.Nightmare => Color.FromHex("D9B3F7"),
            LevelDifficultyGroups.Extreme => Color.FromHex("FFC08A"),
            _ => Color.White,
        };
    }

    /// <summary>What a level is called above its popup, by its number from 1.</summary>
    public static string TitleOf(int number) => LevelRoad.Current.TitleOf(number);

    /// <summary>Counted from 1.</summary>
    public void ShowNumber(int number) => m_bannerText.SetText(() => LevelRoad.Current.SignTextOf(number));
}
