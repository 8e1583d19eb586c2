using System.Globalization;
using Plumora.Engine;

namespace Plumora.Bench;

internal sealed class SoundSheet() : Command("sounds", """
    sounds [name prefix ...]   makes sounds from their recipes, measures and draws them, all into artifacts/sounds
    """)
{
    public override int Run(string[] args)
    {
        string folder = Path.Combine("artifacts", "sounds");
        Directory.CreateDirectory(folder);
        var bank = new SoundBank(ContentFiles.Default);
        var sheet = new SoundPicture();
        Console.WriteLine($"{"sound",-32}{"seconds",8}{"made in",9}{"loud",7}{"peak",7}{"centre",8}{"above 2k",11}{"above 6k",9}{"8k octave",11}{"calm, full",14}");
        foreach (var sound in bank.Events)
        {
            if (args.Length > 0 && !args.Any(name => sound.Name.StartsWith(name, StringComparison.Ordinal)))
                continue;
            var clip = bank.FindClip(sound.Name)!;
            double start = WorkClock.Milliseconds;
            byte[] samples = clip.Render();
            double work = WorkClock.Milliseconds - start;
            int ears = clip.Recipe.IsStereo ? 2 : 1;
            WaveFile.Write(Path.Combine(folder, sound.Name + ".wav"), samples, ears);
            var measured = new MeasuredSound(sound.Name, samples, ears);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{sound.Name,-32}{measured.Seconds,8:0.00}{work,6:0} ms{measured.Loudness,7:0.0}{measured.Peak,7:0.00}{measured.Centre,8:0}{measured.Clarity,11:0.0}{measured.BrightShare,9:0.0%}{measured.Sparkle,11:0.0}{measured.Calmest,8:0.0}{measured.Fullest,6:0.0}"));
            sheet.Add(measured);
        }

        sheet.Save(Path.Combine(folder, "sheet.png"));
        return 0;
    }
}
