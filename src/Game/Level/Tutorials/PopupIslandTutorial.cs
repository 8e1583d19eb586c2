using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// Somebody explains something, on the island, in a level or beside another popup, and a tap leads on. It never goes away for good,
/// and the back key doesn't hurry it.
/// </summary>
public sealed partial class PopupIslandTutorial : PopupBase
{
    private const float HurriedClosing = 0.1f;

    private static readonly string[] testLines =
    [
        "First line. Long text long text long text long text",
        "Second line. Long text long text long text long text.",
        "Last line. Long text long text long text long text.",
    ];

    private Action? m_onDone;
    private Action? m_onTapped;
    private string m_currentText = "";
    private bool m_tapToContinue;

    /// <summary>Below the goals, a bubble has the bird machine beside it.</summary>
    private bool m_isLower;

    public enum Layout
    {
        Right = 0,
        Left = 1,
        Top = 2,
    }

    public Layout CharacterSide { get; private set; }

    public bool IsCloseOnTap { get; set; }

    public bool IgnoreOnClosed { get; set; }

    public bool IgnoreOnTapped { get; set; }

    private float RoomBesideGoals => World.Screen.WindowSize.X / World.Screen.PixelsPerUnit / 2 - HudStrip.HalfWidthIn(World.Screen.Units) - 2 * BubbleMargin;

    private bool IsRoomBesideGoals => RoomBesideGoals >= NarrowestBubble;

    /// <summary>A sentence beside the board doesn't keep anybody from playing.</summary>
    public override bool HoldsInput => m_overlayType != PopupManager.OverlayType.None;

    /// <summary>An overlay keeps touches from everything else; one that can't be seen leaves the place in the light.</summary>
    public void Open(string text, Action? tapped, Action? closed, bool blockClicks, bool showTapToContinue, bool invisibleOverlay)
    {
        m_overlayType = !blockClicks ? PopupManager.OverlayType.None
            : invisibleOverlay ? PopupManager.OverlayType.Invisible : PopupManager.OverlayType.Gray;
        (m_onTapped, m_onDone, m_currentText, m_tapToContinue) = (tapped, closed, text, showTapToContinue);
        AudioWrapper.Instance.ResumeMusic();
        Open();
    }

    /// <summary>Says something else; while nobody is in sight yet, it is said on arrival.</summary>
    public void SetText(string text, bool showTapToContinue)
    {
        (m_currentText, m_tapToContinue) = (text, showTapToContinue);
        if (!IsOpened)
            return;
        GetBubble(CharacterSide).SetText(text, showTapToContinue);
        if (CharacterSide != Layout.Top)
            GetLayout(CharacterSide).SpeakAnimation();
    }

    public void SetCharacterSide(Layout side)
    {
        CharacterSide = side;
        m_leftCharacter.Object.SetActive(side == Layout.Left);
        m_rightCharacter.Object.SetActive(side == Layout.Right);
        m_topBubble.Object.SetActive(side == Layout.Top);
    }

    /// <summary>The bubble at the top moves above a thing of the scene, or a little below it; in a wide window to its left.</summary>
    public void SetTopBubbleVerticalPosition(SceneObject anchor, bool isLower)
    {
        float height = Camera.Main.WorldToViewport(anchor.Transform.Position).Y;
        if (!IsRoomBesideGoals)
            height += isLower ? m_offsetLowerPosition : m_offsetTopPosition;
        m_isLower = isLower;
        m_topBubble.Anchor(0.5f, height);
        KeepBubbleInSight();
    }

    public void SetCharacterSprite(Sprite? sprite) => m_topBubble.SetCharacterSprite(sprite);

    public void ResetCharacterSprite() => m_topBubble.ResetCharacterSprite();

    public void SetBlockClicks(bool isOn)
    {
        var popups = PopupManager.Instance!;
        if (!isOn)
        {
            popups.HideOverlay(this);
            m_overlayType = PopupManager.OverlayType.None;
        }
        else if (m_overlayType == PopupManager.OverlayType.None)
        {
            m_overlayType = PopupManager.OverlayType.Invisible;
            popups.ShowOverlay(this);
            Object.MakeLast();
        }
    }

