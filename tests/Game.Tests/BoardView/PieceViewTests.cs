using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

public class PieceViewTests
{
    [Fact]
    public void A_place_counts_row_layer_and_for_characters_the_column()
    {
        using var stage = new GameStage().StartLevel("2 3 Hero1 3\n3 Static1+2 3 2");
        Assert.True(stage.WaitForInput());
        var plain = stage.ViewAt(0, 0)!;
        var stacked = stage.ViewAt(1, 0)!;
        Assert.Equal(new Vector3(3, 2, 2), TileObjectView.GetTileObjectViewPosition(3, 2, 0, 0, plain));
        Assert.Equal(new Vector3(3, 2.7f, 1), TileObjectView.GetTileObjectViewPosition(3, 2, 2, 2, plain));
        Assert.Equal(new Vector3(2, 1, 0.9f), stage.ViewAt(2, 1)!.Transform.LocalPosition);
        Assert.Equal(new Vector3(1, 0.35f, -0.5f), stacked.Transform.LocalPosition);
        Assert.Equal(0.75f, stacked.Transform.LocalScale.X);

        stacked.CheckIsStacked(0);
        Assert.Equal(1, stacked.Transform.LocalScale.X);
        stacked.CheckIsOnFloor(0);
        stacked.CheckIsStacked(2);
        Assert.Equal(0.75f, stacked.Transform.LocalScale.X);
    }

    [Fact]
    public void Water_is_where_the_view_is_drawn_and_only_on_the_floor()
    {
        using var stage = new GameStage().StartLevel("2 3 Water:Static1+2 3 Water:3 2 3\nWater:2 Water:goo3 Water:Static3 Water:StaticFlower 2 2 Water:Lava");
        stage.World.Step();
        var waves = (TileObjectView view) => (view.m_wave!.ActiveSelf, view.m_waveGoo?.ActiveSelf ?? false);
        Assert.Equal((true, false), waves(stage.ViewAt(0, 0)!));
        Assert.Equal((false, true), waves(stage.ViewAt(1, 0)!));
        Assert.Equal((true, false), waves(stage.ViewAt(3, 0)!));
        Assert.Equal((false, false), waves(stage.ViewAt(2, 1)!));

        var moving = stage.ViewAt(5, 1)!;
        moving.Transform.LocalPosition = new Vector3(4.5f, 1, 0);
        Assert.True(moving.IsInWaterTile);
        moving.Transform.LocalPosition = new Vector3(3.5f, 1, 0);
        Assert.True(moving.IsInWaterTile);
        var crate = stage.ViewAt(2, 0)!;
        crate.Transform.LocalPosition = new Vector3(0, 5, 0);
        Assert.True(crate.IsInWaterTile);

        // An explosive that waits above the board already knows the cell that it falls into.
        var explosive = stage.ViewAt(6, 0)!;
        Assert.True(explosive.IsInWaterTile);
        explosive.Transform.LocalPosition = new Vector3(6, 2, 0);
        Assert.False(explosive.IsInWaterTile);

        var heard = new List<string>();
        moving.OnStartIdle = () => heard.Add("idle");
        moving.OnStartActivities = () => heard.Add("activities");
        moving.Transform.LocalPosition = new Vector3(4, 1, 0);
        moving.RefreshWave();
        moving.RefreshWave();
        Assert.Equal([stage.View.IsIdle ? "activities" : "idle"], heard);
    }

    [Fact]
    public void The_picture_follows_the_damage_unless_it_is_held()
    {
        using var stage = new GameStage().StartLevel("2 3 2\n3 Static5 3");
        stage.World.Step();
        var view = stage.ViewAt(1, 0)!;
        Assert.Equal("pieces/crate_3", view.m_sprite!.Sprite!.Name);
        view.RefreshSprite(false, true, 1);
        Assert.Equal("pieces/crate_1", view.m_sprite.Sprite.Name);
        view.RefreshSprite(false, true, -7);
        Assert.Equal("pieces/crate_1", view.m_sprite.Sprite.Name);

        (view.IsDisableSpriteUpdate, view.DisableDamage) = (true, 0);
        view.RefreshSprite(false, true, -1);
        Assert.Equal("pieces/crate_1", view.m_sprite.Sprite.Name);
        view.DisableDamage = 1;
        view.RefreshSprite(false, true, -1);
        Assert.Equal("pieces/crate_3", view.m_sprite.Sprite.Name);
    }

