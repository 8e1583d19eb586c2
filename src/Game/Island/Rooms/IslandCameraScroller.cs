using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Quests;

namespace Plumora.Game.Island;

/// <summary>The camera over a long path: the player drags and flicks it sideways, and the path moves it where something happens.</summary>
public sealed class IslandCameraScroller : Component
{
    /// <summary>World units for a drag over the whole width of a screen of the usual shape.</summary>
    private const float UnitsPerScreen = 4.5f;
    private const float UsualAspect = 2 / 3f;
    private const float KeyStep = 0.05f;

    private float m_xAxisLimitMin;
    private float m_xAxisLimitMax;
    private bool m_isUserControllable;
    private Vector3 m_initialPosition;
    private Vector3 m_end;
    private bool m_unlocksAtEnd;
    private Routine? m_move;

    private bool m_mouseDown;
    private Vector2 m_pressPosition;
    private float m_pressTime;
    private Vector3 m_cameraAtPress;

    /// <summary>Seconds; whoever lets go sooner flicks the camera on.</summary>
    public float sweepMaxTime = 0.25f;

    /// <summary>For each pixel a second.</summary>
    public float sweepForceCoefficient = 0.01f;

    /// <summary>Carries a flick on until its drag has used it up.</summary>
    public Body m_rigidBody = null!;

    /// <summary>The player doesn't want to watch a scripted move to its end.</summary>
    public event Action? OnAnimationSkipped;

    public bool IsMoving { get; private set; }

    public bool IsUserControllable => m_isUserControllable;

    public int TargetRunningLevelNumber { get; set; }

    public Vector3 InitialPosition
    {
        get => m_initialPosition;
        set
        {
            m_initialPosition = value;
            Transform.Position = value;
        }
    }

    private Vector2 Pointer => World.Input.PointerPosition;

    /// <summary>Only a path of levels is longer than the screen.</summary>
    public void Init(float maxX)
    {
        m_isUserControllable = GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Event, CurrentQuest.questType: QuestType.Levels };
        if (m_isUserControllable)
            SetCameraBordersX(0, maxX);
    }

    public void SetCameraBordersX(float min, float max) => (m_xAxisLimitMin, m_xAxisLimitMax) = (min, max);

    public void SetIsUserControllable(bool isUserControllable) => m_isUserControllable = isUserControllable;

    public void MoveToPosition(Vector3 target, float seconds, bool unlockWhenDone)
    {
        StopMove();
        m_move = StartRoutine(CoMoveToPosition(target, seconds, unlockWhenDone));
    }

    public void MoveToTarget(Vector3 target, float seconds) => MoveToPosition(target, seconds, unlockWhenDone: true);

    public void MoveToPositionXY(float startX, float startY, float targetX, float targetY, float seconds)
    {
        Transform.Position = new Vector3(startX, startY, m_initialPosition.Z);
        MoveToPosition(new Vector3(targetX, targetY, 0), seconds, unlockWhenDone: true);
    }

    /// <summary>Somebody else moves the camera, until <see cref="EndMove"/>; this is where that will have brought it.</summary>
    public void BeginMove(Vector3 end)
    {
        StopMove();
        Begin(end, unlockWhenDone: false);
    }

    public void EndMove() => IsMoving = false;

    public void JumpToTarget(Vector3 target)
    {
        StopMove();
        Transform.Position = target;
    }

    /// <summary>The camera is where the move would have brought it.</summary>
    public void SkipCameraMove()
    {
        if (!IsMoving)
            return;
        StopMove();
        OnAnimationSkipped?.Invoke();
        Transform.Position = m_end;
        m_isUserControllable |= m_unlocksAtEnd;
    }

    protected override void Tick()
    {
        if (PopupManager.Instance is { IsAnyPopupOpen: true })
        {
            LetGo();
            m_rigidBody.Stop();
            return;
        }

        if (m_isUserControllable)
            Scroll();
        else if (World.Input.IsPressed && World.Scenes.FindComponent<LevelsQuestSceneController>() is not { IsVictory: true })
            SkipCameraMove();
        KeepInside();
    }

    protected override void OnDisabled() => m_mouseDown = false;

    private void Scroll()
    {
        var input = World.Input;
        if (input.IsPressed && !UIUtils.IsPointerOverUI)
        {
            m_rigidBody.Stop();
            m_mouseDown = true;
            m_pressTime = World.Time.Time;
            m_pressPosition = Pointer;
            m_cameraAtPress = Transform.Position;
        }

        if (m_mouseDown)
        {
            var screen = World.Screen;
            float way = (m_pressPosition.X - Pointer.X) / screen.Width * UnitsPerScreen * (screen.Width / screen.Height / UsualAspect);
            Transform.Position = m_cameraAtPress with { X = m_cameraAtPress.X + way };
        }

        if (input.IsReleased)
            LetGo();
        float keys = (input.IsKeyHeld("Right") ? KeyStep : 0) - (input.IsKeyHeld("Left") ? KeyStep : 0);
        if (keys != 0)
            Transform.Position += new Vector3(keys, 0, 0);
    }

    /// <summary>A short drag goes on by itself.</summary>
    private void LetGo()
    {
        if (!m_mouseDown)
            return;
        m_mouseDown = false;
        float seconds = World.Time.Time - m_pressTime;
        if (seconds <= 0 || seconds >= sweepMaxTime)
            return;
        m_rigidBody.Stop();
        m_rigidBody.Push(new Vector3((m_pressPosition.X - Pointer.X) * sweepForceCoefficient / seconds, 0, 0));
    }

    private void KeepInside()
    {
        var place = Transform.Position;
        float x = Math.Clamp(place.X, m_xAxisLimitMin, Math.Max(m_xAxisLimitMin, m_xAxisLimitMax));
        if (x == place.X)
            return;
        m_rigidBody.Stop();
        Transform.Position = place with { X = x };
    }

    private IEnumerator CoMoveToPosition(Vector3 target, float seconds, bool unlockWhenDone)
    {
        Begin(target, unlockWhenDone);
        Object.Move(target, seconds).SetEase(Ease.InOutSine);
        yield return Wait.Seconds(seconds);
        m_isUserControllable |= unlockWhenDone;
        IsMoving = false;
    }

    private void Begin(Vector3 end, bool unlockWhenDone)
    {
        m_isUserControllable = m_mouseDown = false;
        m_rigidBody.Stop();
        (m_end, m_unlocksAtEnd) = (end, unlockWhenDone);
        IsMoving = true;
    }

    private void StopMove()
    {
        m_move?.Stop();
        Object.StopTweens();
        IsMoving = false;
    }
}
