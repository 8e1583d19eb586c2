using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Services;

namespace Plumora.Game.Framework;

/// <summary>A world with a popup manager, stepped frame by frame, and a finger.</summary>
internal sealed class PopupStage : IDisposable
{
    public readonly World World = new() { OnFault = (_, fault) => throw fault };
    public readonly List<string> Sent = [];
    public readonly List<string> Errors = [];

    /// <summary>Names of the sounds that were started.</summary>
    public readonly List<string> Heard = [];

    public PopupStage(params PopupTemplate[] more)
    {
        SoundSystem.Create(new Ear(Heard));
        Log.Sink = (severity, line) =>
        {
            if (severity == LogSeverity.Error)
                Errors.Add(line);
        };
        Manager = PopupManager.TemplateWith(
        [
            PopupGenericError.Template, PopupWait.Template, PopupAcceptDialog.Template, PopupWhatsNew.Template, .. more,
        ]).Make().Get<PopupManager>()!;
        Events[] heard =
        [
            Events.OpenPopup, Events.ClosePopup, Events.OverlayPopupOpened, Events.OverlayPopupClosed, Events.BackButtonPressed,
            Events.InGameTransitionFillsScreen, Events.InGameTransitionFinished,
        ];
        foreach (var id in heard)
            EventManager.Connect(id, () => Sent.Add(id.ToString()));
        World.Step();
    }

    public PopupManager Manager { get; }

    public T Get<T>() where T : PopupBase => Manager.GetPopup<T>()!;

    /// <summary>The longest slide and the frame after it.</summary>
    public void Settle() => World.StepSeconds(0.55);

    public void PressBack()
    {
        World.Input.SetKey("Escape", true);
        World.Step();
        World.Input.SetKey("Escape", false);
        World.Step();
    }

    public void Tap(UIRect widget) => Tap(widget.ToWorld(new Vector3((widget.Min + widget.Max) / 2, 0)));

    public void Tap(Vector3 place)
    {
        var pixels = Camera.Main.WorldToScreen(place);
        World.Input.SetPointer(new Vector2(pixels.X, pixels.Y), true);
        World.Step();
        World.Input.SetPointer(new Vector2(pixels.X, pixels.Y), false);
        World.Step();
    }

    public void Dispose()
    {
        World.Dispose();
        Log.Sink = null;
    }

    private sealed class Ear(List<string> heard) : ISoundOutput
    {
        public void Prepare(AudioClip clip, bool isUrgent)
        {
            if (isUrgent)
                heard.Add(clip.Name);
        }

        public ISoundVoice? Start(AudioClip clip, bool isLoop, float gain, float semitones, float pan) => null;

        public void Dispose() { }
    }
}

internal sealed class SidePopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<SidePopup>(popup => popup.Sized(400, 300).Blocking());
}

internal sealed class OtherPopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<OtherPopup>(popup => popup.Sized(400, 300).Blocking());
}

internal sealed class InvisibleBackPopup : PopupBase
{
    public static readonly PopupTemplate Template = PopupTemplate.Of<InvisibleBackPopup>(popup =>
    {
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDirection = PopupManager.Direction.Up;
        popup.m_closeDirection = PopupManager.Direction.Down;
        popup.m_showStatusBar = true;
    });
}
