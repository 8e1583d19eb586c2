using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>A fruit tree: a tap shakes one down, as long as none lies about.</summary>
public sealed class FruitsSpawner : Component, ITappedInRoom
{
    private float m_totalWeight;

    public List<WeightedFruit> m_fruits = [];

    /// <summary>Fruit falls from here, forwards.</summary>
    public SceneObject m_spawnPosition = null!;

    public float m_forceMin = 5;
    public float m_forceMax;
    public float m_spawnDelay;
    public string m_spawnAudioEvent = "";

    public void Spawn()
    {
        if (World.Scenes.FindComponent<IslandFruit>() != null || m_fruits.Count == 0 || m_totalWeight <= 0)
            return;
        float rest = LookRandom.Range(0, m_totalWeight);
        var chosen = m_fruits.Find(fruit => (rest -= fruit.weight) <= 0) ?? m_fruits[^1];
        Object.Delay(m_spawnDelay, () => Drop(chosen));
    }

    public void AddForce(SceneObject fruit, bool addTorque)
    {
        if (fruit.Get<Body>() is not { } body)
            return;
        float strength = LookRandom.Range(m_forceMin, Math.Max(m_forceMin, m_forceMax));
        body.Push(Vector3.Transform(Vector3.UnitZ, m_spawnPosition.Transform.Rotation) * strength);
        if (addTorque)
            body.PushSpin(new Vector3(LookRandom.NextFloat(), LookRandom.NextFloat(), LookRandom.NextFloat()) * strength);
    }

    void ITappedInRoom.OnTapped()
    {
        Get<Decoration>()?.MoveToUseState();
        Spawn();
    }

    protected override void OnCreate() => m_totalWeight = m_fruits.Sum(static fruit => fruit.weight);

    private void Drop(WeightedFruit chosen)
    {
        // Two quick taps would else bring two.
        if (World.Scenes.FindComponent<IslandFruit>() != null)
            return;
        var fruit = chosen.template.Copy();
        fruit.PlaceLike(m_spawnPosition);
        AudioWrapper.Instance.PostEvent(m_spawnAudioEvent);
        AddForce(fruit, chosen.addTorque);
        EventManager.SendEvent(new GameEvent(GameEventTypes.FruitSpawned, Object, Object));
    }

    public sealed record WeightedFruit(Template template, float weight = 1, bool addTorque = false);
}
