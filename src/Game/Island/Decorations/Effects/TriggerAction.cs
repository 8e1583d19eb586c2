/*
 * Plays the default clips of the listed players when something tagged as a hatchling begins a
 * trigger contact.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Wakes whatever a hatchling walks through.</summary>
public sealed class TriggerAction : Component, IContactListener
{
    public List<ClipPlayer?> m_animationsToPlay = [];

    public void OnContactBegin(in Contact contact)
    {
        if (!contact.IsTrigger || contact.Object.Tag != RoomTags.Hatchling)
            return;
        foreach (var player in m_animationsToPlay)
        {
            // A clip that is still running isn't started over, and players may have died since
            // OnCreate cleared the list.
            if (player is { IsAlive: true, IsPlaying: false, DefaultClip: { } clip })
                player.Play(clip);
        }
    }

    protected override void OnCreate() => m_animationsToPlay.RemoveAll(static player => player is not { IsAlive: true });
}
