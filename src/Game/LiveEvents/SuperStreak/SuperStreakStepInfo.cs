using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What giving up would cost: the streak, and the birds and gifts that wait at its next milestone.</summary>
public sealed class SuperStreakStepInfo : Component
{
    private const int MostBirds = 3;

    /// <summary>For one, two and three birds: where they are, and where the gifts beside them.</summary>
    private static readonly (Vector2 Birds, Vector2 Bonus)[] s_withBonus = [(new(238, -146), new(273, -175)), (new(205, -146), new(305, -175)), (new(160, -146), new(340, -175))];
    private static readonly Vector2[] s_alone = [new(275, -146), new(253, -146), new(226, -146)];
    private static readonly Vector2[][] s_slots = [[new(-20, 40)], [new(-62, 22), new(20, 52)], [new(-115, 86), new(-61, 4), new(27, 60)]];

    private readonly float m_dimmedAlpha = 0.4f;
    private readonly Picture[] m_boosterImages = new Picture[MostBirds];

    private OpacityGroup m_canvasGroup = null!;
    private SceneObject m_textAreaActive = null!;
    private Label m_streakStepText = null!;
    private UIRect m_birds = null!;
    private SceneObject m_scoreBonus = null!;

    public static Template Template { get; } = new("Super streak", static made =>
    {
        made.Sized(840, 330);
        var step = made.Add<SuperStreakStepInfo>();
        var card = made.AddPicture("Card", "superStreak/stake").Fill().Object;
        step.m_canvasGroup = card.Add<OpacityGroup>();
        card.AddCharacter("hatchling", "balloonist", "loop_idle").At(-250, -146).Scaled(1.28f);
        step.m_textAreaActive = card.AddBox("Text").At(70, 96).Sized(500, 70);
        step.m_streakStepText = step.m_textAreaActive.AddText("Streak", "", 48, Kit.Cream).Fill().Outlined(Kit.Night, 9);
        step.m_streakStepText.BestFit = true;
        var gifts = card.AddBox("Next").At(-96, 90).Sized(0, 0);
        step.m_birds = gifts.AddBox("Birds").Sized(0, 0).Rect;
        for (int i = 0; i < MostBirds; i++)
            step.m_boosterImages[i] = step.m_birds.Object.AddPicture("Bird").Sized(106, 106);
        step.m_scoreBonus = gifts.AddPicture("Bonus", "icons/present").Sized(104, 104).Breathing().Object;
    }, isRect: true);

    /// <param name="row">What the next milestone brings.</param>
    public void Init(SuperStreakBenefitInfo? row, int streak, int nextMilestone, bool isCurrent)
    {
        m_canvasGroup.Opacity = isCurrent ? 1 : m_dimmedAlpha;
        m_textAreaActive.SetActive(isCurrent);
        m_scoreBonus.SetActive(MiniEventManager.Instance?.SuperStreakLogic?.CurrentHighestStreak < nextMilestone);
        int count = Math.Min(row?.boosters.Length ?? 0, MostBirds);
        for (int i = 0; i < MostBirds; i++)
        {
            m_boosterImages[i].Object.SetActive(i < count);
            if (i < count)
                m_boosterImages[i].Sprite = Pictures.Get(GameData.Instance?.GetStreakBoosterSprite(row!.boosters[i]));
        }

        SetupBenefitPosition(count);
        m_streakStepText.SetText(() => $"{Localizer.Localize("TID_SUPER_STREAK_STATS_CURRENT")}: {streak.ToString(CultureInfo.InvariantCulture)}");
    }

    private void SetupBenefitPosition(int count)
    {
        if (count == 0)
            return;
        var (birds, bonus) = m_scoreBonus.ActiveSelf ? s_withBonus[count - 1] : (s_alone[count - 1], default);
        m_birds.LocalPosition = new Vector3(birds, 0);
        m_scoreBonus.Transform.LocalPosition = new Vector3(bonus, 0);
        for (int i = 0; i < count; i++)
            m_boosterImages[i].Transform.LocalPosition = new Vector3(s_slots[count - 1][i], 0);
    }
}
