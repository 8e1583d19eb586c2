using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Lays objects out on a circle around its own, or on an arc of it, at once or growing out of the middle.</summary>
public sealed class RadialSpawner2D : Component
{
    private readonly List<SceneObject> m_spawnedObjects = [];

    public Template? m_template;
    public int m_amountToSpawn;
    public bool m_spawnOnStart;
    public bool m_animate;

    public float Radius { get; set; } = 200;

    /// <summary>The angle that is divided among the objects, in radians.</summary>
    public float Arc { get; set; } = MathF.Tau;

    /// <summary>Of the first object, counted from straight up to the left.</summary>
    public float InitialRotation { get; set; }

    public bool Clockwise { get; set; } = true;
    public float AnimationDuration { get; set; } = 1;
    public Ease AnimationEase { get; set; } = Ease.Linear;

    /// <summary>Called as each object has reached its place.</summary>
    public event Action? AnimationEnded;

    public void Spawn() => Spawn(m_amountToSpawn, m_animate);

    public void Spawn(int amount, bool animate)
    {
        if (m_template == null || amount <= 0)
            return;
        Spawn([.. Enumerable.Range(0, amount).Select(_ => m_template.Copy(Object))], animate);
    }

    public void Spawn(SceneObject[] objects, bool animate)
    {
        var first = CalculateRotation2D(new Vector2(0, Radius), InitialRotation);
        float step = Arc / objects.Length * (Clockwise ? -1 : 1);
        for (int i = 0; i < objects.Length; i++)
            Place(objects[i], new Vector3(CalculateRotation2D(first, step * i), 0), animate);
    }

    /// <summary>Numbers beyond the first and the last give these.</summary>
    public SceneObject GetObject(int index) => m_spawnedObjects[Math.Clamp(index, 0, m_spawnedObjects.Count - 1)];

    public void Clear(bool destroy)
    {
        if (destroy)
            m_spawnedObjects.ForEach(static spawned => spawned.Remove());
        m_spawnedObjects.Clear();
    }

    public static Vector2 CalculateRotation2D(Vector2 point, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }

    public static Vector3 CalculateRotation2D(Vector3 point, float angle) =>
        new(CalculateRotation2D(new Vector2(point.X, point.Y), angle), point.Z);

    protected override void OnFirstRun()
    {
        if (m_spawnOnStart)
            Spawn();
    }

    protected override void OnDestroyed() => Clear(true);

    private void Place(SceneObject placed, Vector3 place, bool animate)
    {
        placed.SetParent(Object, keepWorldPlace: false);
        m_spawnedObjects.Add(placed);
        if (!animate)
        {
            placed.Transform.LocalPosition = place;
            return;
        }

        var scale = placed.Transform.LocalScale;
        placed.Transform.LocalPosition = Vector3.Zero;
        placed.Transform.SetScale(0);
        placed.ScaleTo(scale, AnimationDuration).SetEase(AnimationEase);
        placed.MoveLocal(place, AnimationDuration).SetEase(AnimationEase).OnComplete(() => AnimationEnded?.Invoke());
    }
}
