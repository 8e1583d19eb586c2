using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Counts the feathers of the league in this level, or the tokens of the collect event.</summary>
public sealed class IngameScorePanel : Component
{
    public enum ScorePanelType
    {
        IngameScore = 0,
        TokenCount = 1,
    }

    private const float PointsPerSecond = 30;

    private Label m_count = null!;
    private SceneObject m_scoreIcon = null!;
    private SceneObject m_doubleScoreIcon = null!;
    private ScorePanelType m_type;
    private Routine? m_counting;
    private int m_tokenCount;

    public ScorePanelType PanelType => m_type;

    public static IngameScorePanel AddTo(SceneObject parent, ScorePanelType type, string icon)
    {
        var made = parent.AddPicture(type.ToString(), "ui/counter").Sized(214, 92);
        var panel = made.Object.Add(new IngameScorePanel { m_type = type });
        panel.m_count = made.Object.AddLabel("Count", "0", 60, Kit.Cream).Span(0, 0, 1, 1, 88, 8, 20, 6).Outlined(Kit.Brown, 8);
        panel.m_count.Wrap = false;
        panel.m_count.BestFit = true;
        panel.m_scoreIcon = made.Object.AddPicture("Icon", icon).Anchor(0, 0.5f).At(38, 2).Sized(108, 108).Object;
        panel.m_doubleScoreIcon = DoubleScoreIcon.AddTo(made.Object, 74).Anchor(1, 1).At(-6, -4).Hidden();
        return panel;
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor<LeagueScoreAdded>(this, OnLeagueScoreAdded);
        EventManager.ConnectFor<TokenCollectedEvent>(this, OnTokenCollected);
    }

    protected override void OnEnabled()
    {
        if (m_count != null)
            ShowStartValue();
    }

    protected override void OnFirstRun()
    {
        ShowStartValue();
        m_doubleScoreIcon.SetActive(m_type == ScorePanelType.IngameScore && GameManager.Instance is { IsDoubleScoreActiveInCurrentLevel: true });
    }

    protected override void OnDestroyed() => m_counting?.Stop();

    private void ShowStartValue() => Show(m_type == ScorePanelType.IngameScore ? GameManager.Instance?.LeagueScore ?? 0 : 0);

    private void OnTokenCollected(TokenCollectedEvent collected)
    {
        if (m_type != ScorePanelType.TokenCount)
            return;
        m_tokenCount = collected.currentTokenAmount;
        Show(m_tokenCount);
        if (m_tokenCount > 0)
            Swell();
    }

    private void OnLeagueScoreAdded(LeagueScoreAdded added)
    {
        if (m_type != ScorePanelType.IngameScore)
            return;
        m_counting?.Stop();
        if (added.newScore == 0)
        {
            Show(0);
            return;
        }

        Swell();
        m_counting = GameManager.Instance?.StartRoutine(Count(added.oldScore, added.newScore));
    }

    private IEnumerator Count(int from, int to)
    {
        for (int value = from; value < to;)
        {
            value += Math.Max(1, (int)MathF.Ceiling(PointsPerSecond * World.Time.Delta));
            Show(Math.Min(value, to));
            yield return null;
        }

        Show(to);
    }

    private void Show(int count) => m_count.Text = count.ToString();

    private void Swell() => m_scoreIcon.GetOrAdd<Swelling>().StartUnlessSwelling();
}
