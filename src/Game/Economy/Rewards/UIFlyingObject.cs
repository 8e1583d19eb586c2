using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Sends copies of a picture from one widget to another, one after the other, each along a way of its own.</summary>
public sealed class UIFlyingObject : Component
{
    public Template? m_template;
    public Ease m_tweenType = Ease.InOutCubic;
    public UIRect m_sourceTransform = null!;
    public float m_maxStartSpread = 0.5f;

    /// <summary>How far the ways bow, in world units.</summary>
    public float m_flySpreadOffset = 1.4f;

    /// <summary>For which a copy stays after it has arrived, so that its trail can end.</summary>
    public float m_trailTime = 1;

    public float m_spawnDelay = 0.3f;
    public float m_maxScale = 1;
    public string m_receivedAudio = "";

    /// <summary>Called once, when the first copy arrives.</summary>
    public Action? m_receivedEvent;

    private UIRect? m_targetTransform;
    private Swelling? m_receivedAnimation;

    public UIRect? TargetTransform
    {
        set => m_targetTransform = value;
    }

    public Swelling? ReceivedAnimation
    {
        set => m_receivedAnimation = value;
    }

    public float FlyTime { get; set; } = 1.3f;
    public int SpawnCount { get; set; } = 5;
    public float TotalDuration => m_spawnDelay * SpawnCount + FlyTime + m_trailTime;

    /// <summary>One cubic curve in the order in which movements take it: start, end control, start control, end.</summary>
    public static Vector3[] MakePath(Vector3 start, Vector3 end, Vector3 startControlOffset, Vector3 endControlOffset) =>
        [start, end + endControlOffset, start + startControlOffset, end];

    public static Vector3[] MakePath(
        Vector3 start, Vector3 end, float xControlFactor, float yControlFactor, float zControlFactor,
        float xControlFactorEnd, float yControlFactorEnd, float zControlFactorEnd) => MakePath(
        start, end, new Vector3(xControlFactor, yControlFactor, zControlFactor), new Vector3(xControlFactorEnd, yControlFactorEnd, zControlFactorEnd));

    /// <summary>Answers the last copy, or none.</summary>
    public SceneObject? Play()
    {
        if (m_targetTransform is not { } target)
        {
            Log.Error("Flying object target not set. " + Name);
            return null;
        }

        PopupManager.Instance!.FastForward.TurnOn();
        SceneObject? last = null;
        for (int i = 0; i < SpawnCount; i++)
            last = Send(i, target.Position);
        Object.Delay(FlyTime, () =>
        {
            PopupManager.Instance!.FastForward.TurnOff();
            m_receivedEvent?.Invoke();
        });
        return last;
    }

    protected override void OnDestroyed()
    {
        Object.StopTweens();
        PopupManager.Instance?.Companion<FastForwardController>()?.TurnOff();
    }

    private SceneObject Send(int number, Vector3 target)
    {
        var start = m_sourceTransform.Position + new Vector3(Spread(m_maxStartSpread), Spread(m_maxStartSpread), 0);
        var copy = m_template!.Copy(m_sourceTransform.Object);
        copy.SetParent(PopupManager.Instance!.Object, keepWorldPlace: false);
        copy.Name = "FlyingObj" + number;
        copy.Transform.Position = start;
        copy.SetActive(false);
        float delay = m_spawnDelay * number;
        copy.ScaleTo(m_maxScale, FlyTime).SetEase(m_tweenType).SetDelay(delay);
        copy.MovePath(MakePath(start, target, Spread(m_flySpreadOffset), m_flySpreadOffset, 0, 0, 0, 0), FlyTime)
            .SetEase(m_tweenType).SetDelay(delay).OnComplete(() => Arrive(copy));
        copy.Delay(delay, () => copy.SetActive(true));
        copy.Delay(delay + FlyTime + m_trailTime, copy.Remove);
        return copy;
    }

    private void Arrive(SceneObject copy)
    {
        if (copy.Get<Picture>() is { } picture)
            picture.Enabled = false;
        m_receivedAnimation?.StartUnlessSwelling();
        if (m_receivedAudio.Length > 0)
            AudioWrapper.Instance.PostEvent(m_receivedAudio);
    }

    private static float Spread(float most) => (LookRandom.NextFloat() * 2 - 1) * most;
}
