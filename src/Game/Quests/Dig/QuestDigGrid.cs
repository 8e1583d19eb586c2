using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Quests;

/// <summary>The cells that a dig uncovers one by one: 9, 16 or 25 of them, counted row by row.</summary>
public sealed partial class QuestDigGrid : Component
{
    /// <summary>What stands ready in the scene.</summary>
    private const int MostRows = 5;

    private const int Cover = 0, Hole = 1, Highlight = 2;

    public float m_highlightAppearTime = 0.5f;
    public float m_highlightTileAppearDelay = 0.02f;
    public float m_scaleTime = 0.5f;
    public float m_scaleFactor = 1.05f;
    public float m_tileColliderRadius = 0.4f;

    private readonly List<SceneObject> m_tiles = [];
    private float m_origHighlightScale = -1;
    private bool moveDone;

    public int NumRows { get; private set; } = MostRows;

    public int NumCols { get; private set; } = MostRows;

    public int HoleCount { get; private set; } = MostRows * MostRows;

    public event Action<int>? OnTileTapped;

    /// <summary>One entry for each cell; other numbers than those of a square field leave all as it is.</summary>
    public void Setup(bool[] initiallyDug)
    {
        int side = (int)MathF.Sqrt(initiallyDug.Length);
        if (side is < 3 or > MostRows || side * side != initiallyDug.Length)
        {
            Log.Error($"QuestDigGrid :: {initiallyDug.Length} cells are no field");
            return;
        }

        CollectTiles(side, side);
        for (int i = 0; i < m_tiles.Count; i++)
        {
            SetHoleDug(i, initiallyDug[i]);
            if (!initiallyDug[i])
                SetupCollider(i);
            LightOf(i).Opacity = 0;
        }
    }

    public void CollectTiles(int numRows, int numCols)
    {
        (NumRows, NumCols, HoleCount) = (numRows, numCols, numRows * numCols);
        m_tiles.Clear();
        for (int row = 0; row < MostRows; row++)
        {
            for (int column = 0; column < MostRows; column++)
            {
                var tile = Object.Children[row].Children[column];
                bool isUsed = row < numRows && column < numCols;
                tile.SetActive(isUsed);
                if (!isUsed)
                    continue;
                m_tiles.Add(tile);
                if (m_origHighlightScale < 0)
                    m_origHighlightScale = tile.Children[Highlight].Transform.LocalScale.X;
            }
        }

        if (moveDone || numRows == MostRows && numCols == MostRows)
            return;
        moveDone = true;
        // Fewer cells are larger, and stand in the middle.
        float scale = SizeOf(numRows);
        var size = Get<CylinderGizmo>()!.Size / MostRows * scale;
        Transform.LocalPosition += new Vector3(size.X * (0.25f + (MostRows - numRows) * 0.5f), 0, -size.Z * (MostRows - numCols) * 0.5f);
        Transform.SetScale(scale);
    }

    public void SetupCollider(int tile)
    {
        m_tiles[tile].Add(new TapTarget { Radius = m_tileColliderRadius });
        m_tiles[tile].GetOrAdd<IslandTappableObjectController>().OnTapEvent += () => OnTileTapped?.Invoke(tile);
    }

    public void SetHoleDug(int index, bool dug)
    {
        m_tiles[index].Children[Cover].SetActive(!dug);
        m_tiles[index].Children[Hole].SetActive(dug);
    }

    public bool IsHoleDug(int index) => m_tiles[index].Children[Hole].ActiveSelf;

    /// <summary>The sand is still on it.</summary>
    public bool GetHoleDug(int index) => m_tiles[index].Children[Cover].ActiveSelf;

    /// <summary>Where a dug cell's rewards come out.</summary>
    public Transform GetHole(int index) => m_tiles[index].Children[Cover].Transform;

    public Vector3 GetTilePosition(int index) => m_tiles[index].Transform.Position;

    public Vector3 GetHatchlingPositionForTile(int index) => GetTilePosition(index) + new Vector3(0, 0.2f, 0.2f);

    public int[] BuildListOfUndugTiles() => [.. Enumerable.Range(0, m_tiles.Count).Where(index => !IsHoleDug(index))];

    /// <summary>Where one may dig. The last cell lights up first.</summary>
    public void ShowHighlight()
    {
        for (int i = 0; i < m_tiles.Count; i++)
        {
            var light = Rest(i);
            if (IsHoleDug(i))
                continue;
            Fade(i, 1);
            light.ScaleTo(m_origHighlightScale * m_scaleFactor, m_scaleTime).SetLoops(-1);
        }
    }

    /// <summary>All but one, or really all when that is -1.</summary>
    public void HideHighlight(int exceptIndex)
    {
        for (int i = 0; i < m_tiles.Count; i++)
        {
            if (i == exceptIndex)
                continue;
            Rest(i);
            Fade(i, 0);
        }
    }

    private Picture LightOf(int index) => m_tiles[index].Children[Highlight].Get<Picture>()!;

    private SceneObject Rest(int index)
    {
        var light = m_tiles[index].Children[Highlight];
        light.StopTweens();
        light.Transform.SetScale(m_origHighlightScale);
        return light;
    }

    private void Fade(int index, float opacity) =>
        LightOf(index).FadeTo(opacity, m_highlightAppearTime).SetDelay(m_highlightTileAppearDelay * (m_tiles.Count - 1 - index));
}
