using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class QuestDigGrid
{
    /// <summary>World units from cell to cell: to the right, and away from the player.</summary>
    private const float Width = 1.06f, Depth = 1.6f;

    private const int OrderOnSand = 2000;

    public static Template Template { get; } = new("Dig", static made =>
    {
        for (int row = 0; row < MostRows; row++)
        {
            var line = new SceneObject("Row", made);
            for (int column = 0; column < MostRows; column++)
                AddTile(line, new Vector3((column - (MostRows - 1) / 2f - 0.25f) * Width, 0, ((MostRows - 1) / 2f - row) * Depth), row, column);
        }

        made.Add(new CylinderGizmo { Size = new Vector3(MostRows * Width, 0, MostRows * Depth) });
        made.Add<QuestDigGrid>();
    });

    private static float SizeOf(int rows) => rows switch { 3 => 1.34f, 4 => 1.14f, _ => 1 };

    private static void AddTile(SceneObject line, Vector3 place, int row, int column)
    {
        var tile = new SceneObject("Tile", line);
        tile.Transform.LocalPosition = place;
        tile.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        bool isFlipped = (row * 3 + column * 5) % 2 == 1;
        AddLook(tile, "Cover", "dig/heap", 0.62f, OrderOnSand + 2).FlipX = isFlipped;
        AddLook(tile, "Hole", "dig/hole", 0.62f, OrderOnSand + 1).Object.SetActive(false);
        AddLook(tile, "Highlight", "dig/ring", 0.54f, OrderOnSand + 3);
    }

    private static Picture AddLook(SceneObject tile, string name, string art, float scale, int order)
    {
        var look = new SceneObject(name, tile);
        look.Transform.SetScale(scale);
        look.Add(new DrawLayer { Layer = "Ground", Order = order });
        return look.Add(new Picture { Sprite = Pictures.Get(art) });
    }
}
