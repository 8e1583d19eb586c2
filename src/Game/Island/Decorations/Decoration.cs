using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>A thing that stands in a room: the player moves and taps it, hatchlings use it.</summary>
public sealed partial class Decoration : Component
{
    public const string Nobody = "None";

    private bool m_isKinematicByDefault = true;

    /// <summary>Decides when it is there.</summary>
    public enum DecorationType
    {
        /// <summary>Comes with its hatchling.</summary>
        Hatchling = 0,

        /// <summary>Lies about until its hatchling is here.</summary>
        HatchlingCleans = 1,

        /// <summary>Was won.</summary>
        Giftable = 2,

        /// <summary>Is always there; winning it makes it whole.</summary>
        Statefull = 3,
    }

    public string m_hatchlingId = Nobody;

    /// <summary>The gift that brings it.</summary>
    public string m_giftItemId = "";

    /// <summary>Whoever uses it is held by it.</summary>
    public bool m_isRequiresAttach;

    /// <summary>The least and the most degrees around the vertical axis from which it can be approached.</summary>
    public Vector2 m_interactionAngleRange = new(0, 360);

    /// <summary>Where hatchlings stand to use it; the first one is where they do.</summary>
    public List<SceneObject> m_activityPoints = [];

    public bool m_canBeUsed;
    public bool m_canBeUsedOnTop;
    public Vector3 m_draggingOffset;
    public bool m_canPlayMusic;

    /// <summary>No other hatchling may stand this near while it is used; 0 asks for nothing.</summary>
    public float m_safeRadius;

    public bool m_canProcessClicks;
    public bool m_allowDragging = true;
    public bool m_isMoving;
    public Animator? animator;
    public DecorationType m_decorationType;
    public string m_soundDecoUsing = "";

    public string HatchlingId => m_hatchlingId;
    public string GiftItemId => m_giftItemId;
    public bool IsRequiresAttach => m_isRequiresAttach;
    public Vector2 InteractionAngleRange => m_interactionAngleRange;
    public IReadOnlyList<SceneObject> ActivityPoints => m_activityPoints;
    public bool CanBeUsed => m_canBeUsed;
    public bool CanBeUsedOnTop => m_canBeUsedOnTop;
    public Vector3 DefaultDraggingOffset => m_draggingOffset;
    public bool CanPlayMusic => m_canPlayMusic;
    public float SafeRadius => m_safeRadius;
    public bool CanProcessClicks => m_canProcessClicks;
    public bool IsMoving => m_isMoving;
    public DecorationType TypeOfDecoration => m_decorationType;

    public bool AllowDragging
    {
        get => m_allowDragging;
        set => m_allowDragging = value;
    }

    /// <summary>How fast it follows the finger: 1 at once, 0 not at all.</summary>
    public float DraggingFactor { get; set; } = 1;

    /// <summary>How far from the point under the finger it hangs while it is dragged.</summary>
    public Vector3 DraggingOffset { get; set; }

    public Collider? Collider { get; private set; }
    public Body? RigidBody { get; private set; }

    /// <summary>Middle of the box in which it can be touched, beside its own place.</summary>
    public Vector3 ColliderCenter => Collider?.Center ?? Vector3.Zero;

    /// <summary>It belongs to somebody.</summary>
    public bool HasHatchling => m_hatchlingId.Length > 0 && m_hatchlingId != Nobody;

    public void OnStartMoving()
    {
        m_isMoving = true;
        SetObstacle(false);
        if (RigidBody == null)
            return;
        Transform.Rotation = Quaternion.Identity;
        RigidBody.IsKinematic = true;
    }

    public void OnFinishMoving()
    {
        m_isMoving = false;
        SetObstacle(true);
        RigidBody?.IsKinematic = m_isKinematicByDefault;
    }

    /// <summary>True while it does what it does because the player tapped it, and not some hatchling.</summary>
    public bool IsTappedByPlayer { get; private set; }

    public void OnClick()
    {
        EventManager.SendEvent(new DecorationClickedEvent(this));
        IsTappedByPlayer = true;
        ProcessClick();
        IsTappedByPlayer = false;
    }

    /// <summary>What it does when it is touched.</summary>
    public void ProcessClick() => EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, Object, Object));

    public void OnUse(SceneObject user) => EventManager.SendEvent(new GameEvent(GameEventTypes.DecoUsed, Object, user));

    public void OnUseAbort(SceneObject user) => EventManager.SendEvent(new GameEvent(GameEventTypes.DecoUseAbort, Object, user));

    /// <summary>It arrives with a show of its own.</summary>
    public void ClaimedFirstTime() => animator?.SetTrigger("shouldSpawn");

    public void MoveToEndStateThoughTransition()
    {
        if (animator == null)
            return;
        animator.SetTrigger("DoTransition");
        AudioWrapper.Instance.PostEvent("ui_decoration_restored");
        AudioWrapper.Instance.PostEvent("ui_decoration_restored_delay");
    }

    public void MoveDirectlyToEndState() => animator?.SetTrigger("DoTransitionToEndState");

    public void MoveToUseState() => animator?.SetTrigger("DoUse");

    public void PlayUseSounds() => AudioWrapper.Instance.PostEvent(m_soundDecoUsing, Object);

    protected override void OnCreate()
    {
        DraggingOffset = m_draggingOffset;
        if (Get<Body>() is { } own)
        {
            m_isKinematicByDefault = own.IsKinematic;
            RigidBody = own;
        }
        else
        {
            RigidBody = Object.Add(new Body { Frozen = BodyAxes.All, IsKinematic = m_isKinematicByDefault });
        }

        Collider = Get<Collider>();
        m_canProcessClicks = Get<ClickFilter>() != null || Object.Components.OfType<GameEventHandler>()
            .Any(static handler => handler.m_runOnGameEvent.m_expectedType == GameEventTypes.DecoClicked);
    }

    private void SetObstacle(bool isOn) => Get<WalkObstacle>()?.Enabled = isOn;
}
