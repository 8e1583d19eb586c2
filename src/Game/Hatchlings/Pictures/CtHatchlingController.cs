using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Keeps Cloud in its sixth outfit on show.</summary>
public sealed class CtHatchlingController : Component
{
    private const string HatchlingId = "ch5_h6_cloud";
    private const int OutfitIndex = 5;

    private SkeletonHatchlingGraphic? m_hatchlingSkeleton;
    private bool m_isHatchlingUpdatedOnce;

    protected override void OnFirstRun() => m_hatchlingSkeleton = Get<SkeletonHatchlingGraphic>();

    protected override void OnEnabled() => m_isHatchlingUpdatedOnce = false;

    protected override void Tick()
    {
        if (!m_isHatchlingUpdatedOnce || m_hatchlingSkeleton?.Hatchling == null)
            StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        yield return Wait.EndOfFrame;
        if (m_isHatchlingUpdatedOnce || IslandData.Instance?.GetHatchlingInfo(HatchlingId) is not { } hatchling)
            yield break;
        m_hatchlingSkeleton?.SetHatchling(hatchling, hatchling.outfits[OutfitIndex].outfitId);
        m_isHatchlingUpdatedOnce = true;
    }
}
