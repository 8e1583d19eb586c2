using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>What lies behind a level's board, by the name of its scenery.</summary>
public static class IngameBackground
{
    public static Template? Find(string? name)
    {
        if (string.IsNullOrEmpty(name) || ShoreThing.Read(name) is not { Length: > 0 } things)
            return null;
        return new Template("Background", made =>
        {
            made.Add<Canvas>();
            made.Add(new DrawLayer { Layer = "Background" });
            made.AddShore(things);
        }, isRect: true);
    }
}
