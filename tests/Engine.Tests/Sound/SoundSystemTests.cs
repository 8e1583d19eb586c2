using System.Runtime.InteropServices;

namespace Plumora.Engine;

public sealed class SoundSystemTests : IDisposable
{
    private readonly SoundStage m_stage = new();

    private World World => m_stage.World;
    private SoundSystem Sounds => m_stage.Sounds;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_sound_starts_in_its_frame_plays_out_and_tells()
    {
        var finished = new List<string>();
        var bird = new SceneObject("Bird");
        Assert.False(Sounds.Play("no such sound", bird, finished.Add));
        Assert.True(Sounds.Play("tap", bird, finished.Add));
        World.Step();

        Assert.Single(m_stage.Ear.Sounding);
        Assert.True(Sounds.IsPlaying("tap", bird));
        Assert.False(Sounds.IsPlaying("tap"));
        bird.RemoveNow();
        World.StepSeconds(0.4);
        Assert.Empty(finished);
        World.StepSeconds(0.15);
        Assert.Equal(["tap"], finished);
        Assert.Empty(m_stage.Ear.Sounding);
    }

    [Fact]
    public void Only_buttons_have_their_sounds_made_before_one_of_their_group_is_heard()
    {
        Assert.Equal(["press", "back"], m_stage.Ear.Made);
        Sounds.Play("drop");
        Assert.Equal("drop", m_stage.Ear.Made[2]);
        Assert.Contains("lark", m_stage.Ear.Made);
        // Nobody may ever hear a long loop.
        Assert.DoesNotContain("march", m_stage.Ear.Made);
    }

    [Theory]
    [InlineData(0.3, 1, true)]
    [InlineData(0.02, 4, true)]
    [InlineData(0.05, 4, false)]
    public void A_sound_that_is_still_being_made_is_waited_for_a_moment_however_long_the_frame_before_was(double frame, int missing, bool isHeard)
    {
        m_stage.Ear.Missing = missing;
        Sounds.Play("tap");
        for (int i = 0; i < 6; i++)
            World.Step(frame);
        Assert.Equal(isHeard, m_stage.Ear.All.Count > 0);
    }

    [Fact]
    public void Pause_holds_the_time_and_loops_end_with_their_object()
    {
        var bird = new SceneObject("Bird");
        Sounds.Play("hum", bird);
        Sounds.Play("tap", bird);
        World.Step();
        Sounds.Pause("tap", bird);
        World.StepSeconds(3);
        Assert.True(Sounds.IsPlaying("tap", bird));
        Assert.True(m_stage.Ear.All[1].IsPaused);
        Sounds.Unpause("tap", bird);
        World.StepSeconds(0.6);
        Assert.False(Sounds.IsPlaying("tap", bird));

        Assert.Single(m_stage.Ear.Sounding);
        bird.RemoveNow();
        World.StepSeconds(0.05);
        Assert.InRange(m_stage.Ear.All[0].Gain, 0.2f, 0.8f);
        World.StepSeconds(0.1);
        Assert.Empty(m_stage.Ear.Sounding);
    }

    [Fact]
    public void Pieces_that_land_together_play_each_row_once_on_the_scale()
    {
        foreach (int row in (int[])[0, 2, 2, 9, 1])
        {
            var piece = new SceneObject("Piece");
            Sounds.Play("land", piece);
            Sounds.SetPitch("land", row, piece);
        }

        World.Step();
        Assert.Equal([-5, 7, 0], m_stage.Ear.All.Select(heard => heard.Semitones));
    }

    [Fact]
    public void The_newest_take_the_place_of_the_oldest()
    {
        for (int i = 0; i < 4; i++)
        {
            Sounds.Play("tap", new SceneObject("Finger " + i));
            World.Step();
        }

        World.StepSeconds(0.1);
        Assert.Equal([true, true, false, false], m_stage.Ear.All.Select(heard => heard.IsStopped));
    }

    [Fact]
    public void A_shower_is_thinned_out_and_a_choir_keeps_two_voices()
    {
        for (int i = 0; i < 12; i++)
        {
            Sounds.Play("drop", new SceneObject("Drop " + i));
            World.StepSeconds(0.05);
        }

        Assert.InRange(m_stage.Ear.All.Count, 4, 6);
        World.StepSeconds(1);
        m_stage.Ear.All.Clear();
        foreach (string bird in (string[])["lark", "owl", "lark"])
        {
            Sounds.Play(bird, new SceneObject("Bird"));
            World.Step();
        }

        World.StepSeconds(0.1);
        Assert.Equal(["owl", "lark"], m_stage.Ear.Sounding.Select(heard => heard.Name));
        Assert.Equal([0.5f, 0.5f], m_stage.Ear.Sounding.Select(heard => MathF.Round(heard.Gain, 1)));
    }

    [Fact]
    public void Music_begins_elsewhere_each_time_and_others_can_play_it()
    {
        for (int i = 0; i < 3; i++)
        {
            Sounds.Play("march");
            World.Step();
            Sounds.Stop("march");
            World.StepSeconds(0.2);
        }

        Assert.Equal([0, 6, 0], m_stage.Ear.All.Select(heard => heard.From));
        var (march, waltz) = (Sounds.Bank.FindRecipe("march")!, Sounds.Bank.FindRecipe("waltz")!);
        Assert.Equal(march.Seconds / 2, waltz.Seconds);
        Assert.InRange(Crossings(waltz), 2 * Crossings(march) - 4, 2 * Crossings(march) + 4);
    }

