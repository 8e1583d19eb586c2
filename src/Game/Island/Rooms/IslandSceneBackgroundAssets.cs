using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The scenery of a place, piece by piece: it pops up in the order of distance, and trembles together.</summary>
public sealed class IslandSceneBackgroundAssets : Component
{
    private const float SecondsBetween = 0.015f;
    private const float SecondsBetweenIngame = 0.02f;
    private const int LandingShakes = 5;

    private static readonly Vector3 s_compPosition = new(0, 0, 50);
    private static readonly Vector3 s_compPositionIngame = new(0, 15, 0);

    public bool m_usedInIngameMode;
    public bool m_useInitEffect;

    /// <summary>The pieces have their delays already.</summary>
    public bool m_presorted;

    public List<IslandSceneBackgroundAsset?> m_backgroundAssets = [];

    public void SortAndSetDelays()
    {
        m_backgroundAssets.RemoveAll(static piece => piece is not { IsAlive: true });
        var from = m_usedInIngameMode ? s_compPositionIngame : s_compPosition;
        m_backgroundAssets = [.. m_backgroundAssets.OrderBy(piece => Vector3.Distance(piece!.Transform.Position, from))];
        float between = m_usedInIngameMode ? SecondsBetweenIngame : SecondsBetween;
        for (int i = 0; i < m_backgroundAssets.Count; i++)
            m_backgroundAssets[i]!.SetDelay(i * between);
    }

    public void ShakeAssets()
    {
        foreach (var piece in m_backgroundAssets)
        {
            if (piece is not { IsAlive: true })
                continue;
            piece.ResetShake(LandingShakes, 0.025f, 0.1f);
            piece.Shake();
        }
    }

    protected override void OnCreate()
    {
        if (m_useInitEffect && !m_presorted)
            SortAndSetDelays();
        EventManager.ConnectFor(this, Events.HulvarLanded, ShakeAssets);
    }
}
