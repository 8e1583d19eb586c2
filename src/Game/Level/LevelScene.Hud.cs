using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public static partial class LevelScene
{
    /// <summary>The strip above the board, the suggesters, and the key that opens the list of levels.</summary>
    private static void BuildHud()
    {
        GameHUD.Build();
        Match3TutorialUI.Build();
        var shade = Canvas.Make("Overlay");
        shade.Add(new DrawLayer { Layer = "Overlay" });
        var dark = shade.AddPicture("Shade", null, Kit.Veil.WithAlpha(0.54f)).Fill();
        dark.Object.Add<CoverWindow>();
        dark.Enabled = false;
        shade.Add(new GameOverlay { m_overLay = dark });

        var helpers = new SceneObject("Suggestions");
        helpers.Add<GridSuggester>();
        helpers.Add(new GhostMushroomSuggester { m_ghostMushroomTemplate = GhostMushroom });

        var sounds = new SceneObject("Sounds");
        sounds.Add(new WrappedAmbienceSource { m_ambience = "amb_beach_waves" });
        sounds.Add(new WrappedMusicSource { m_audioEvent = "mus_ingame" });
    }

    /// <summary>A sprout in the corner of the cell where the next mushroom comes up; what stands there stays in sight.</summary>
    private static Template GhostMushroom { get; } = new("Ghost Mushroom", static made =>
    {
        made.Add(new DrawLayer { Layer = "Pieces", Order = 1 });
        var sprout = made.AddSprite("Sprout", "pieces/sprout", new Vector2(0.28f, -0.26f), 0.42f);
        sprout.Object.Add(new Breathe { Amount = 0.08f, Seconds = 0.7f });
    });
}
