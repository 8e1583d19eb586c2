using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// Base of the buttons by which events wait on the island: a badge, what the last level has brought, and a puff when it has arrived.
/// </summary>
public abstract class EventButton : Component
{
    private const float IconSize = 96;

    protected CountBadge Badge { get; private set; } = null!;

    /// <summary>What lies on the button's face: icon, labels, countdown.</summary>
    protected SceneObject Face { get; private set; } = null!;

    /// <summary>Says "+3" with the event's token above the button.</summary>
    protected UITokenGain Gain { get; private set; } = null!;

    /// <summary>The arrival will show what the level has brought; until then the badge keeps still.</summary>
    protected static bool IsComingHomeFromWin => IslandEntryEvents.HasCameFromWonLevel && GameManager.Instance is { IsGoingHomeAfterBattle: true };

    public abstract void OnPressed();

    /// <param name="icon">Of the button.</param>
    /// <param name="token">Of what flies in; where the event collects nothing, the button's own.</param>
    /// <param name="dress">What else lies on the face.</param>
    /// <param name="mostInBadge">More than this reads "!".</param>
    protected static Template Make<T>(string name, string icon, string? token = null, Action<T>? dress = null, int mostInBadge = 9) where T : EventButton, new() => new(name, made =>
    {
        made.Sized(150, 160);
        var shown = made.Add<T>();
        var button = made.AddButton("Button", "ui/button_round", shown.OnPressed);
        shown.Face = button.Content!.Object;
        shown.Face.AddPicture("Icon", icon).Sized(IconSize, IconSize).At(0, 6).PreserveAspect = true;
        shown.Badge = CountBadge.AddTo(shown.Face, mostInBadge);
        shown.Gain = AddGain(made, token ?? icon);
        dress?.Invoke(shown);
    }, isRect: true);

    /// <summary>Below the icon: how long the event still runs.</summary>
    protected MiniEventTimer AddCountdown(QuestConfig.MiniEventType type) => MiniEventTimer.AddTo(Face, type, 30).At(0, -62).Sized(150, 40).Get<MiniEventTimer>()!;

    /// <summary>What was won flies in, then the button is itself again. Touches wait meanwhile.</summary>
    protected IEnumerator CoShowGain(int count)
    {
        Badge.Hide();
        while (!Object.IsActive)
            yield return null;
        if (count < 1)
            yield break;
        Gain.SetCount(count);
        Gain.Play();
        Sounds.ButtonPress();
        yield return Wait.Seconds(Gain.TotalDuration);
        Puff();
        AudioWrapper.Instance.PostEvent("ui_claimreward");
    }

    protected void Puff() => ParticleEffect.Spawn("event_puff", Object.Transform.Position, Object);

    private static UITokenGain AddGain(SceneObject button, string icon)
    {
        var root = button.AddRow("Gain", 4).Sized(200, 90).Object;
        return button.Add(new UITokenGain
        {
            m_sourceTransform = button.Rect,
            m_tweenRoot = root,
            // The buttons stand at the screen's edge.
            m_appearVector = new Vector3(0.5f, 0.3f, 0),
            m_disappearVector = new Vector3(0.5f, 1.2f, 0),
            m_textDisplay = root.AddLabel("Text", "", 56, Kit.Cream).Sized(110, 80).Outlined(Kit.Brown, 8),
            m_iconDisplay = root.AddPicture("Icon", icon).Sized(76, 76),
        });
    }
}
