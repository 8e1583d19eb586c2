using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The chests that quests and campaigns lead to. Each looks the same wherever it stands, and when it is opened.</summary>
public static class QuestChests
{
    /// <summary>Of one cell of the board, which is as large as a unit of the world.</summary>
    private const float SizeInRoom = 0.78f;

    private const float SizeOfGrand = 0.92f;

    /// <summary>A chest hangs on its middle; its foot is so far below.</summary>
    private const float FootBelow = 1;

    public static string SkinOf(ChestType type) => type switch
    {
        ChestType.SeasonStandard or ChestType.SeasonDig => "EventNormal",
        ChestType.SeasonGrand => "EventChallenge",
        ChestType.OffSeasonGrand => "OffSeasonGrandChest",
        ChestType.OffSeasonStandard or ChestType.OffSeasonDig => "BoxGold",
        _ => "BoxEvent",
    };

    /// <summary>Stands with its foot on its place, and can be tapped.</summary>
    public static Template InRoom(ChestType type) => type == ChestType.SeasonGrand
        ? SeasonGoalChestInRoom.Template
        : new Template("Chest", made =>
        {
            made.AddChest(type, SizeInRoom);
            made.Add(new TapTarget { Center = new Vector2(0, 0.8f), Size = new Vector2(2.1f, 1.7f) });
            made.Add<IslandTappableObjectController>();
        });

    /// <summary>About 250 wide, with its middle on its place.</summary>
    public static Template OnScreen(ChestType type) => new("Chest", made =>
    {
        made.Sized(250, 250);
        AddFigure(made.AddBox("Figure").Sized(0, 0), type);
    }, isRect: true);

    /// <summary>What is dug for stands deep in the sand.</summary>
    internal static Figure AddChest(this SceneObject made, ChestType type, float size = SizeOfGrand)
    {
        made.Add<DrawnAsOne>();
        var look = new SceneObject("Look", made);
        bool isBuried = type is ChestType.EventDig or ChestType.SeasonDig or ChestType.OffSeasonDig;
        var body = new SceneObject("Figure", look);
        body.Transform.SetScale(size);
        body.Transform.LocalPosition = new Vector3(0, (isBuried ? FootBelow + 0.06f : FootBelow) * size, 0);
        body.Transform.LocalAngle = isBuried ? 6 : 0;
        var figure = AddFigure(body, type);
        if (isBuried)
            look.AddThing(new RoomThing { Art = "seasons/sand_heap", Scale = 1.45f });
        return figure;
    }

    private static Figure AddFigure(SceneObject body, ChestType type)
    {
        var figure = body.Add<Figure>().Load("chest", SkinOf(type));
        figure.SetAnimation(0, "NoAnimation", loop: true);
        return figure;
    }
}
