/*
 * Shows a copy of a token template when a piece is collected or goes away, and credits the
 * collected value. ShowTokenCollectedAnim takes the value from the current event and adds it once
 * ShowCollected confirms the token was shown; subclasses can override it with other values. Both
 * kinds of showing share m_isPossibleToAnimate, so a piece gets one of them, not both. Show places
 * the copy and leaves its removal to a delay on the HUD.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.BoardView;

/// <summary>The event token on a piece: it pops up when the piece goes, once.</summary>
public class CollectTokenController : Component
{
    /// <summary>In front of everything on the board.</summary>
    protected static readonly Vector3 AboveBoard = new(0, 0, -44);

    private const float ShownFor = 0.6f;

    public Template? m_collectedTokenTemplate;
    public Template? m_disappearingTokenTemplate;
    public SceneObject? m_token;

    /// <summary>
    /// Turns false at the first showing and is not set again, so a second call neither shows nor
    /// counts.
    /// </summary>
    private bool m_isPossibleToAnimate = true;

    public virtual void ShowTokenCollectedAnim()
    {
        int value = MiniEventManager.Instance?.CollectLogic?.CurrentTokenValue ?? 0;
        if (ShowCollected(value, ShownFor))
            GameManager.Instance?.AddTokenAmount(value);
    }

    public void ShowTokenDisappearAnim()
    {
        if (m_disappearingTokenTemplate == null)
        {
            Log.Error($"{GetType().Name} :: disappearing token template is not defined");
            return;
        }

        if (!m_isPossibleToAnimate)
            return;
        m_isPossibleToAnimate = false;
        Show(m_disappearingTokenTemplate, (m_token ?? Object).Transform.Position, ShownFor);
    }

    /// <summary>Answers whether the token was shown, and so counts.</summary>
    protected bool ShowCollected(int value, float seconds)
    {
        if (m_collectedTokenTemplate == null)
        {
            Log.Error($"{GetType().Name} :: collected token template is not defined");
            return false;
        }

        // Outside a running game the flag is left as it is, so the token can still be shown later.
        if (!m_isPossibleToAnimate || LevelManager.Instance is not { IsGameRunning: true })
            return false;
        m_isPossibleToAnimate = false;
        var shown = Show(m_collectedTokenTemplate, Transform.Position + AboveBoard, seconds);
        // A value of 3 reads +3; with 0 the token pops up without a number and the answer is still
        // true.
        if (value > 0)
            shown.GetBelow<CollectToken>(includeHidden: true)?.SetText("+" + value);
        return true;
    }

    /// <summary>The strip above the board outlives the piece, and clears up.</summary>
    internal static SceneObject Show(Template template, Vector3 place, float seconds)
    {
        var shown = template.CopyAt(place);
        shown.Transform.SetScale(1);
        if (GameHUD.Instance is { IsRunning: true } hud)
            hud.Object.Delay(seconds, shown.Remove);
        return shown;
    }
}
