using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>One kind of what a won level has brought, counted up.</summary>
public sealed class LevelCompleteTokensCounter : Component
{
    private const float SoundStep = 0.12f;

    private Label m_counterText = null!;
    private Picture m_icon = null!;

    public UIRect Icon => m_icon.Rect;

    public static LevelCompleteTokensCounter AddTo(SceneObject row, string name, string? picture, float size)
    {
        var made = row.AddPicture(name, "ui/counter").Sized(size * 2.7f, size).Object;
        var counter = made.Add<LevelCompleteTokensCounter>();
        counter.m_icon = made.AddPicture("Icon", picture).Anchor(0, 0.5f).Sized(size * 1.16f, size * 1.16f).At(size * 0.46f, size * 0.04f);
        counter.m_icon.PreserveAspect = true;
        counter.m_counterText = made.AddLabel("Number", "0", size * 0.64f, Kit.Cream).Fill(size * 1.05f, size * 0.08f, size * 0.24f, size * 0.06f).Outlined(Kit.Brown, 7);
        counter.m_counterText.BestFit = true;
        counter.m_counterText.Wrap = false;
        return counter;
    }

    public void SetAmounts(int value) => m_counterText.Text = value.ToString(CultureInfo.InvariantCulture);

    public Routine AnimateTokenTowardsValue(int from, int to, float seconds) => StartRoutine(Count(from, to, seconds));

    private IEnumerator Count(int from, int to, float seconds)
    {
        SetAmounts(from);
        float speed = seconds > 0 ? (to - from) / seconds : to - from;
        float nextSound = 0;
        for (int now = from; now < to;)
        {
            yield return null;
            now = Math.Min(to, now + (int)MathF.Ceiling(speed * World.Time.Delta));
            SetAmounts(now);
            if (World.Time.Time < nextSound)
                continue;
            nextSound = World.Time.Time + SoundStep;
            AudioWrapper.Instance.PostEvent("ui_birdcoin_gain");
        }

        SetAmounts(to);
        if (to > from)
            m_icon.Object.GetOrAdd<Swelling>().Start(1.35f);
    }
}
