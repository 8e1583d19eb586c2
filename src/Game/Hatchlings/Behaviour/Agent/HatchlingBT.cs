using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling that lives in a room. What it does next is up to its tree; whoever borrows it has its tree rest.</summary>
public sealed partial class HatchlingBT : Component
{
    public string m_hatchlingId = "";

    /// <summary>The figure, on an object of its own below this one.</summary>
    public Figure m_skelAnim = null!;

    /// <summary>Holds the figure and, until they are said, its lines.</summary>
    public SceneObject m_skelOffset = null!;

    /// <summary>Above its head, where what it says is seen.</summary>
    public SceneObject m_speechOffset = null!;

    /// <summary>A copy that is only shown: the room doesn't know it.</summary>
    public bool m_isDummy;

    /// <summary>Above 0 it is angry now and then.</summary>
    public float m_moodAngry;

    public HatchlingConfig? m_configTemplate;

    /// <summary>How high it is on its way through a jump.</summary>
    public Curve m_jumpCurve = new((0, 0), (0.25f, 0.75f), (0.5f, 1), (0.75f, 0.75f), (1, 0));

    private HatchlingConfig? m_config;
    private Walker m_navAgent = null!;
    private Body m_rigidBody = null!;
    private SphereCollider m_collider = null!;
    private PlayBallSubTree m_playBallSubtree = null!;
    private BehaviourTree? m_tree;
    private bool m_isStarted;
    private bool m_isLeavingRoom;
    private bool m_isRebuildDue;
    private bool m_hasLeft;
    private bool m_isExternalAnimation;
    private float m_startTime;
    private float m_onDecoTime;

    public string HatchlingId => m_hatchlingId;
    public Figure SkelAnim => m_skelAnim;
    public SceneObject SpeechOffset => m_speechOffset;
    public bool IsDummy => m_isDummy;

    /// <summary>Its own copy: scenes can add habits.</summary>
    public HatchlingConfig? Config => m_config;

    public BehaviourTree? Tree => m_tree;

    /// <summary>
    /// Something else moves it: its tree rests, and begins anew afterwards. A decoration's show that ends meanwhile doesn't free it.
    /// </summary>
    public bool IsExternalAnimation
    {
        get => m_isExternalAnimation || IsInShow;
        set
        {
            if (value)
            {
                m_navAgent.MovesObject = false;
                m_tree?.Root.Abort();
            }

            if (!m_navAgent.Warp(Transform.Position))
                Log.Warning("Failed to Warp Agent!");
            m_isExternalAnimation = value;
        }
    }

    public bool IsExternalSpeechEnabled { get; set; } = true;

    /// <summary>In a jump.</summary>
    public bool IsAnimated { get; set; }

    public bool IsOnDecoration { get; private set; }

    public bool DisableFalling { get; set; }

    /// <summary>It stands on the floor, and nothing keeps it from going somewhere at once.</summary>
    public bool IsAtHand => IsAlive && Object.IsActive && !IsExternalAnimation && !IsAnimated && !IsOnDecoration;

    /// <summary>How brisk it is at an ordinary walk.</summary>
    public float Acceleration { get; private set; }

    public float ArrivalDistance { get; private set; }

    /// <summary>A show, which it is part of, goes on. Its tree rests and continues where it was.</summary>
    internal bool IsInShow { get; set; }

    public bool GetBlackboardFlag(string key) => m_tree != null && m_tree.Blackboard.Get<bool>(key);

    /// <summary>Makes it this hatchling, in this outfit or none.</summary>
    public void SetConfig(HatchlingConfig configTemplate, string hatchlingId, string? outfitId)
    {
        m_hatchlingId = hatchlingId;
        if (m_config == null || m_configTemplate != configTemplate)
        {
            m_configTemplate = configTemplate;
            m_config = configTemplate.Copy();
            m_moodAngry = m_config.m_temper == "grumpy" ? 1 : 0;
            TakeOwnActivities();
        }

        Dress(outfitId);
        if (m_isStarted)
            RebuildBT();
    }

    public void SetOutfit(string? outfitId)
    {
        Dress(outfitId);
        m_skelAnim.SetSetupPose();
    }

    public void SetInitialPosition() =>
        Transform.Position = HatchlingUtils.GetInitialPosition(SimManager.RoomCenter, m_navAgent.Radius, this);

    /// <summary>It is about to go: whatever it holds becomes free.</summary>
    internal void LeaveRoom()
    {
        if (m_hasLeft)
            return;
        m_hasLeft = true;
        m_tree?.Root.Abort();
        SimManager.Instance?.RemoveAgent(this);
    }

    protected override void OnCreate()
    {
        m_navAgent = Get<Walker>()!;
        m_navAgent.MovesObject = false;
        Acceleration = m_navAgent.Acceleration;
        ArrivalDistance = m_navAgent.ArrivalDistance;
        m_rigidBody = Get<Body>()!;
        m_collider = Get<SphereCollider>()!;
        m_playBallSubtree = Get<PlayBallSubTree>()!;
        if (!m_isDummy)
            SimManager.Instance?.AddAgent(this);
        EventManager.ConnectFor(this, Events.LeavingRoom, () => m_isLeavingRoom = true);
        // The room may be gone before the end of this frame.
        EventManager.ConnectFor(this, Events.GameManagerSceneBeforeLoading, () =>
        {
            LeaveRoom();
            Object.Remove();
        });
    }

    protected override void OnFirstRun()
    {
        if (m_config == null && m_configTemplate != null)
            SetConfig(m_configTemplate, m_hatchlingId, null);
        StartWalkingTime();
        m_lastCreatedDeco = SimManager.Instance?.GetRandomDecoration();
        m_startTime = World.Time.Time;
        RebuildBT();
        m_isStarted = true;
    }

    protected override void Tick()
    {
        float delta = World.Time.Delta;
        if (m_isDancing)
            DancingTime += delta;
        m_decorationBelow = CheckOnDecoration(0.1f);
        IsOnDecoration = m_decorationBelow != null;
        m_onDecoTime = IsOnDecoration ? m_onDecoTime + delta : 0;
        bool wasCoasting = m_isCoasting;
        if (!IsExternalAnimation && !m_hasLeft)
            m_tree!.Tick();
        EndWalk(wasCoasting);
        ClickedDeco = null;
    }

    protected override void OnDestroyed() => LeaveRoom();

    private void Dress(string? outfitId)
    {
        if (string.IsNullOrEmpty(outfitId) || outfitId == HatchlingThumbnailCache.NoOutfit)
            m_customSkin.ApplyConfigSkin(m_config!);
        else if (IslandData.Instance?.GetOutfitInfo(outfitId) is { } outfit)
            m_customSkin.ApplyOutfitSkin(outfit.skins);
        else
            Log.Error("Can't find outfit with id=" + outfitId);
    }
}
