namespace Plumora.Engine;

/// <summary>What authors wrote can be made, stays clear of clipping and loops without a seam.</summary>
public class SoundContentTests
{
    [Fact]
    public void Every_sound_of_the_game_can_be_made_and_none_clips()
    {
        var bank = new SoundBank(ContentFiles.Default);
        Assert.NotEmpty(bank.Events);
        Parallel.ForEach(bank.Events, sound =>
        {
            var clip = bank.FindClip(sound.Name)!;
            byte[] samples = clip.Render();
            int peak = 0, steepest = 0, ears = clip.Recipe.IsStereo ? 2 : 1, length = samples.Length / 2;
            short At(int i) => BitConverter.ToInt16(samples, i * 2);
            for (int i = 0; i < length; i++)
            {
                peak = Math.Max(peak, Math.Abs((int)At(i)));
                if (i >= ears)
                    steepest = Math.Max(steepest, Math.Abs(At(i) - At(i - ears)));
            }

            Assert.True(peak is > 300 and < 20000, $"{sound.Name} has a peak of {peak}");
            int seam = Math.Abs(At(0) - At(length - ears));
            Assert.True(seam <= (clip.Recipe.IsLoop ? steepest : 30), $"{sound.Name} breaks off by {seam}");
        });
    }

    [Fact]
    public void A_note_has_its_pitch_and_its_place()
    {
        using var stage = new SoundStage();
        byte[] samples = stage.Sounds.Bank.FindClip("tap")!.Render();
        int crossings = 0;
        for (int i = 1; i < samples.Length / 2; i++)
        {
            if (BitConverter.ToInt16(samples, i * 2 - 2) < 0 && BitConverter.ToInt16(samples, i * 2) >= 0)
                crossings++;
        }

        Assert.Equal(440 * 0.5, crossings, 2.0);
    }
}
