namespace Plumora.Engine;

/// <summary>The rigs of content/figures: each is read once per world.</summary>
public sealed class FigureLibrary
{
    private readonly Dictionary<string, Task<FigureData?>> m_figures = [];

    /// <summary>The names of all that were asked for so far.</summary>
    public static IReadOnlyCollection<string> Known => World.Current.Slot<FigureLibrary>().m_figures.Keys;

    /// <summary>There is new content. Whoever is on the screen stays as they are.</summary>
    public static void Forget() => World.Current.Slot<FigureLibrary>().m_figures.Clear();

    /// <summary>The rig "bird" is the file figures/bird.json with those in the folder beside it; none when it is missing.</summary>
    public static FigureData? Get(string name)
    {
        var figures = World.Current.Slot<FigureLibrary>().m_figures;
        if (!figures.TryGetValue(name, out var figure))
            figures[name] = figure = Task.FromResult(Read(World.Current.Content, name));
        return figure.Result;
    }

    /// <summary>Reads a rig beside the frame loop; a large one takes longer than a frame.</summary>
    public static void Prepare(string name)
    {
        var content = World.Current.Content;
        var figures = World.Current.Slot<FigureLibrary>().m_figures;
        if (!figures.ContainsKey(name))
            figures[name] = Task.Run(() => Read(content, name));
    }

    private static FigureData? Read(ContentFiles content, string name)
    {
        try
        {
            var figure = FigureReader.Read(content, name);
            if (figure == null)
                Log.Warning($"FigureLibrary :: there is no figure {name}");
            return figure;
        }
        catch (Exception fault) when (fault is FormatException or System.Text.Json.JsonException or ArgumentException)
        {
            Log.Error($"FigureLibrary :: {name} can't be read: {fault.Message}");
            return null;
        }
    }
}
