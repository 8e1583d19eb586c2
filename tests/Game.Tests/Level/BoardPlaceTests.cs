using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Level;

public class BoardPlaceTests
{
    private const string Wide = "# # # # # # # # #\n2 3 2 3 2 3 2 3 2\n3 2 3 2 3 2 3 2 3\n1 4 1 2 3 1 4 1 2\n3 1 2 3 2 3 4 2 3";

    private static readonly string s_tall = "# # # # # # #\n" + string.Join('\n', Enumerable.Repeat("2 3 2 3 2 3 2\n3 1 3 1 3 1 3", 5));

    public static TheoryData<string, int, int, float> Boards => new()
    {
        { Wide, 576, 1024, 0.9f },
        { Wide, 480, 1120, 0.9f },
        { Wide, 1300, 700, 0.84f },
        { s_tall, 576, 1024, 0.6f },
        { GameStage.OneMove, 576, 1024, 0.5f },
    };

    [Theory]
    [MemberData(nameof(Boards))]
    public void The_board_fills_the_room_that_the_strip_and_the_boosters_leave_it(string board, int width, int height, float leastShare)
    {
        using var stage = new GameStage().StartLevel(board);
        stage.World.Screen.Resize(width, height);
        stage.World.Step();
        var screen = stage.World.Screen;
        var cell = (stage.Pixels(1, 1) - stage.Pixels(0, 0)) / screen.PixelsPerUnit;
        var first = stage.Pixels(0, 0) / screen.PixelsPerUnit - cell / 2;
        var last = stage.Pixels(stage.Grid.Width - 1, stage.Grid.Height - 1) / screen.PixelsPerUnit + cell / 2;
        Assert.InRange((last.X - first.X) / screen.Units.X, leastShare, 0.96f);
        Assert.InRange(first.X + last.X, screen.Units.X - 2, screen.Units.X + 2);
        Assert.InRange(first.Y, screen.Units.Y * 0.1f, screen.Units.Y);
        Assert.InRange(last.Y, 0, screen.Units.Y - GameHUD.HeightIn(screen.Units) + 8);
        Assert.InRange(cell.X, 90, screen.Units.X * 0.122f);
    }

    [Fact]
    public void Touches_meet_what_is_seen_on_the_board_and_above_it()
    {
        using var stage = new GameStage().StartLevel(Wide);
        for (int x = 0; x < stage.Grid.Width; x++)
        {
            var inner = (stage.Pixels(1, 1) - stage.Pixels(0, 0)) * 0.48f;
            Assert.Equal(new IntVec2(x, 2), stage.View.GetTilePosition(stage.Pixels(x, 2) + inner));
            Assert.Equal(new IntVec2(x, 2), stage.View.GetTilePosition(stage.Pixels(x, 2) - inner));
        }

        var turns = GameHUD.Instance!.m_turnsPanel!.Transform.Position;
        var seen = Camera.Main.WorldToScreen(turns);
        stage.World.Input.SetPointer(new Vector2(seen.X, seen.Y), false);
        stage.World.Step();
        Assert.True(Vector3.Distance(turns with { Z = 0 }, PointerRouter.Current.Point) < 0.01f);
        Assert.InRange(seen.Y / stage.World.Screen.Height, 0.76f, 0.92f);
    }

    [Fact]
    public void A_window_that_was_folded_up_to_a_pixel_shows_the_board_as_before()
    {
        using var stage = new GameStage().StartLevel(Wide);
        stage.World.Step();
        var before = stage.Pixels(3, 3);
        var size = stage.World.Screen.WindowSize;
        stage.World.Screen.Resize(1, 1);
        stage.World.Step();
        Assert.True(float.IsFinite(stage.Pixels(3, 3).X));
        stage.World.Screen.Resize((int)size.X, (int)size.Y);
        stage.World.Step();
        Assert.Equal(before, stage.Pixels(3, 3));
    }
}
