namespace Plumora.Engine;

/// <summary>The text that was copied last, here or in another program. Without a window it is only the world's own.</summary>
public sealed class Clipboard
{
    private string m_text = "";

    public static string Text
    {
        get => Current.Read?.Invoke() ?? Current.m_text;
        set
        {
            Current.m_text = value;
            Current.Write?.Invoke(value);
        }
    }

    internal Func<string?>? Read { get; set; }

    internal Action<string>? Write { get; set; }

    private static Clipboard Current => World.Current.Slot<Clipboard>();
}
