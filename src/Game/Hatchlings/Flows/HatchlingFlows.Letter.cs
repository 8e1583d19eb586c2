using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>A room is complete, and a letter invites into the next one.</summary>
public sealed partial class HatchlingFlows
{
    /// <summary>For a room that has been complete for a while.</summary>
    public IEnumerator InviteArea()
    {
        Menus.EnterCutsceneMode();
        Popups.SetStatusBarOnScreen(true);
        try
        {
            yield return CoInvitationFlow(null, App.GameManager.Instance!.CalculateLastUnlockedRoomIndexFromInventory());
        }
        finally
        {
            IslandMenus.Instance?.ExitCutsceneMode();
            ResumeCounters();
        }
    }

    private IEnumerator CoInvitationFlow(HatchlingBT? hatchling, int roomIndex)
    {
        if (!HasSomebodyToInvite(roomIndex))
            yield break;
        if (!IsIslandStatic && (hatchling ?? Agents.LastOrDefault()) is { } messenger)
            yield return BringLetter(messenger, hatchling);
        if (Popups.GetPopup<PopupInvitationLetter>() is { } letter)
        {
            letter.Open(roomIndex);
            yield return letter.UntilClosed();
        }

        using var touches = new InputHold();
        if (Popups.GetPopup<PopupWorldView>() is { } world)
        {
            world.ScrollUnlock = true;
            world.Open();
            yield return world.UntilClosed();
        }

        yield return Wait.Seconds(0.5f);
        Menus.GoToSelectedRoom(roomIndex, IslandMenus.TransitionStyle.Circle);
    }

    /// <summary>After the last ordinary room there is no next one, and nothing would end the view of the world.</summary>
    private static bool HasSomebodyToInvite(int roomIndex) =>
        GameConfig.GetRoomConfig(roomIndex) is { } room && !RoomData.IsSeasonalRoomId(room.roomId) && !GameConfig.IsAllHatchlingsUnlocked(room);

    private IEnumerator BringLetter(HatchlingBT messenger, HatchlingBT? newcomer)
    {
        using var touches = new InputHold();
        var room = SimManager.Instance!;
        foreach (var agent in Agents)
        {
            agent.IsExternalAnimation = agent.IsExternalSpeechEnabled = true;
            if (agent != newcomer)
                agent.Transform.Position = room.GetShopOpenPosition(agent);
            agent.SkelAnim.SetAnimation(0, agent.AnimIdle, false);
        }

        messenger.SkelAnim.SetAnimation(0, messenger.AnimJump, false);
        yield return Wait.Seconds(0.1f);
        yield return JumpToTargetHorizontal(messenger.Transform, room.GetShopOpenPosition(messenger), 0.35f, 1);
        yield return Wait.Seconds(0.5f);
        messenger.SayText(Localizer.Localize("TID_I_BROUGHT_A_GIFT"), null, 2);
        yield return Wait.Seconds(2);
    }

    /// <summary>An arc over the floor, on which it also ends.</summary>
    private IEnumerator JumpToTargetHorizontal(Transform jumping, Vector3 destination, float time, float jumpHeight)
    {
        var start = jumping.Position;
        yield return World.Tweens.Value(Object, 0, 1, time, at =>
        {
            var place = Vector3.Lerp(start, destination, Math.Clamp(at, 0, 1));
            jumping.Position = place with { Y = jumpHeight * (1 - 4 * (at - 0.5f) * (at - 0.5f)) };
        });
    }
}
