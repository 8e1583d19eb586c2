using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;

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
            AddPieces(made.Find("Front")!);
        }, isRect: true);
    }

    /// <summary>What stands before the board pops up, and trembles when something heavy lands on it.</summary>
    private static void AddPieces(SceneObject front)
    {
        var group = new IslandSceneBackgroundAssets { m_usedInIngameMode = true, m_useInitEffect = true };
        foreach (var piece in front.Children)
        {
            group.m_backgroundAssets.Add(piece.Add<IslandSceneBackgroundAsset>());
            if (piece.Tag == Shore.Early)
                piece.Add<BeforeBoosters>();
        }

        front.Add(group);
    }
}
