/*
 * Holds the pieces of one type that a shuffle can hand out, and ranks such lists by size.
 * CollectMatchables adds the matchable top pieces and then strips those that weren't lifted. After
 * that, placing takes pieces from the end, and a match that is undone adds them back.
 */
namespace Plumora.Board;

public sealed partial class GridShuffler
{
    /// <summary>The lifted pieces of one type.</summary>
    public sealed class TileObjectList(TileObject.Type type) : IComparable, IComparable<TileObjectList>
    {
        private readonly List<TileObject> m_tileObjects = [];

        public TileObject.Type Type => type;

        public int Count => m_tileObjects.Count;

        public void Add(TileObject tileObject)
        {
            // Pieces are added cell by cell, so one met in several cells must count only once.
            if (!m_tileObjects.Contains(tileObject))
            {
                m_tileObjects.Add(tileObject);
            }
        }

        public TileObject? Pop()
        {
            if (m_tileObjects.Count == 0)
            {
                return null;
            }

            var last = m_tileObjects[^1];
            m_tileObjects.RemoveAt(m_tileObjects.Count - 1);
            return last;
        }

        /// <summary>Removes the last piece that can be part of a match; dry ones can't.</summary>
        public TileObject? PopForMatch()
        {
            // Dry pieces are passed over and stay: from [A, B, dry C] this takes B.
            int last = m_tileObjects.FindLastIndex(static tileObject => !tileObject.IsDry);
            if (last < 0)
            {
                return null;
            }

            var tileObject = m_tileObjects[last];
            m_tileObjects.RemoveAt(last);
            return tileObject;
        }

        public void RemoveStaticObjects() => m_tileObjects.RemoveAll(static tileObject => !tileObject.CanMove);

        public void RemoveObjectsInIce() => m_tileObjects.RemoveAll(static tileObject => tileObject.IsInIce);

        public int CompareTo(object? obj) => obj switch
        {
            null => CompareTo((TileObjectList?)null),
            TileObjectList list => CompareTo(list),
            _ => throw new ArgumentException("Comparing TileObjectList against invalid object"),
        };

        public int CompareTo(TileObjectList? other)
        {
            if (other is null)
            {
                // The cast selects the overload whose first argument is the message; with one
                // string it would be the parameter name.
                throw new ArgumentNullException("Comparing TileObjectList against null", (Exception?)null);
            }

            // The swapped operands put longer lists first: for counts 5 and 2, 2.CompareTo(5) is
            // negative. Type settles ties.
            return Count != other.Count ? other.Count.CompareTo(Count) : Type.CompareTo(other.Type);
        }
    }
}
