/*
 * Lines members up one after another, with one code path for rows and columns: Along and Across
 * pick the axis, and Join turns the pair back into x and y. Measure tells the size needed, and
 * Place hands the room that is left to members with a share.
 */
using System.Numerics;

namespace Plumora.Engine;

/// <summary>A row, or a column.</summary>
public sealed class LineLayout : LayoutGroup
{
    public bool IsColumn { get; set; }

    /// <summary>Children are as high as the row, or as wide as the column.</summary>
    public bool StretchAcross { get; set; }

    protected override int ReadState() => HashCode.Combine(base.ReadState(), IsColumn, StretchAcross);

    protected override Vector2 Measure(List<UIRect> members, Vector2 room)
    {
        float along = Gap * Math.Max(0, members.Count - 1), across = 0, shares = 0;
        foreach (var member in members)
        {
            float share = ShareOf(member);
            shares += share;
            if (share <= 0)
                along += Along(member.Size);
            across = Math.Max(across, Across(member.Size));
        }

        // Members with a share add no length of their own above; they make the line take at least
        // the whole room.
        if (shares > 0)
            along = Math.Max(along, Along(room));
        return Join(along, StretchAcross ? Math.Max(across, Across(room)) : across);
    }

    protected override void Place(List<UIRect> members, Vector2 room, Vector2 start)
    {
        float shares = 0, rest = Along(room) - Gap * Math.Max(0, members.Count - 1);
        foreach (var member in members)
        {
            float share = ShareOf(member);
            shares += share;
            if (share <= 0)
                rest -= Along(member.Size);
        }

        float line = Across(Measure(members, room));
        // Offsets count downwards while an Alignment.Y of 1 means top, so a row turns it round.
        float at = Along(start), side = IsColumn ? Alignment.X : 1 - Alignment.Y;
        foreach (var member in members)
        {
            float share = ShareOf(member);
            // With a room of 300, two gaps of 10 and a fixed member of 100, rest is 180; shares 1
            // and 2 get 60 and 120. An overfull line gives them 0.
            float along = share > 0 ? Math.Max(0, rest * share / shares) : Along(member.Size);
            float across = StretchAcross ? line : Across(member.Size);
            Put(member, Join(at, Across(start) + (line - across) * side), Join(along, across));
            at += along + Gap;
        }
    }

    private float Gap => Along(Spacing);

    private float Along(Vector2 size) => IsColumn ? size.Y : size.X;

    private float Across(Vector2 size) => IsColumn ? size.X : size.Y;

    private Vector2 Join(float along, float across) => IsColumn ? new Vector2(across, along) : new Vector2(along, across);
}
