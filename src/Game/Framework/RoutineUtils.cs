using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Ready-made routines for a component to host.</summary>
public static class RoutineUtils
{
    /// <summary>Calls back every frame of game time, with exactly a first and exactly b last.</summary>
    public static IEnumerator Lerp(float a, float b, float time, Action<float> callback) =>
        Steps(time, t => callback(t >= 1 ? b : a + t * (b - a)));

    public static IEnumerator Lerp(Vector3 a, Vector3 b, float time, Action<Vector3> callback) =>
        Steps(time, t => callback(t >= 1 ? b : a + t * (b - a)));

    public static IEnumerator WaitForTween(Tween tween)
    {
        while (tween.IsRunning)
            yield return null;
    }

    /// <summary>Until the event is sent the next time.</summary>
    public static IEnumerator WaitForSimpleEvent(Events id)
    {
        bool wasSent = false;
        void OnSent() => wasSent = true;
        EventManager.Connect(id, OnSent);
        try
        {
            while (!wasSent)
                yield return null;
        }
        finally
        {
            EventManager.Disconnect(id, OnSent);
        }
    }

    private static IEnumerator Steps(float time, Action<float> step)
    {
        float perSecond = 1 / time;
        for (float t = 0; ; t += World.Current.Time.Delta * perSecond)
        {
            step(Math.Clamp(t, 0, 1));
            if (t >= 1)
                yield break;
            yield return null;
        }
    }
}
