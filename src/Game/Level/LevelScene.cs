using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

/// <summary>The scene of a level: the shore, the board on it, and the strip above.</summary>
public static partial class LevelScene
{
    public const string Name = "Level";

    /// <summary>The order of the components is the order of their first runs.</summary>
    public static void Build()
    {
        GameManagers.Spawn();
        GameManager.Instance!.ShowIngameBackground();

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
