using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>A mark on a track that is reached one day.</summary>
public sealed class TrackRewardEntry : Component
{
    private const float Size = 54;
    private const float LongestAnimation = 3;

    private Animator m_animator = null!;
    private Mode m_startMode;

    public enum Mode
    {
        Active = 0,
        Inactive = 1,
    }

    public static Template Template { get; } = new("Marker", static made =>
    {
        made.Sized(Size, Size);
        made.AddPicture("Empty", "seasons/pearl_empty").Fill();
        made.AddPicture("Pearl", "seasons/pearl").Fill();
        var entry = made.Add<TrackRewardEntry>();
        entry.m_animator = made.Add<Animator>().Load("seasonMarker");
    }, isRect: true);

    public Mode GetStartMode() => m_startMode;

    /// <summary>Before it is seen for the first time.</summary>
    public void SetStartMode(Mode startMode) => m_startMode = startMode;

    public IEnumerator CoActivate()
    {
        m_animator.SetTrigger("Activate");
        yield return Wait.UntilOrTimeout(() => !IsAlive || m_animator.GetState() == "Active", LongestAnimation, "a marker of the track");
    }

    protected override void OnFirstRun()
    {
        m_animator.SetTrigger(m_startMode == Mode.Inactive ? "ForceInactive" : "ForceActive");
        m_animator.ShowAtOnce();
    }
}
