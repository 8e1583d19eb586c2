using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>One step of a streak: what it is called, and what a level begins with there.</summary>
public sealed partial class StreakStepInfo : Component
{
    private const int Thousand = 1000;

    private readonly float m_dimmedAlpha = 0.4f;
    private readonly float m_effectDuration = 0.35f;
    private readonly float m_activeItemSizeMultipier = 1.15f;
    private readonly float m_nonActiveItemSizeMultipier = 0.95f;

    private float m_originalScale;

    /// <summary>A step that stands alone, beside a level.</summary>
    internal static Template Alone(Template look, StreakBenefitInfo row, int step) => new(look.Name, made =>
    {
        var shown = look.Copy<StreakStepInfo>(made);
        shown.Init(row, step, isCurrent: true, isCompleted: false, isForLevel: true);
        made.Sized(shown.Rect.Width, shown.Rect.Height);
    }, isRect: true);

    /// <param name="isForLevel">Beside a level it stands alone: nothing to be told apart from, and no movement.</param>
    public void Init(StreakBenefitInfo row, int step, bool isCurrent, bool isCompleted, bool isForLevel)
    {
        if (m_originalScale == 0)
            m_originalScale = Transform.LocalScale.X;
        m_glow.SetActive(isCurrent && !isForLevel);
        m_tick.SetActive(isCompleted);
        m_flame.SetActive(isForLevel);
        m_canvasGroup.Opacity = isCurrent ? 1 : m_dimmedAlpha;
        ShowScoreBonus(row.scoreBonus);
        for (int i = 0; i < m_boosterImages.Length; i++)
        {
            bool isShown = i < row.boosters.Length;
            m_boosterImages[i].Object.SetActive(isShown);
            if (isShown)
                m_boosterImages[i].Sprite = Pictures.Get(GameData.Instance?.GetStreakBoosterSprite(row.boosters[i]));
        }

        if (step == 0 && StreakFeature.HasScoreBonus)
            m_streakStepText.SetText("TID_STREAK_STARTING_BONUS");
        else
            m_streakStepText.SetText("TID_STREAK_NUMBER", step);
        if (!isForLevel)
            Scale(isCurrent);
    }

    private void ShowScoreBonus(int feathers)
    {
        m_scoreBonus.SetActive(StreakFeature.HasScoreBonus);
        m_scoreBonusText.Text = feathers < Thousand
            ? "+" + feathers.ToString(CultureInfo.InvariantCulture)
            : "+" + (feathers / Thousand).ToString(CultureInfo.InvariantCulture) + "k";
    }

    private void Scale(bool isCurrent)
    {
        bool wasCurrent = Transform.LocalScale.X >= m_originalScale * m_activeItemSizeMultipier;
        Object.StopTweens();
        if (isCurrent)
            Spring(0.8f, m_activeItemSizeMultipier);
        else if (wasCurrent)
            Spring(1, m_nonActiveItemSizeMultipier);
        else
            Transform.SetScale(m_originalScale * m_nonActiveItemSizeMultipier);
    }

    private void Spring(float from, float to)
    {
        Transform.SetScale(m_originalScale * from);
        Object.ScaleTo(m_originalScale * to, m_effectDuration).SetEase(Ease.Spring);
    }
}
