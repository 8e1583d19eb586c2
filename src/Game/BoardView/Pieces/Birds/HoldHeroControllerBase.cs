using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A bird under the finger charges and turns to where it will fly.</summary>
public sealed class HoldHeroControllerBase : PieceController
{
    public string[] m_animHold = [];
    public string[] m_animHoldWater = [];
    public string[] m_animTransitionHoldWater = [];

    private IntVec2 m_holdDir;

    public void OnHold(bool visible, IntVec2 direction, bool launched)
    {
        var view = m_view!;
        int index = direction.ToDir4Index();
        if (Animation is not { } figure || view.TileObject!.Z > 0)
            return;
        if (!visible || index < 0)
        {
            if (!launched && !m_holdDir.IsZero)
            {
                view.OnStartActivities();
                PlayDeactivateAudio();
            }

            view.StopParticlesOnCharging();
            m_holdDir = IntVec2.Zero;
            return;
        }

        if (direction == m_holdDir)
            return;
        view.OnStopActivities();
        figure.SetSetupPose();
        figure.ClearCompletedHandlers();
        TurnTo(figure, index);
        m_holdDir = direction;
        view.SpawnParticlesOnCharging();
        PlayActivateAudio();
    }

    public void OnLaunch() => m_view!.StopParticlesOnCharging();

    public void PlayActivateAudio()
    {
        PostSound("hero_activate");
        PostSound(FindSound("_dash_activate"));
        if (m_view!.TileObject!.TileObjectType == TileObject.Type.Hero2)
            PostSound("thudra_fuseburn");
    }

    public void PlayDeactivateAudio()
    {
        PostSound("hero_deactivate");
        PostSound(FindSound("_dash_deactivate"));
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnHold = OnHold;
        view.OnLaunch += OnLaunch;
    }

    protected override void OnViewMissing() => Log.Error("HoldHeroControllerBase :: tileObjectView is missing");

    private void TurnTo(Figure figure, int index)
    {
        if (!m_view!.IsInWaterOrWaterVortexTile || m_animHoldWater.Length == 0)
        {
            figure.SetAnimation(0, m_animHold[index], true);
            return;
        }

        if (m_animTransitionHoldWater.Length == 0)
        {
            figure.SetAnimation(0, m_animHoldWater[index], true);
            return;
        }

        figure.SetAnimation(0, m_animTransitionHoldWater[index], false);
        figure.Completed += _ =>
        {
            figure.ClearCompletedHandlers();
            figure.SetAnimation(0, m_animHoldWater[index], true);
        };
    }

    private string FindSound(string ending) => m_view!.TileObject!.TileObjectType switch
    {
        TileObject.Type.Hero1 => "pyrra" + ending,
        TileObject.Type.Hero2 => "thudra" + ending,
        TileObject.Type.Hero3 => "vexel" + ending,
        TileObject.Type.Hero4 => "glint" + ending,
        TileObject.Type.HeroHuge1 => "hulvar" + ending,
        _ => "ui_select",
    };
}
