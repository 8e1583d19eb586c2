namespace Plumora.Game.Hatchlings;

/// <summary>
/// What is played on it: tunes of nobody or of ours. The keys are the scale of D major from the low A on, without the notes between, so
/// that nothing on the piano can sound wrong.
/// </summary>
public sealed partial class Piano
{
    private static readonly string[] s_keyNames = ["A3", "B3", "C4", "D4", "E4", "F4", "G4", "A4", "B4", "C5", "D5", "E5", "F5"];

    public List<Note> m_happyBirthday = Read(
        """
        A3/8 A3/8 B3/4 A3/4 D4/4 C4/2  A3/8 A3/8 B3/4 A3/4 E4/4 D4/2
        A3/8 A3/8 A4/4 F4/4 D4/4 C4/4 B3/2  G4/8 G4/8 F4/4 D4/4 E4/4 D4/2
        """);

    /// <summary>A slow one for the evening.</summary>
    public List<Note> m_yesterday = Read(
        """
        F4/4 D4/4 A3/2  B3/4 D4/4 G4/2  F4/4 A4/4 B4/4 A4/4  E4/1
        F4/4 D4/4 A3/2  B3/4 E4/4 G4/4 C4/4  D4/1
        """);

    /// <summary>Up the stairs and down again.</summary>
    public List<Note> m_octave = Read("D4/4 E4/4 F4/4 G4/4 A4/4 B4/4 C5/4 D5/4 -/4 D5/4 C5/4 B4/4 A4/4 G4/4 F4/4 E4/4 D4/2");

    public List<Note> m_odeToJoy = Read(
        """
        F4/4 F4/4 G4/4 A4/4  A4/4 G4/4 F4/4 E4/4  D4/4 D4/4 E4/4 F4/4  F4/4 -/8 E4/8 E4/2
        F4/4 F4/4 G4/4 A4/4  A4/4 G4/4 F4/4 E4/4  D4/4 D4/4 E4/4 F4/4  E4/4 -/8 D4/8 D4/2
        """);

    public List<Note> m_jingleBells = Read(
        """
        F4/4 F4/4 F4/2  F4/4 F4/4 F4/2  F4/4 A4/4 D4/4 -/8 E4/8  F4/1
        G4/4 G4/4 G4/4 -/8 G4/8  G4/4 F4/4 F4/4 F4/8 F4/8  A4/4 A4/4 G4/4 E4/4  D4/1
        """);

    /// <summary>A lullaby that everybody's grandmother knew.</summary>
    public List<Note> m_overTheRainbow = Read(
        """
        F4/8 F4/8 A4/2  F4/8 F4/8 A4/2  F4/8 A4/8 D5/4 C5/4  B4/4 B4/4 A4/4
        E4/8 F4/8 G4/4 E4/4  E4/8 F4/8 G4/2  E4/8 G4/8 C5/8 B4/8 A4/4  C5/4 D5/2
        """);

    /// <summary>An old one about herbs.</summary>
    public List<Note> m_myHeartWillGoOn = Read(
        """
        E4/2 E4/4  B4/2 B4/4  F4/4 G4/4 F4/4  E4/2 -/4
        B4/4 D5/4 E5/4  D5/4 B4/4 C5/4  A4/4 B4/2  E4/2 D4/4  E4/2
        """);

    /// <summary>What sailors sing in the morning.</summary>
    public List<Note> m_havaNagila = Read(
        """
        B4/4 B4/8 B4/8 B4/4 B4/8 B4/8  B4/4 E4/4 G4/4 B4/4  A4/4 A4/8 A4/8 A4/4 A4/8 A4/8  A4/4 D4/4 F4/4 A4/4
        B4/4 B4/8 B4/8 B4/4 B4/8 B4/8  B4/4 C5/4 D5/4 E5/4  D5/4 B4/4 A4/4 F4/4  E4/2 E4/2
        """);

    public enum Duration
    {
        Whole = 0,
        Half = 1,
        Quarter = 2,
        Eight = 3,
        Sixteenth = 4,
    }

    /// <summary>Pitches count keys.</summary>
    public readonly record struct Note(int pitch, Duration duration)
    {
        public const int Rest = -1;
    }

    /// <summary>Each note is a key and the part of a whole that it lasts; "-" is a rest.</summary>
    private static List<Note> Read(string song)
    {
        const int LowestPitch = 40;
        var notes = new List<Note>();
        foreach (string word in song.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            int slash = word.IndexOf('/', StringComparison.Ordinal);
            string key = word[..slash];
            var duration = word[(slash + 1)..] switch
            {
                "1" => Duration.Whole,
                "2" => Duration.Half,
                "4" => Duration.Quarter,
                "8" => Duration.Eight,
                _ => Duration.Sixteenth,
            };
            notes.Add(new Note(key == "-" ? Note.Rest : LowestPitch + Array.IndexOf(s_keyNames, key), duration));
        }

        return notes;
    }
}