    [Fact]
    public void What_the_boar_swallows_is_gone_at_once_but_the_board_waits_for_it()
    {
        using var stage = new GameStage().StartLevel("2 3 2\n3 2 3");
        Assert.True(stage.WaitForInput());
        var view = stage.ViewAt(1, 0)!;
        view.TileObject!.Dispose(TileObject.DisposeReasons.DestroyedByVacuumPig);
        var heard = new List<string>();
        view.HandleDisposed(() => heard.Add("board"), () => heard.Add("all"));
        Assert.Equal(["board"], heard);
        stage.World.StepSeconds(0.35);
        Assert.False(view.IsAlive);
        Assert.Equal(["board"], heard);
        stage.World.StepSeconds(0.1);
        Assert.Equal(["board", "board", "all"], heard);
    }

    [Fact]
    public void A_burst_ends_with_its_clip_and_lets_the_neighbours_sway()
    {
        using var stage = new GameStage().StartLevel("2 3 2\n3 2 3");
        Assert.True(stage.WaitForInput());
        var (view, neighbour) = (stage.ViewAt(1, 0)!, stage.ViewAt(0, 0)!);
        view.TileObject!.Dispose(TileObject.DisposeReasons.Hero);
        var heard = new List<string>();
        view.HandleDisposed(() => heard.Add("board"), () => heard.Add("all"));
        float widest = 0;
        Assert.True(stage.World.StepUntil(() =>
        {
            widest = Math.Max(widest, Math.Abs(neighbour.Life!.Transform.LocalAngle));
            return !view.IsAlive;
        }, 30));
        Assert.Equal(["board", "all"], heard);
        Assert.Equal("DestroyByHero", view.Animator!.GetState());
        Assert.True(widest > 1);
        Assert.True(stage.World.StepUntil(() => neighbour.Life!.Transform.LocalAngle == 0, 120));
    }

    [Fact]
    public void A_dry_piece_that_water_has_softened_looks_like_any_other()
    {
        using var stage = new GameStage().StartLevel("2 3 2 # 2 2 1\nWater:dry3 2 3 # 3 1 2");
        var view = stage.ViewAt(0, 0)!;
        var cover = view.Get<DryCover>()!.m_cover!;
        stage.World.Step();
        Assert.True(cover.ActiveSelf);
        int completed = 0;
        view.HandleTileObjectChanged(
            null, new GridViewEventInfo(view.TileObject!, null, TileObject.ChangeType.Undried, GridObjectEventType.TileObjectChanged), () => completed++);
        Assert.False(cover.ActiveSelf);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Lava_that_waits_above_the_board_does_not_glow_there()
    {
        using var stage = new GameStage().StartLevel("2 3 2 3\n3 Lava 3 2");
        var view = stage.ViewAt(1, 0)!;
        var glow = view.Object.GetBelow<Pulse>()!.Get<Picture>()!;
        Assert.True(stage.World.StepUntil(() => glow.Opacity > 0.3f, 120));
        view.ForceTransparent();
        stage.World.Step();
        Assert.Equal(0, glow.Opacity);
    }

    [Fact]
    public void A_changed_layer_is_told_when_the_hop_has_ended_and_an_unknown_change_at_once()
    {
        using var stage = new GameStage().StartLevel("2 3 2\n3 Static1+2 3");
        Assert.True(stage.WaitForInput());
        var view = stage.ViewAt(1, 0)!;
        int completed = 0;
        view.TileObject!.Z = 0;
        view.HandleTileObjectChanged(null, new GridViewEventInfo(view.TileObject, null, TileObject.ChangeType.ZChanged, GridObjectEventType.TileObjectChanged), () => completed++);
        stage.World.StepSeconds(0.25);
        Assert.Equal(0, completed);
        stage.World.StepSeconds(0.1);
        Assert.Equal(1, completed);
        Assert.Equal(new Vector3(1, 0, 0), view.Transform.LocalPosition);
        Assert.Equal(1, view.Transform.LocalScale.X);
        Assert.Equal(0, view.DynamicZ);

        view.HandleTileObjectChanged(null, new GridViewEventInfo(view.TileObject, null, TileObject.ChangeType.EnemyStunUpdated, GridObjectEventType.TileObjectChanged), () => completed++);
        Assert.Equal("TileObjectView :: HandleTileObjectChanged :: changeType is not supported EnemyStunUpdated", stage.Warnings[^1]);
        Assert.Equal(2, completed);
    }
}
