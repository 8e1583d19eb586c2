using System.Runtime.CompilerServices;
using System.Text;

namespace Plumora.Board;

/// <summary>Thousands of games tell of their goals, which would bury why a test has failed. Warnings and errors are still heard.</summary>
internal sealed class Quiet(TextWriter errors) : TextWriter
{
    public override Encoding Encoding => errors.Encoding;

    [ModuleInitializer]
    internal static void Begin() => Console.SetError(new Quiet(Console.Error));

    public override void Write(char value) => errors.Write(value);

    public override void WriteLine(string? value)
    {
        if (value?.StartsWith("Info:", StringComparison.Ordinal) != true)
            errors.WriteLine(value);
    }
}
