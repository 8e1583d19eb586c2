using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The scene of a level: the shore, the board on it, and the strip above.</summary>
public static partial class LevelScene
{
    public const string Name = "Level";

    /// <summary>So many levels long the saga stays at one shore.</summary>
    private const int LevelsAtShore = 10;

    /// <summary>The order of the components is the order of their first runs.</summary>
    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore(GameManager.Instance!.m_currentLevelIndex / LevelsAtShore);

        new SceneObject("Catalogue").Add<Match3GameData>();
        BuildHud();

        var stand = new SceneObject("Stand");
        var board = new SceneObject("Board", stand);
        board.Add<LevelManager>();
        var view = board.Add<GridView>();
        board.Add<GridInput>();
        view.m_groundLayer = board.Add<GroundLayer>();
        board.Add<BoardPlace>();
        Dress(view);
        BuildAround(view, stand);
    }
}