    public void CloseImmediately()
    {
        ChangeClosingDuration(HurriedClosing);
        Close();
    }

    /// <summary>Until it has closed.</summary>
    public void AlwaysOnTop()
    {
        m_canvas.Order = 2;
        m_canvas.Enabled = true;
    }

    public void ResetCanvas() => m_canvas.Enabled = false;

    /// <summary>A lesson in a level can be paused like the level itself.</summary>
    public override void OnBackButtonPress()
    {
        if (LevelManager.Instance != null && m_overlayType == PopupManager.OverlayType.None)
            EventManager.SendSimpleEvent(Events.BackButtonPressed);
    }

    public override void DebugOpen()
    {
        int line = 0;
        SetCharacterSide(CharacterSide == Layout.Left ? Layout.Right : Layout.Left);
        Open(testLines[0], ShowNext, null, blockClicks: true, showTapToContinue: true, invisibleOverlay: true);

        void ShowNext()
        {
            if (++line < testLines.Length)
                SetText(testLines[line], showTapToContinue: true);
            else
                Close();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        CanBeDestroyed = false;
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        SetCharacterSide(CharacterSide);
    }

    protected override void OnEnterOpening()
    {
        m_closeDuration = ClosingSeconds;
        base.OnEnterOpening();
        AudioWrapper.Instance.PostEvent("ui_tutorialpopup");
        if (CharacterSide == Layout.Top)
            m_topBubble.SetText(m_currentText, showTapIndicator: false);
        else
            GetLayout(CharacterSide).AppearAnimation();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        SetText(m_currentText, m_tapToContinue);
    }

    protected override void Tick()
    {
        base.Tick();
        KeepBubbleInSight();
        if (!IsOpened || m_onTapped is not { } tapped || !World.Input.IsReleased)
            return;
        if (!IgnoreOnTapped)
            tapped();
        if (IsCloseOnTap)
            Close();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        if (CharacterSide == Layout.Top)
            m_topBubble.Object.SetActive(false);
        else
            GetLayout(CharacterSide).DisappearAnimation();
    }

    protected override void OnExitClosing()
    {
        if (!IgnoreOnClosed)
            m_onDone?.Invoke();
        base.OnExitClosing();
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        ResetCanvas();
    }

    /// <summary>
    /// A wide area is low, and a long text makes the bubble high. One that has no room beside the goals is flat, so that their numbers stay
    /// in sight.
    /// </summary>
    private void KeepBubbleInSight()
    {
        var bubble = m_topBubble.Rect;
        bool isFlat = !IsRoomBesideGoals && HudStrip.IsWide(World.Screen.Units);
        float scale = isFlat ? FlatScale : 1;
        bubble.SetScale(scale);
        float widest = m_isLower ? BubbleWidth : WideBubbleWidth;
        m_topBubble.IsOverGoals = !IsRoomBesideGoals && !m_isLower;
        m_topBubble.Width = isFlat ? FlatWidth : IsRoomBesideGoals ? Math.Min(RoomBesideGoals, widest) : widest;
        float highest = Rect.Size.Y * (1 - bubble.AnchorMin.Y) - scale * bubble.Size.Y / 2 - BubbleMargin;
        float left = IsRoomBesideGoals ? HudStrip.HalfWidthIn(World.Screen.Units) + BubbleMargin + bubble.Size.X / 2 : 0;
        bubble.AnchoredPosition = new Vector2(-left, Math.Min(0, highest));
    }

    private TutorialSpeechBubble GetBubble(Layout side) => side == Layout.Top ? m_topBubble : GetLayout(side).m_speechBubble;

    private TutorialCharacterLayout GetLayout(Layout side) => side == Layout.Left ? m_leftCharacter : m_rightCharacter;
}
