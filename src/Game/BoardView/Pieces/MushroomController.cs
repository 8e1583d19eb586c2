using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A mushroom of a cluster: awake when the cluster is about to grow. Its clips call the operations for particles.</summary>
public sealed class MushroomController : PieceController
{
    public Template? m_particlesOnSpawn;
    public Template? m_particlesOnActivate;
    public Template? m_particlesOnDeactivate;
    public Template? m_particlesOnDestroyActive;
    public Template? m_particlesOnDestroyInactive;

    private Animator? m_animator;
    private bool m_isActive = true;

    public void OnMushroomDestroyAnimationFinished() => Object.Remove();

    public void SpawnMushroomParticlesOnSpawn() => Spawn(m_particlesOnSpawn);

    public void SpawnMushroomParticlesOnActivate() => Spawn(m_particlesOnActivate);

    public void SpawnMushroomParticlesOnDeactivate() => Spawn(m_particlesOnDeactivate);

    public void SpawnMushroomParticlesOnDestroy() => Spawn(m_isActive ? m_particlesOnDestroyActive : m_particlesOnDestroyInactive);

    protected override void OnCreate()
    {
        m_animator = Get<Animator>();
        m_animator?.SetNumber("IdleOffset", LookRandom.NextFloat());
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnDisappear += OnDisappear;
        view.OnStartActivities = OnStartActivities;
        m_animator?.ShowAtOnce();
    }

    private void OnStartActivities()
    {
        if (m_view!.TileObject is not MushroomTileObject { IsAlmostActive: true } piece)
            return;
        if (Stage is { NumberOfActions: > 0 })
            PostSound("mushroom_spawn");
        if (LevelManager.Instance?.Grid?.GetTileObject(piece.TileX, piece.TileY, 0) == piece)
            Activate();
        else
            Deactivate();
    }

    private void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        foreach (var mushroom in (m_view!.TileObject as MushroomTileObject)?.Cluster?.TileObjects ?? [])
            Stage?.GetTileObjectView(mushroom)?.Get<MushroomController>()?.Deactivate();
        m_animator?.SetTrigger("Destroy");
    }

    private void Activate()
    {
        m_isActive = true;
        m_animator?.ResetTrigger("Deactivate");
        m_animator?.SetTrigger("Activate");
    }

    private void Deactivate()
    {
        m_isActive = false;
        m_animator?.ResetTrigger("Activate");
        m_animator?.SetTrigger("Deactivate");
    }
}
