using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Where everything lies on the way down. Heights are counted downwards from the top of the map.</summary>
public sealed partial class PopupHatchlingDive
{
    /// <summary>Above the first segment, and below the last one.</summary>
    private const float Margin = 700;

    private const int SlotsOfSegment = 6;
    private const int LevelsWithSegments = 2 * SlotsOfSegment;

    private readonly List<MapItem> m_mapItems = [];

    private float m_segmentTop;
    private float m_scrollViewContentHeight;

    /// <summary>Half the view above it, as far as the map goes.</summary>
    public float GetScrollPos(int index)
    {
        if (m_mapItems.Count == 0)
            return 0;
        float wanted = m_mapItems[Math.Clamp(index, 0, m_mapItems.Count - 1)].MapPos.Y - Rect.Height * 0.5f;
        return Math.Clamp(wanted, 0, Math.Max(0, m_scrollViewContentHeight - Scroller.Rect.Height));
    }

    private void InitMap()
    {
        if (Dive?.Data is not { } dive)
            return;
        m_hatchlingDiveData = dive;
        m_isClearAll = dive.IsClearAll;
        Clear();
        m_segmentTop = m_scrollViewContentHeight = Margin;
        int levels = dive.levelNames.Length;
        int segments = levels >= LevelsWithSegments ? levels / SlotsOfSegment - 1 : 0;
        for (int i = 0; i < segments; i++)
            Place(AddPiece(SlotsOfSegment, isToTheLeft: i % 2 == 1), SlotsOfSegment);
        int left = levels - m_mapItems.Count;
        var end = AddPiece(levels % SlotsOfSegment + SlotsOfSegment, isToTheLeft: segments % 2 == 1);
        Place(end, left);

        int progress = Dive.GetHatchlingDiveProgress();
        foreach (var node in m_mapItems)
            node.UpdateProgress(progress);
        m_scrollViewContentHeight += Margin;
        m_mapItemParent.Sized(MapItemPos.Width, m_scrollViewContentHeight - Margin);
        Scroller.Content.Size = Scroller.Content.Size with { Y = m_scrollViewContentHeight };
        m_floor.LeadFrom(end);
        Cave.Fill(m_scrollViewContentHeight);
        SetupHatchlingAnim(progress);
        ShowGrandChest(dive.grandChestClaimed);
        m_buttonPlay.Object.SetActive(!m_isClearAll);
    }

    private void Clear()
    {
        TakeOff();
        m_mapItems.Clear();
        m_mapItemParent.DestroyAllChildren(immediately: true);
    }

    private MapItemPos AddPiece(int slots, bool isToTheLeft)
    {
        var piece = MapItemPos.MakeTemplate(slots, isToTheLeft).Copy<MapItemPos>(m_mapItemParent);
        piece.Object.Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -m_segmentTop);
        return piece;
    }

    /// <summary>A short way on a long piece takes wider steps, so that it still ends at the great chest.</summary>
    private void Place(MapItemPos piece, int levels)
    {
        for (int k = 0; k < levels; k++)
        {
            var slot = piece.ListPos[(k + 1) * piece.ListPos.Count / levels - 1];
            InitMapItem(slot, m_mapItems.Count, piece.GetMapPos(slot, m_segmentTop));
        }

        m_segmentTop += piece.Rect.Height;
        m_scrollViewContentHeight += piece.Rect.Height;
    }

    private void InitMapItem(SceneObject slot, int levelIndex, Vector2 position)
    {
        var node = MapItem.Template.Copy<MapItem>(slot);
        node.Setup(levelIndex);
        node.MapPos = position;
        m_mapItems.Add(node);
        if (m_hatchlingDiveData!.GetSmallChestInfo(levelIndex) is not { } info)
            return;
        var chest = SmallChest.Template.Copy<SmallChest>(slot.Find("ChestPos") ?? slot);
        chest.Object.Name = "SmallChest_" + levelIndex;
        chest.SetChestData(info);
        node.SmallChest = chest;
        if (slot.Find("LinkPos") is { } link)
            link.AddPicture("Link", "dive/link").Object.SiblingIndex = 0;
    }

    /// <summary>Of the node, where the hatchling's own place is counted.</summary>
    private Vector3 GetPosMapItem(int index)
    {
        var place = Scroller.Content.FromWorld(m_mapItems[Math.Clamp(index, 0, m_mapItems.Count - 1)].Transform.Position);
        return place with { Z = 0 };
    }

    /// <summary>Out of the view when the way has come far.</summary>
    private Vector3 GetStartDropPos(int progress)
    {
        float scrolled = GetScrollPos(progress);
        return new Vector3(0, -HatchlingStart < scrolled - 100 ? 100 - scrolled : HatchlingStart, 0);
    }
}
