/*
 * Answers a hit on an armoured enemy through the view's slot: it puts on the skin for the armour
 * left, plays sound, particles and hit animation, and goes back to idle when the animation
 * completes.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>An enemy whose armour comes off hit by hit.</summary>
public sealed class ArmorPigController : PieceController
{
    public string m_animHit = "";
    public string m_animHide = "";
    public string m_animHideIdle = "";

    /// <summary>One for each point of armour, from none.</summary>
    public List<string> m_skins = [];
    public string m_audioEventArmorHit = "barrelpig_armorhit";
    public Label? m_textArmor;

    public void OnEnemyDamaged(int armor)
    {
        var figure = Animation!;
        // With three skins an armour of 5 takes index 2 and -1 takes 0; the list needs at least
        // one, as Clamp throws when the upper bound falls below 0.
        figure.SetSkin(m_skins[Math.Clamp(armor, 0, m_skins.Count - 1)]);
        PostSound(m_audioEventArmorHit);
        m_view!.SpawnParticlesOnTakeDamage();
        figure.SetSetupPose();
        figure.SetAnimation(0, m_animHit, false);
        figure.Completed += _ =>
        {
            // Cleared before idling, so that a later animation's completion does not land here.
            figure.ClearCompletedHandlers();
            m_view.OnStartIdle();
        };
    }

    protected override void FillSlots(TileObjectView view)
    {
        m_textArmor?.Object.SetActive(false);
        view.OnEnemyDamaged = OnEnemyDamaged;
    }

    protected override void OnViewMissing() => Log.Error("ArmorPigController :: tileObjectView is missing");
}
