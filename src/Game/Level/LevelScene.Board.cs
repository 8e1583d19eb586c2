using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public static partial class LevelScene
{
    /// <summary>Timings and colours of the board that differ from its defaults, and the ground's template.</summary>
    private static void Dress(GridView view)
    {
        view.m_groundLayer!.m_groundTileTemplate = Match3GameData.GroundTileTemplate;
        view.m_defaultTimePerTile = 0.5f;
        view.m_cascadingInitialSpeed = 10.2f;
        view.m_cascadingAcceleration = 18;
        view.m_highlightMinAlpha = 0.35f;
        view.m_highlightFlickeringTime = 0.45f;
        view.m_highlightColors =
        [
            new(TileObject.Type.Empty, Color.FromHex("#FFB41F")),
            new(TileObject.Type.Hero1, Color.FromHex("#FFA23E")),
            new(TileObject.Type.Hero2, Color.FromHex("#C3A4F5")),
            new(TileObject.Type.Hero3, Color.FromHex("#FFE066")),
            new(TileObject.Type.Hero4, Color.FromHex("#FFB3DA")),
            new(TileObject.Type.HeroHuge1, Color.FromHex("#9CD4FF")),
            new(TileObject.Type.HeroChargingBooster, Color.FromHex("#FFF3B0")),
        ];
        view.StreakBoosterToSpawn = BoardEffect.Template("arrival");

        var winning = view.Object.GetOrAdd<WinningSequence>();
        winning.m_delayAfterLastCoinWasSpawned = 0.25f;
        winning.m_particles = FireworkShow.Template;
    }

    /// <summary>What stands beside the board: the pond for rescued fish.</summary>
    private static void BuildAround(GridView view, SceneObject stand)
    {
        var pond = new SceneObject("Pond", stand) { Tag = "DuckTarget" };
        pond.Add(new DrawLayer { Layer = "Ground", Order = -1 });
        pond.Add(new Picture { Sprite = GetPond() });
        pond.Add<BelowBoard>();
        pond.SetActive(false);
        view.m_rescuePond = pond;
    }

    /// <summary>Stones lie on a beach. A shore without one brings a pond of its own, named like the shore.</summary>
    private static Sprite? GetPond()
    {
        string shore = GameManager.Instance?.CurrentTheme.ingameBackgroundName ?? "";
        return Pictures.Get("cells/pond_" + shore.Split('_')[^1]) ?? Pictures.Get("cells/pond");
    }
}
