using System.Numerics;
using System.Runtime.InteropServices;

namespace Plumora.Board;

/// <summary>
/// The one sort of the board model. Some orderings of the rules have ties or contradict themselves, so a replay
/// comes out the same only as long as the steps of the sort stay the same; never swap it for the base library's.
/// </summary>
public static class BoardSort
{
    private const int InsertionSortLimit = 16;

    public static void Sort<T>(List<T> list) where T : IComparable<T> => Sort(list, Comparer<T>.Default);

    public static void Sort<T>(List<T> list, IComparer<T> comparer) => Sort(CollectionsMarshal.AsSpan(list), comparer);

    public static void Sort<T>(Span<T> items, IComparer<T> comparer)
    {
        if (items.Length > 1)
        {
            SortRun(items, 2 * (BitOperations.Log2((uint)items.Length) + 1), comparer);
        }
    }

    private static void SortRun<T>(Span<T> items, int depthLimit, IComparer<T> comparer)
    {
        while (items.Length > 1)
        {
            if (items.Length <= InsertionSortLimit)
            {
                SortShortRun(items, comparer);
                return;
            }

            if (depthLimit == 0)
            {
                HeapSort(items, comparer);
                return;
            }

            depthLimit--;
            int pivot = Partition(items, comparer);
            SortRun(items[(pivot + 1)..], depthLimit, comparer);
            items = items[..pivot];
        }
    }

    private static void SortShortRun<T>(Span<T> items, IComparer<T> comparer)
    {
        switch (items.Length)
        {
            case 2:
                SwapIfGreater(items, 0, 1, comparer);
                break;
            case 3:
                SwapIfGreater(items, 0, 1, comparer);
                SwapIfGreater(items, 0, 2, comparer);
                SwapIfGreater(items, 1, 2, comparer);
                break;
            default:
                InsertionSort(items, comparer);
                break;
        }
    }

    private static void SwapIfGreater<T>(Span<T> items, int a, int b, IComparer<T> comparer)
    {
        if (comparer.Compare(items[a], items[b]) > 0)
        {
            (items[a], items[b]) = (items[b], items[a]);
        }
    }

    private static void InsertionSort<T>(Span<T> items, IComparer<T> comparer)
    {
        for (int i = 1; i < items.Length; i++)
        {
            var item = items[i];
            int j = i - 1;
            while (j >= 0 && comparer.Compare(item, items[j]) < 0)
            {
                items[j + 1] = items[j];
                j--;
            }

            items[j + 1] = item;
        }
    }

    private static int Partition<T>(Span<T> items, IComparer<T> comparer)
    {
        int last = items.Length - 1;
        int middle = last >> 1;
        SwapIfGreater(items, 0, middle, comparer);
        SwapIfGreater(items, 0, last, comparer);
        SwapIfGreater(items, middle, last, comparer);

        var pivot = items[middle];
        int pivotPlace = last - 1;
        (items[middle], items[pivotPlace]) = (items[pivotPlace], items[middle]);

        // The bounds matter only for a comparer that contradicts itself: there the pivot doesn't stop the walk.
        int left = 0;
        int right = pivotPlace;
        while (left < right)
        {
            while (left < pivotPlace && comparer.Compare(items[++left], pivot) < 0)
            {
            }

            while (right > 0 && comparer.Compare(pivot, items[--right]) < 0)
            {
            }

            if (left >= right)
            {
                break;
            }

            (items[left], items[right]) = (items[right], items[left]);
        }

        (items[left], items[pivotPlace]) = (items[pivotPlace], items[left]);
        return left;
    }

    private static void HeapSort<T>(Span<T> items, IComparer<T> comparer)
    {
        for (int i = items.Length >> 1; i >= 1; i--)
        {
            SiftDown(items, i, items.Length, comparer);
        }

        for (int i = items.Length; i > 1; i--)
        {
            (items[0], items[i - 1]) = (items[i - 1], items[0]);
            SiftDown(items, 1, i - 1, comparer);
        }
    }

    private static void SiftDown<T>(Span<T> items, int place, int count, IComparer<T> comparer)
    {
        var item = items[place - 1];
        while (place <= count >> 1)
        {
            int child = 2 * place;
            if (child < count && comparer.Compare(items[child - 1], items[child]) < 0)
            {
                child++;
            }

            if (comparer.Compare(item, items[child - 1]) >= 0)
            {
                break;
            }

            items[place - 1] = items[child - 1];
            place = child;
        }

        items[place - 1] = item;
    }
}
