using System.Reflection;
using System.Runtime.InteropServices;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

/// <summary>What fills the memory: two totals at once, and the largest things of each kind in the log.</summary>
public sealed partial class DebugPanel
{
    private const long MegaByte = 1048576;
    private const int BytesAPixel = 4, BytesASample = 2, BytesOfHead = 16;

    private readonly record struct MemItem(string name, long sizeBytes);

    public static void MemUsage()
    {
        PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open(
            $"TotAlloc: {NiceifyBytes(GC.GetTotalMemory(false))}\nTotReserved: {NiceifyBytes(Environment.WorkingSet)}\nSee debug log for details.", "Memory");
        var objects = World.Current.Scenes.Roots.SelectMany(static root => root.GetAllBelow<Component>(includeHidden: true)).GroupBy(static part => part.Object).ToArray();
        PrintMemForType("SceneObject", objects.Select(static parts => new MemItem(parts.Key.Name, SizeOf(typeof(SceneObject)))));
        PrintMemForType("Component", objects.SelectMany(static parts => parts).Select(static part => new MemItem(part.Object.Name, SizeOf(part.GetType()))));
        PrintMemForType("Picture", Pictures.Known.Select(Pictures.Get).OfType<Sprite>().Select(static sprite =>
            new MemItem(sprite.Name, (long)(sprite.Size.X * sprite.Size.Y) * BytesAPixel)));
        PrintMemForType("Sound", (World.Current.Scenes.FindComponent<SoundSystem>()?.Bank.Clips ?? []).Where(static clip => clip.IsLoaded)
            .Select(static clip => new MemItem(clip.Name, (long)(clip.Seconds * AudioClip.SampleRate) * BytesASample)));
        PrintMemForType("Figure", FigureLibrary.Known.Select(static figure => new MemItem(figure, World.Current.Content.ReadText($"figures/{figure}.json")?.Length ?? 0)));
    }

    private static void PrintMemForType(string kind, IEnumerable<MemItem> items)
    {
        var all = items.ToArray();
        var big = all.Where(static item => item.sizeBytes >= MegaByte).OrderByDescending(static item => item.sizeBytes).ToArray();
        Log.Info($"Stats for {kind}({all.Length} objects)");
        Log.Info($"Total {all.Sum(static item => item.sizeBytes) / MegaByte} MB TotalBig {big.Sum(static item => item.sizeBytes) / MegaByte} MB");
        foreach (var (name, size) in big)
            Log.Info($"{name} using {size / MegaByte} Megabytes ({size}B)");
    }

    /// <summary>Of the object alone, without what it points to.</summary>
    private static long SizeOf(Type type)
    {
        long size = BytesOfHead;
        for (var from = type; from != null; from = from.BaseType)
        {
            size += from.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Sum(static field => field.FieldType.IsPrimitive ? Marshal.SizeOf(field.FieldType) : IntPtr.Size);
        }

        return size;
    }
}