    /// <summary>How often the first fifth of a second goes through zero: twice in each cycle of the note.</summary>
    private static int Crossings(SoundRecipe recipe)
    {
        byte[] samples = new AudioClip(recipe).Render();
        int crossings = 0;
        for (int i = 4; i < AudioClip.SampleRate / 5 * 4; i += 4)
            crossings += BitConverter.ToInt16(samples, i) < 0 != BitConverter.ToInt16(samples, i - 4) < 0 ? 1 : 0;
        return crossings;
    }

    [Theory]
    [InlineData("music", 0)]
    [InlineData("file/music", 1)]
    public void Music_is_read_from_the_disk_and_leaves_nothing_there_or_stays_in_memory_where_it_cannot_lie(string folder, int files)
    {
        string root = Directory.CreateTempSubdirectory("long").FullName;
        if (files > 0)
            File.WriteAllText(Path.Combine(root, "file"), "");
        var clip = Sounds.Bank.FindClip("march")!;
        byte[] all = clip.Render(), piece = new byte[1000];
        var sound = new LongSound(clip, Path.Combine(root, folder));
        sound.Read(all.Length - piece.Length, piece);
        Assert.Equal(all.Length, sound.Length);
        Assert.Equal(all[^piece.Length..], piece);
        Assert.Equal(files, Directory.GetFiles(root, "*", SearchOption.AllDirectories).Length);
        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void A_long_loop_rises_where_it_is_entered_and_goes_round_as_it_was_made()
    {
        const double From = 6.2;
        const float Rise = 0.03f;
        string root = Directory.CreateTempSubdirectory("long").FullName;
        var clip = Sounds.Bank.FindClip("march")!;
        var made = MemoryMarshal.Cast<byte, short>(clip.Render());
        var reader = new LoopReader(new LongSound(clip, root), 0.75f, From, Rise);
        int at = (int)(From * AudioClip.SampleRate) * 2, rise = (int)(Rise * AudioClip.SampleRate) * 2, heard = 0;
        Assert.NotEqual(0, made[at]);
        while (heard < made.Length + rise)
        {
            foreach (short sample in MemoryMarshal.Cast<byte, short>(reader.ReadNext()))
            {
                float loudness = Math.Min(1, heard / 2 / (rise / 2f));
                Assert.Equal(made[(at + heard++) % made.Length] * loudness, sample, 1f);
            }
        }

        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void Volumes_snapshots_and_presets_add_up()
    {
        Sounds.Play("hum");
        World.Step();
        Assert.True(Sounds.Mixer.Set("MasterVolume", -20));
        Assert.False(Sounds.Mixer.Set("NoSuchVolume", -20));
        World.Step();
        Assert.Equal(0.1f, m_stage.Ear.All[0].Gain, 3);

        Sounds.AddPreset(SoundSystem.MixerEvent, "Whisper");
        World.StepSeconds(0.5);
        Assert.Equal(-30, Sounds.Mixer.LevelOf("SoundsVolume"), 3);
        Sounds.Play("tap");
        World.Step();
        Assert.Equal([0.03f, 0.1f], m_stage.Ear.All.Select(static heard => MathF.Round(heard.Gain, 2)));
        Sounds.RemovePreset(SoundSystem.MixerEvent, "Whisper");
        Sounds.Mixer.Clear("MasterVolume");
        Sounds.Mixer.TransitionTo(["Quiet"], [1], 1);
        World.StepSeconds(0.5);
        World.Time.TimeScale = 0;
        World.StepSeconds(1);
        World.Time.TimeScale = 1;
        Assert.Equal(-10, Sounds.Mixer.LevelOf("SoundsVolume"), 0.5f);
        World.StepSeconds(0.6);
        Assert.Equal(-20, Sounds.Mixer.LevelOf("SoundsVolume"), 3);
    }

    /// <summary>The card may take its time, so whoever saves goes first.</summary>
    [Fact]
    public void Nobody_is_at_the_sound_card_when_the_window_goes()
    {
        bool? wasClosed = null;
        new SceneObject("Saves").Add(new Saver { Save = () => wasClosed = m_stage.Ear.IsClosed });
        World.Step();
        World.Quit();
        Assert.Equal((false, true), (wasClosed, m_stage.Ear.IsClosed));
    }

    [Fact]
    public void A_minimised_window_is_quiet()
    {
        Sounds.Play("hum");
        World.Step();
        World.Pause(true);
        Assert.Equal((true, true), (m_stage.Ear.All[0].IsPaused, m_stage.Ear.IsResting));
        World.Pause(false);
        Assert.Equal((false, false), (m_stage.Ear.All[0].IsPaused, m_stage.Ear.IsResting));
    }

    private sealed class Saver : Component
    {
        public required Action Save { get; init; }

        protected override void OnApplicationQuit() => Save();
    }
}
