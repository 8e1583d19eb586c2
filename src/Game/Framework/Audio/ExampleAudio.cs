using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Shows what a sound script can do.</summary>
public sealed class ExampleAudio : AudioScript
{
    protected override void MapActions()
    {
        Map<AudioEventArgs>("EventTwo", PlayLater);
        Map<MyCustomEventArgs>("EventThree", PlayAtPosition);
        Map<AudioEventArgs>("EventFour", ChangeVolume);
    }

    private void PlayLater(AudioEventArgs args)
    {
        Log.Info("Method with default arguments was run. Event name was " + args.MappedEventName + ".");
        StartRoutine(PlayAfter(args, 2));
    }

    private static IEnumerator PlayAfter(AudioEventArgs args, float seconds)
    {
        yield return Wait.Seconds(seconds);
        EventManager?.Play(args.MappedEventName, args.Source);
    }

    private static void PlayAtPosition(MyCustomEventArgs args)
    {
        Log.Info($"{args.Source} {args.PositionX}");
        EventManager?.Play(args.MappedEventName, args.Source);
        EventManager?.SetParameter(args.MappedEventName, "Pan", args.PositionX, args.Source);
    }

    private void ChangeVolume(AudioEventArgs args)
    {
        int decibels = LookRandom.Range(-20, 10);
        Mixer.SetParameter("MasterVolume", decibels, 2);
        Log.Info(StringUtils.Format("Transitioning master volume to {0}.", decibels));
    }
}
