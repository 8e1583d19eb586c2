using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class PlayLegacyAnimationsGameEventAction : GameEventAction
{
    public ClipPlayer?[] m_animations = [];
    public bool activateIfNeeded;

    /// <summary>Only switches the players on.</summary>
    public bool dontPlay;

    public int loopCount;

    /// <summary>The least and the most seconds.</summary>
    public Vector2 randomDelay;

    protected override void Act(GameEventHandler handler)
    {
        foreach (var player in m_animations)
        {
            if (player is not { IsAlive: true })
                continue;
            if (activateIfNeeded)
                player.Object.SetActive(true);
            if (dontPlay)
                continue;
            if (randomDelay.LengthSquared() < 1e-10f)
                Play(player);
            else
                player.Object.Delay(float.Lerp(randomDelay.X, randomDelay.Y, LookRandom.NextFloat()), () => Play(player));
        }
    }

    private void Play(ClipPlayer player)
    {
        if (player.DefaultClip is not { } clip)
            return;
        int index = LookRandom.Next(player.Clips.Count);
        if (player.Clips.Count > 1)
            clip = player.Clips[index].Name;
        player.Play(clip);
        for (int i = 1; i < loopCount; i++)
            player.PlayQueued(clip);
    }
}
