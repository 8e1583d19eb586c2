using Plumora.Game.App;

namespace Plumora.Game.Hatchlings;

/// <summary>What its figure can do. All hatchlings share one rig.</summary>
public sealed partial class HatchlingBT
{
    /// <summary>To the side or towards the viewer, and away. The event "Ground" tells that a foot comes down.</summary>
    public string[] m_animWalk = ["WALK", "WALK_BACK"];

    public string m_animIdle = "LOOP_IDLE";

    /// <summary>What everybody does; those of its temper and of the room come on top.</summary>
    public string[] m_animIdleActivity = ["IDLE_ACTIVITY1", "IDLE_ACTIVITY2", "IDLE_ACTIVITY3"];

    public RoomAnimations[] m_roomAnimIdleActivity =
    [
        new("ch1", ["DIGGING"]), new("ch4", ["SHAKE_WATER_OUT"]), new("ch6", ["LOOP_SING_5_ENTHUSIASTIC"]), new("ch8", ["LOOP_SING_1_ROMANTIC"]),
        new("ch9", ["MOON_DANCE"]), new("ch11", ["SETLLE_LOOSING_BALANCE"]), new("ch12", ["LOOP_SING_4_SHY"]), new("sn4", ["MOON_DANCE"]),
    ];

    public string[] m_animIdleActivityAngry = ["IDLE_ANGRY", "EVIL_LAUGHTER"];
    public string m_animJump = "LEAP";

    /// <summary>On the spot.</summary>
    public string m_animHop = "JUMP";

    public string m_animSay = "TALK";
    public string m_animLove = "IDLE_LOVE";
    public string m_animLaugh = "LAUGH";
    public string m_animAngry = "IDLE_ANGRY";
    public string m_animSad = "SAD_IDLE";
    public string m_animSadLoop = "SAD_IDLE";
    public string m_animStartDance = "DANCE_START";
    public string m_animDance = "LOOP_DANCE";
    public string m_animDanceAfter = "DANCE_END";
    public string m_animGotHit = "GOT_HIT";
    public string m_animDizzy = "LOOP_DIZZY";
    public string m_animStandUp = "STAND_UP";
    public string m_animBeforeSleep = "FALL_ASLEEP";
    public string m_animSleep = "SLEEP_IDLE";
    public string m_animWakeUp = "WAKE_UP";
    public string m_animAfterSleep = "STAND_UP";

    /// <summary>Straight down on the screen, down and aside, aside, up and aside, straight up.</summary>
    public string[] m_animLookAt = ["LOOK_DOWN", "LOOK_DOWN_SIDE", "LOOK_SIDE", "LOOK_UP_SIDE", "LOOK_UP"];

    private static readonly Dictionary<string, string[]> s_temperActivities = new()
    {
        ["bold"] = ["LOOP_SING_5_ENTHUSIASTIC", "SETLLE_LOOSING_BALANCE"],
        ["dreamy"] = ["LOOP_SING_1_ROMANTIC", "LOOP_IDLE_TIRED"],
        ["grumpy"] = ["LOOP_IDLE_TIRED", "IDLE_ANGRY"],
        ["curious"] = ["LOOP_SING_2_PLAYFUL", "JUMP_HIGHER"],
    };

    private string[] m_animCommonActivity = [];

    public string[] AnimWalk => m_animWalk;
    public string[] AnimLookAt => m_animLookAt;
    public string[] AnimIdleActivity => m_animIdleActivity;
    public string AnimSad => m_animSad;
    public string AnimSadLoop => m_animSadLoop;
    public string AnimSay => m_animSay;
    public string AnimLove => m_animLove;
    public string AnimLaugh => m_animLaugh;
    public string AnimJump => m_animJump;
    public string AnimIdle => m_animIdle;
    public string AnimDance => m_animDance;
    public string AnimBeforeSleep => m_animBeforeSleep;
    public string AnimSleep => m_animSleep;
    public string AnimWakeUp => m_animWakeUp;

    private void TakeOwnActivities()
    {
        if (m_animCommonActivity.Length == 0)
            m_animCommonActivity = m_animIdleActivity;
        var room = Array.Find(m_roomAnimIdleActivity, room => room.roomId == GameManager.Instance?.CurrentRoomId);
        m_animIdleActivity =
            [.. m_animCommonActivity, .. s_temperActivities.GetValueOrDefault(m_config!.m_temper) ?? [], .. room?.animations ?? []];
    }

    /// <summary>What hatchlings do in one room only.</summary>
    public sealed record RoomAnimations(string roomId, string[] animations);
}
