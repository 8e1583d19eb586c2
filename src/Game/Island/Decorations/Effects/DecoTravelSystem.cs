/*
 * Keeps pictures moving from the first to the last point of randomly drawn paths while they grow
 * to an end scale. OnCreate gives each one a random sprite and starts it part-way through Travel;
 * when its move completes, the callback calls InitItem, which sends it off again from zero on a
 * freshly drawn path. Items, paths and sprites have to be filled in before OnCreate runs.
 */
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Small pictures drift along one of several ways and grow, over and over: bubbles, notes, steam.</summary>
public sealed class DecoTravelSystem : Component
{
    private Vector3 m_itemScaleAtTheEnd = Vector3.One;

    public float m_minTravelingTimeInSeconds;
    public float m_maxTravelingTimeInSeconds = 10;
    public float m_minItemScaleAtTheEnd = 1;
    public float m_maxItemScaleAtTheEnd = 1.5f;
    public Ease m_travelingEasing = Ease.InQuad;
    public Sprite?[] m_spritePool = [];
    public List<Picture> m_travelingItems = [];
    public List<DecoTravelSystemPoint> m_travelPaths = [];

    public static Vector3 Lerp(Vector3 first, Vector3 last, float percent) => first + (last - first) * percent;

    /// <summary>On a new way from its beginning.</summary>
    public void InitItem(SceneObject item) => Travel(item, 0, m_itemScaleAtTheEnd);

    protected override void OnCreate()
    {
        foreach (var item in m_travelingItems)
        {
            item.Sprite = m_spritePool[LookRandom.Next(m_spritePool.Length)];
            // All are somewhere on their way when one first looks.
            Travel(item.Object, LookRandom.NextFloat(), new Vector3(LookRandom.Range(m_minItemScaleAtTheEnd, m_maxItemScaleAtTheEnd)));
        }
    }

    private void Travel(SceneObject item, float progress, Vector3 endScale)
    {
        m_itemScaleAtTheEnd = endScale;
        // Only the rest of the way is timed: a draw of 4 seconds at progress 0.25 leaves 3.
        float seconds = LookRandom.Range(m_minTravelingTimeInSeconds, m_maxTravelingTimeInSeconds) * (1 - progress);
        var path = m_travelPaths[LookRandom.Next(m_travelPaths.Count)];
        item.Transform.Position = Lerp(path.GetInitPoint.Transform.Position, path.GetEndPoint.Transform.Position, progress);
        item.Transform.LocalScale = endScale * progress;
        item.ScaleTo(endScale, seconds).SetEase(m_travelingEasing);
        // Scale and move share duration and easing, so the callback on the move alone is enough to
        // start the next round.
        item.Move(path.GetEndPoint.Transform.Position, seconds).SetEase(m_travelingEasing).OnComplete(() => InitItem(item));
    }
}

/// <summary>One way of a <see cref="DecoTravelSystem"/>.</summary>
public sealed record DecoTravelSystemPoint(SceneObject[] m_points)
{
    public SceneObject GetInitPoint => m_points[0];
    /// <summary>
    /// Travel uses just the two ends, so points between them don't bend the way. With a single
    /// point both ends are the same place.
    /// </summary>
    public SceneObject GetEndPoint => m_points[^1];
    public SceneObject[] GetPoints => m_points;
}
