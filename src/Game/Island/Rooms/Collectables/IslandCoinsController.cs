using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A spot in a room from which coins or gems burst.</summary>
public sealed class IslandCoinsController : Component
{
    private int m_spawnCounter;

    public Template m_coinTemplate = null!;
    public Template m_gemTemplate = null!;
    public int m_spawnCount = 5;
    public float m_forceMin = 5;
    public float m_forceMax = 5;

    /// <summary>How steeply they fly, in degrees.</summary>
    public float m_initZAngle = 60;

    public void SpawnCoins(int amount) => SpawnItems(m_coinTemplate, amount);

    public void SpawnGems(int amount) => SpawnItems(m_gemTemplate, amount);

    private void SpawnItems(Template template, int amount)
    {
        if (amount < 1)
            return;
        // Every other burst goes between the ways of the one before.
        float offset = m_spawnCounter % 2 == 1 ? 180f / m_spawnCount : 0;
        float strength = LookRandom.Range(m_forceMin, m_forceMax);
        int share = amount / m_spawnCount, rest = amount % m_spawnCount;
        for (int i = 0; i < m_spawnCount; i++)
        {
            var item = template.Copy<IslandCoin>();
            item.Transform.Position = Transform.Position;
            item.Transform.Rotation = Quaternion.Identity;
            item.CoinsCount = i == 0 ? share + rest : share;
            var turn = Turn.FromAngles(new Vector3(0, offset + i * 360f / m_spawnCount, m_initZAngle));
            item.Get<Body>()?.Push(Vector3.Transform(Vector3.UnitX, turn) * strength);
        }

        m_spawnCounter++;
    }
}
