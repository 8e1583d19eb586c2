/*
 * Shows a stunned enemy: the first call hangs stars on it and plays the sounds, and every call
 * restarts the animation. The view asks for the state through the IsStunned slot, which reads
 * m_isStunned live.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>An enemy that sees stars, and does so until it goes.</summary>
public sealed class StunControllerBase : PieceController
{
    public string m_animStunned = "";
    public string m_animHit = "";
    public string m_soundStunned = "";
    public Template? m_stars;
    public SceneObject? m_starsPivot;

    private SceneObject? m_currentStars;
    private bool m_isStunned;

    public void OnStunned()
    {
        if (!m_isStunned)
        {
            m_isStunned = true;
            m_currentStars = m_stars?.Copy(Object);
            // Without a pivot the stars sit at the enemy's own origin.
            if (m_currentStars != null)
                m_currentStars.Transform.LocalPosition = m_starsPivot?.Transform.LocalPosition ?? default;
            PostSound("enemy_stun");
            PostSound(m_soundStunned);
            PostSound(m_view!.m_soundOnTakeDamage);
        }

        var figure = Animation!;
        // With a hit animation set, the stunned loop waits until it has completed.
        if (m_animHit.Length == 0)
            figure.SetAnimation(0, m_animStunned, true);
        else
            figure.SetAnimation(0, m_animHit, false).Completed += _ => figure.SetAnimation(0, m_animStunned, true);
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStunned = OnStunned;
        view.IsStunned = () => m_isStunned;
    }

    protected override void OnViewMissing() => Log.Error("StunControllerBase :: tileObjectView is missing");
}
