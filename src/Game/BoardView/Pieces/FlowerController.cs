/*
 * Keeps its own count of the hits it has shown, starting from the piece's health, and picks
 * sprite, particles and sounds from it. OnDamage lowers the count, and OnDisappear finishes the
 * flower and removes it; both can end in Burst.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A flower that wilts hit by hit.</summary>
public sealed class FlowerController : PieceController
{
    private const float LatestIdle = 2;

    public string m_soundOnDamage = "";
    public string m_soundOnDestroy = "";
    public Template? m_particlesOnTakeDamage;
    public Template? m_particlesOnDestroy;
    public Animator? m_animator;

    private int m_health;

    public void OnDamage(TileObjectView? damagerView, GridViewEventInfo viewEvent)
    {
        m_health--;
        ShowHealth();
        // Without a particle template, a hit that the flower survives is silent too.
        if (m_health > 0 && m_particlesOnTakeDamage != null)
        {
            Spawn(m_particlesOnTakeDamage)!.SetParent(Object);
            PostSound(m_soundOnDamage);
        }
        else if (m_health == 0)
        {
            Burst();
        }
    }

    public void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        ShowHealth();
        // Whatever takes a flower that no hit finished, such as a won level, lets it burst as well.
        // The hit that does finish one is seen only after this.
        if (m_health > 0)
        {
            // A hit that comes after this counts to -1 and so can't burst the flower twice.
            m_health = 0;
            Burst();
        }

        onAnimationFinished?.Invoke();
        onInGridAnimationFinished?.Invoke();
        Object.Remove();
    }

    protected override void FillSlots(TileObjectView view)
    {
        m_health = view.TileObject!.Health;
        view.OnDamage = OnDamage;
        view.OnDisappear = OnDisappear;
        // A random share of 2 s keeps flowers from starting their idle in step.
        Object.Delay(LookRandom.NextFloat() * LatestIdle, StartIdleAnimation);
    }

    private void Burst()
    {
        if (m_particlesOnDestroy == null)
            return;
        Spawn(m_particlesOnDestroy);
        PostSound(m_soundOnDestroy);
    }

    private void StartIdleAnimation() => m_animator?.SetTrigger("shouldStartIdle");

    private void ShowHealth()
    {
        // The health is the index: with 4 sprites, 3 shows the last and 0 or below the first.
        if (m_view is { SpriteMain: { } sprite, Sprites: { Count: > 0 } looks })
            sprite.Sprite = looks[Math.Clamp(m_health, 0, looks.Count - 1)];
    }
}
