using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// The big bird stamps on the cell where the player let it go. It leaves the bird behind that it brought, unless it is to stay
/// itself.
/// </summary>
public sealed class AppearHulvarController : AppearControllerBase
{
    /// <summary>In front of everything on the board.</summary>
    private const float NearDepth = -10;

    private const float LandingShare = 0.6f;

    /// <summary>It rests on its feet for a moment, and then leaps off the screen.</summary>
    private const float RestSeconds = 0.22f;

    private const float LeapSeconds = 0.45f;
    private const float LeapHeight = 16;

    public Template? m_bringerTemplate;
    public Template? m_onLeftParticlesTemplate;
    public string m_animLeave = "";
    public string m_landedAudioEvent = "";
    public Template? m_onLandedParticlesTemplate;
    public float m_appearDuration;
    public Vector3 m_targetPos;

    /// <summary>The cell it lands on; noted before its view first runs.</summary>
    public static IntVec2 DropInCoordinates
    {
        get => World.Current.Slot<Landing>().Cell;
        set => World.Current.Slot<Landing>().Cell = value;
    }

    private Vector3 PlaceOnBoard =>
        TileObjectView.GetTileObjectViewPosition(DropInCoordinates.x, DropInCoordinates.y, 0, m_view!.TileObject!.MovementZ, m_view);

    public override void OnAppear()
    {
        if (m_view!.TileObject!.Creator == TileObject.Creators.Booster)
            DropIn();
        else
            base.OnAppear();
    }

    public void DropIn()
    {
        var view = m_view!;
        view.DisableWave();
        if (GameHUD.Instance?.m_powerUpButton is { } button)
            view.Transform.Position = button.m_lastCursorPosition;
        view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = NearDepth };
        PostSounds(m_dropInAudioEvents);
        Animation?.PlayAnimation(m_animDropIn, false, null, OnHighestPointReached, true);
        var bringer = m_bringerTemplate?.Copy<Figure>(view.Object);
        bringer?.SetAnimation(0, m_animDropIn, false);
        Animation?.IsVisible = bringer == null;
        m_appearDuration = Animation?.LengthOf(m_animDropIn) ?? 0;
        m_targetPos = PlaceOnBoard with { Z = NearDepth };
        view.Object.Delay(LandingShare * m_appearDuration, () =>
        {
            Land();
            if (bringer != null)
                view.Object.Delay(RestSeconds, () => Leave(bringer));
        });
        view.Object.Delay(m_appearDuration, () =>
        {
            view.RefreshWave();
            view.OnStartActivities();
        });
    }

    public void OnHighestPointReached(TrackEntry entry, FigureEvent raised)
    {
        if (!raised.Name.Equals("highest_point", StringComparison.OrdinalIgnoreCase))
            return;
        m_view!.Object.MoveLocal(m_targetPos, m_appearDuration / 6)
            .OnComplete(() => m_view.Transform.LocalPosition = PlaceOnBoard);
        Animation!.ClearEventHandlers();
    }

    private void Leave(Figure bringer)
    {
        Animation?.IsVisible = true;
        PlayThenIdle(m_animAppear);
        Spawn(m_onLeftParticlesTemplate);
        bringer.SetAnimation(0, m_animLeave, true);
        bringer.Object.MoveLocalY(LeapHeight, LeapSeconds).SetEase(Ease.InQuad).OnComplete(bringer.Object.Remove);
    }

    private void Land()
    {
        PostSound(m_landedAudioEvent);
        Spawn(m_onLandedParticlesTemplate, m_view!.Object);
        EventManager.SendSimpleEvent(Events.HulvarLanded);
        if (Stage is { IsCascadingEventExist: false } stage)
            stage.Shockwave(DropInCoordinates, 10, 1);
        m_view.OnAppearCompleted();
    }

    private sealed class Landing
    {
        public IntVec2 Cell;
    }
}
