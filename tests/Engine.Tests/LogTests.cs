namespace Plumora.Engine;

public class LogTests
{
    /// <summary>Started with "&amp;", a game outlives the terminal that it writes to.</summary>
    [Fact]
    public void A_line_that_no_terminal_takes_is_heard_all_the_same()
    {
        const string Line = "LogTests :: is anybody there?";
        bool isHeard = false;
        void Hear(LogSeverity severity, string line) => isHeard |= line == Line;
        var terminal = Console.Error;
        Console.SetError(new ClosedTerminal());
        Log.Heard += Hear;
        try
        {
            Log.Warning(Line);
        }
        finally
        {
            Log.Heard -= Hear;
            Console.SetError(terminal);
        }

        Assert.True(isHeard);
    }

    private sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}
