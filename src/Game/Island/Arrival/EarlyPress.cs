using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

/// <summary>
/// A button that looks alive while gains still fly home. Whoever presses it then is taken on when these have landed and nothing waits for the
/// player, unless anything else has happened since.
/// </summary>
public sealed class EarlyPress : Component
{
    /// <summary>With touches free for so long, the player could have pressed again.</summary>
    private const float LongestWait = 3;

    private Button m_button = null!;
    private bool m_isAimed;
    private bool m_wasKeptOff;
    private bool m_isNoted;
    private float m_secondsFree;

    private static PopupManager Popups => PopupManager.Instance!;

    protected override void OnCreate() => m_button = Get<Button>()!;

    protected override void OnDisabled() => Forget();

    protected override void Tick()
    {
        if (IsAnythingElseOn)
        {
            Forget();
            return;
        }

        Listen();
        bool isFree = !Popups.IsGlobalInputBlocked;
        m_secondsFree = isFree ? m_secondsFree + World.Time.Delta : 0;
        m_isNoted &= m_secondsFree < LongestWait;
        if (!m_isNoted || !isFree || IslandMenus.Instance!.IsArriving)
            return;
        m_isNoted = false;
        m_button.Click();
    }

    private bool IsAnythingElseOn =>
        Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening || Popups.ChestUnboxer.IsChestUnboxerOpening || World.Input.IsBackReleased
        || IslandMenus.Instance is not { Transitioning: false } || HatchlingFlows.IsSomebodyMovingIn;

    private void Forget() => m_isAimed = m_isNoted = false;

    /// <summary>The last press counts, wherever it went. What reaches the button itself from beginning to end is none of this.</summary>
    private void Listen()
    {
        var (input, pointer) = (World.Input, PointerRouter.Current);
        bool isAbove = (input.IsPressed || input.IsReleased) && m_button.Meets(pointer.Point);
        bool isKeptOff = pointer.Over is TouchBlocker;
        if (input.IsPressed)
        {
            m_isNoted = false;
            m_isAimed = isAbove;
            m_wasKeptOff = isKeptOff;
        }

        bool isTapped = input.IsReleased && m_isAimed && isAbove && (m_wasKeptOff || isKeptOff);
        if (!isTapped && !(pointer.IsEnterPressed && Popups.IsGlobalInputBlocked))
            return;
        m_isAimed = false;
        m_isNoted = true;
        Sounds.ButtonPress();
        m_button.ShowTap();
    }
}
