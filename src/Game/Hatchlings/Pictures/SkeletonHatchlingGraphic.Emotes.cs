using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>What a hatchling on a screen can be asked to do.</summary>
public sealed partial class SkeletonHatchlingGraphic
{
    private const string RestName = "LOOP_IDLE";
    private const string CheerName = "CHEER";
    private const string DigName = "DIGGING";
    private const string DigRestName = "DIGGING_IDLE";
    private const string ShovelName = "TAKE_OUT_SHOVEL";
    private const string CheerSound = "hatchling_cheer";
    private const string ShovelSound = "hatchling_takeoutshovel";
    private const string DanceSound = "ui_levelcompleted_hatchling";
    private const string SleepSound = "hatchling_fallasleep";

    private static readonly string[] s_songs =
    [
        "LOOP_SING_1_ROMANTIC", "LOOP_SING_2_PLAYFUL", "LOOP_SING_3_CLOWNY", "LOOP_SING_4_SHY", "LOOP_SING_5_ENTHUSIASTIC",
    ];

    public void SetAnimation(int track, string name, bool isLooping) => SkeletonGraphic.SetAnimation(track, name, isLooping);

    public void Idle() => Loop(RestName);

    public void IdleBack() => Loop("LOOP_IDLE_BACK");

    public void IdleNoLoop() => SetAnimation(0, RestName, false);

    public void IdleSit() => Loop("IDLE_SITTING");

    public void IdleTired() => Loop("LOOP_IDLE_TIRED");

    public void IdleAngry(bool audio) => Loop("IDLE_ANGRY", audio, "hatchling_idleangry");

    public void IdleSad(bool audio) => Loop("SAD_IDLE", audio, "hatchling_sad");

    public void IdleLove(bool audio) => Loop(OneOf("IDLE_LOVE", "IDLE_LOVE_GLITTEREYES"), audio, "hatchling_idlelove");

    public void Sleep(bool audio) => Play("FALL_ASLEEP", audio, SleepSound, "SLEEP_IDLE");

    public void SleepCuter(bool audio) => Play("FALL_ASLEEP", audio, SleepSound, "SLEEP_IDLE_CUTER");

    public void WakeUp(bool audio)
    {
        Sound(audio, "hatchling_wakeup");
        SetAnimation(0, "WAKE_UP", false);
        Then("STAND_UP", false);
        Then(RestName, true);
    }

    public void StandUp(bool audio) => Play("STAND_UP", audio, "hatchling_standup");

    public void ThrowBall() => Play("THROWING_SNOWBALL");

    public void Talk() => Loop("TALK");

    public void Sneeze(bool audio) => Play("IDLE_ACTIVITY1", audio, "hatchling_idleactivity");

    public void EvilLaugh(bool audio) => Play("EVIL_LAUGHTER", audio, "hatchling_evillaughter");

    public void Boo(bool audio) => Play("BOO_LOOP", audio, "hatchling_boo");

    public void Scare(bool audio) => Play("SINGLE_LIFE_SINKING", audio, "hatchling_idlescared", "IDLE_SCARED");

    public void Shake() => Play("SHAKE_WATER_OUT");

    public void LooseBalance() => Play("SETLLE_LOOSING_BALANCE");

    public void Cheer(bool audio) => Play(CheerName, audio, CheerSound);

    public void Jump(bool audio) => Play("JUMP", audio, "hatchling_jumptoside");

    public void JumpHigher(bool audio) => Play("JUMP_HIGHER", audio, "hatchling_fly");

    public void JumpToSide(bool audio) => Play("JUMP_TO_SIDE", audio, "hatchling_jumptoside");

    public void Bounce() => Loop("JUMPING_ON_BOUNCY");

    public void Trampoline() => Loop("LOOP_TRAMPOLINE_JUMPING");

    public void Dizzy(bool audio) => Loop("LOOP_DIZZY", audio, "hatchling_dizzy");

    /// <summary>From 1 on; 0 draws one of the first four.</summary>
    public void Sing(int songNumber)
    {
        if (songNumber == 0)
            songNumber = LookRandom.Range(1, 5);
        Loop(s_songs[songNumber >= 1 && songNumber <= s_songs.Length ? songNumber - 1 : 1]);
    }

    public void Dance(bool audio) => Loop(OneOf("LOOP_DANCE", "LOOP_DANCE2"), audio, DanceSound);

    public void DanceOnTile(bool audio) => Loop(OneOf("DANCING_ON_TILES", "DANCING_ON_TILES2"), audio, DanceSound);

    public void DanceSequence(bool audio) => Play(CheerName, audio, CheerSound, OneOf("LOOP_DANCE", "DANCING_ON_TILES"));

    public void MoonDance() => Loop("MOON_DANCE");

    public void Dig(bool audio, bool loop)
    {
        Sound(audio, ShovelSound);
        SetAnimation(0, ShovelName, false);
        Then(DigName, loop);
        if (!loop)
            Then(DigRestName, true);
    }

    public void DigDirectly(bool audio, bool loop)
    {
        Sound(audio, ShovelSound);
        SetAnimation(0, DigName, loop);
        if (!loop)
            Then(DigRestName, true);
    }

    public void DanceAndDigSequence()
    {
        Sound(true, CheerSound);
        SkeletonGraphic.SetAnimation(0, CheerName, false).Completed += _ => Sound(true, ShovelSound);
        Then(ShovelName, false);
        Then(DigRestName, true);
    }

    private static string OneOf(string first, string second) => LookRandom.NextFloat() > 0.5f ? first : second;

    private static void Sound(bool audio, string name)
    {
        if (audio)
            AudioWrapper.Instance.PostEvent(name);
    }

    private void Loop(string name, bool audio = false, string sound = "")
    {
        Sound(audio, sound);
        SetAnimation(0, name, true);
    }

    private void Play(string name, bool audio = false, string sound = "", string rest = RestName)
    {
        Sound(audio, sound);
        SetAnimation(0, name, false);
        Then(rest, true);
    }

    private void Then(string name, bool isLooping) => SkeletonGraphic.AddAnimation(0, name, isLooping);
}
