using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>How a goal is pictured: by a picture, with something over it when that matters, or by characters.</summary>
public sealed record GoalLook(string Picture, string? Cover = null, string? Skin = null, string? BesideSkin = null)
{
    private static readonly string[] s_birds = ["pyrra", "thudra", "vexel", "glint"];

    /// <summary>The level's own enemies: the one kind, or two of several.</summary>
    public static GoalLook OfEnemies(IEnumerable<TileObject.Type> types)
    {
        string[] skins = [.. types.Select(EnemySkin).Distinct().Take(2)];
        return skins.Length == 0 ? Of(ObjectiveInfo.ObjectiveType.Enemies, default)
            : new GoalLook("beast", Skin: skins[0], BesideSkin: skins.ElementAtOrDefault(1));
    }

    /// <summary>The picture of the pieces or cells that a goal asks for.</summary>
    public static GoalLook Of(ObjectiveInfo.ObjectiveType kind, TileObject.Type type) => kind switch
    {
        ObjectiveInfo.ObjectiveType.Enemies => new("icons/goal_enemies"),
        ObjectiveInfo.ObjectiveType.Mud => new("cells/mud_1"),
        ObjectiveInfo.ObjectiveType.Grass => new("cells/grass"),
        ObjectiveInfo.ObjectiveType.RescueFish => new("pieces/fish"),
        ObjectiveInfo.ObjectiveType.Goo => new("pieces/goo"),
        ObjectiveInfo.ObjectiveType.Mushroom => new("pieces/mushroom"),
        ObjectiveInfo.ObjectiveType.Flower => new("pieces/flower_2"),
        ObjectiveInfo.ObjectiveType.Blocker => new("pieces/coconut_2"),
        ObjectiveInfo.ObjectiveType.Lava => new("pieces/lava"),
        ObjectiveInfo.ObjectiveType.Ice => new("icons/goal_ice"),
        ObjectiveInfo.ObjectiveType.Heroes => new("icons/goal_birds"),
        ObjectiveInfo.ObjectiveType.GemblockMarbleAll => new("icons/goal_marbles"),
        ObjectiveInfo.ObjectiveType.ColoredLava when type == TileObject.Type.Empty => new("icons/goal_gemblocks"),
        ObjectiveInfo.ObjectiveType.BombNest => new("pieces/egg_5"),
        _ => Of(type),
    };

    private static string EnemySkin(TileObject.Type type) => type switch
    {
        TileObject.Type.Enemy2 => "turtle_2",
        TileObject.Type.Enemy3 => "frog",
        TileObject.Type.Enemy4 => "snake",
        TileObject.Type.Enemy5 => "fisher",
        TileObject.Type.Enemy10 => "lava_lizard",
        TileObject.Type.Enemy12 => "flat_turtle_1",
        TileObject.Type.Enemy13 => "static_lizard",
        TileObject.Type.EnemyWaterFrog => "water_frog",
        TileObject.Type.EnemyTurtleCactus => "cactus_turtle_2",
        _ => "lizard",
    };

    private static GoalLook Of(TileObject.Type type) => type switch
    {
        >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable8 => new("pieces/" + Match3GameData.MatchableNames[type - TileObject.Type.Matchable1]),
        >= TileObject.Type.MatchableInIce1 and <= TileObject.Type.MatchableInIce8 =>
            new("pieces/" + Match3GameData.MatchableNames[type - TileObject.Type.MatchableInIce1], "pieces/ice_2"),
        >= TileObject.Type.ColoredLava1 and <= TileObject.Type.ColoredLava8 => new($"pieces/gemblock_{type - TileObject.Type.ColoredLava1 + 1}_3"),
        >= TileObject.Type.GemblockMarble1 and <= TileObject.Type.GemblockMarble8 => new($"pieces/marble_{type - TileObject.Type.GemblockMarble1 + 1}_3"),
        >= TileObject.Type.Hero1 and <= TileObject.Type.Hero4 => new("bird", Skin: s_birds[type - TileObject.Type.Hero1]),
        TileObject.Type.HeroHuge1 => new("bird", Skin: "hulvar"),
        TileObject.Type.Grandhog => new("beast", Skin: "grandhog_5"),
        TileObject.Type.VacuumPig => new("beast", Skin: "vacuumhog_5"),
        TileObject.Type.TruffleHog => new("beast", Skin: "trufflehog_5"),
        TileObject.Type.Static1 => new("pieces/crate_2"),
        TileObject.Type.Static2 => new("pieces/stone_2"),
        TileObject.Type.Static3 => new("pieces/crate_1"),
        TileObject.Type.Static5 => new("pieces/crate_3"),
        TileObject.Type.Static6 => new("pieces/stone_3"),
        TileObject.Type.Static7 => new("pieces/reinforced_2"),
        TileObject.Type.Static8 => new("pieces/stone_1"),
        TileObject.Type.Static9 => new("pieces/container"),
        TileObject.Type.StaticHuge1 => new("pieces/huge_2"),
        TileObject.Type.Static10 => new("pieces/mud"),
        TileObject.Type.Blocker1 => new("pieces/coconut_1"),
        TileObject.Type.Blocker2 => new("pieces/coconut_2"),
        TileObject.Type.Blocker3 => new("pieces/coconut_3"),
        TileObject.Type.Blocker4 => new("pieces/cask_2"),
        TileObject.Type.Lava or TileObject.Type.LavaGoo => new("pieces/lava"),
        _ => new("pieces/rock"),
    };

    /// <summary>A box of this size with the goal's picture in it.</summary>
    public SceneObject AddTo(SceneObject parent, float size)
    {
        var box = parent.AddBox("Icon").Sized(size, size);
        if (Skin != null)
        {
            bool isPair = BesideSkin != null;
            if (isPair)
                AddFigure(box, BesideSkin!, size * 0.76f).At(size * 0.2f, size * 0.1f).IsFlipped = true;
            AddFigure(box, Skin, isPair ? size * 0.8f : size).At(isPair ? -size * 0.2f : 0, -size * 0.06f);
            return box;
        }

        foreach (string? picture in (string?[])[Picture, Cover])
        {
            if (picture != null)
                box.AddPicture(picture, picture).Fill().PreserveAspect = true;
        }

        return box;
    }

    /// <summary>Stands still like the pictures beside it. Big ones are drawn two and three cells large.</summary>
    private Figure AddFigure(SceneObject box, string skin, float size)
    {
        float height = skin switch
        {
            "vacuumhog_5" => 330,
            "grandhog_5" or "trufflehog_5" => 260,
            "hulvar" => 200,
            _ => 112,
        };
        var figure = box.AddCharacter(Picture, skin).Scaled(size / height);
        figure.TimeScale = 0;
        return figure;
    }
}
