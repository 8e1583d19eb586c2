using System.Numerics;

namespace Plumora.Engine;

/// <summary>A bone's place against its parent, in interface units and degrees.</summary>
public readonly record struct BonePose(Vector2 Position, float Angle, Vector2 Scale)
{
    public static readonly BonePose Rest = new(Vector2.Zero, 0, Vector2.One);

    public static BonePose Lerp(in BonePose from, in BonePose to, float share) => new(
        Vector2.Lerp(from.Position, to.Position, share),
        from.Angle + (to.Angle - from.Angle) * share,
        Vector2.Lerp(from.Scale, to.Scale, share));
}

public sealed record FigureBone(string Name, int Parent, BonePose Pose);

/// <summary>A place for one picture at a time. Slots are drawn in their order, the first behind.</summary>
public sealed record FigureSlot(string Name, int Bone, Color Color, BlendMode Blend);

/// <summary>A picture as a skin hangs it into a slot.</summary>
public sealed record FigurePart(string Art, BonePose Pose)
{
    internal Sprite? Sprite { get; set; }
    internal bool IsSought { get; set; }
}

public readonly record struct FigureEvent(float Time, string Name);

/// <summary>
/// What the slots show: a map of slot and part name to a picture, where a character's bones differ from the rig's,
/// and what never stops moving on it, such as a propeller.
/// </summary>
public sealed class FigureSkin(string name)
{
    public string Name { get; } = name;
    public Dictionary<(int Slot, string Part), FigurePart> Parts { get; } = [];
    public Dictionary<int, BonePose> Bones { get; } = [];
    public List<FigureAnimation> Always { get; } = [];

    /// <summary>One skin of several; where they differ, the later wins.</summary>
    public static FigureSkin Merge(params ReadOnlySpan<FigureSkin> skins)
    {
        var merged = new FigureSkin(skins.Length > 0 ? skins[^1].Name : "");
        foreach (var skin in skins)
            merged.PutOn(skin);

        return merged;
    }

    /// <summary>Where they differ, the other one holds.</summary>
    public void PutOn(FigureSkin skin)
    {
        foreach (var (place, part) in skin.Parts)
            Parts[place] = part;
        foreach (var (bone, pose) in skin.Bones)
            Bones[bone] = pose;
        foreach (var animation in skin.Always)
        {
            if (!Always.Contains(animation))
                Always.Add(animation);
        }
    }
}

/// <summary>What a bone does over time, on top of its rest: turned by, moved by, scaled by.</summary>
public sealed record BoneKeys(int Bone, KeyTrack? Turn, KeyTrack? Move, KeyTrack? Scale);

public sealed record SlotKeys(int Slot, NameTrack? Part, KeyTrack? Color);

public sealed class FigureAnimation(string name, float length, BoneKeys[] bones, SlotKeys[] slots, FigureEvent[] events)
{
    public string Name { get; } = name;

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; } = length;

    public IReadOnlyList<FigureEvent> Events => events;

    internal BoneKeys[] Bones => bones;
    internal SlotKeys[] Slots => slots;
    internal FigureEvent[] EventKeys => events;

    internal SlotKeys? FindSlot(int slot)
    {
        foreach (var keys in slots)
        {
            if (keys.Slot == slot)
                return keys;
        }

        return null;
    }

    public FigureEvent? FindEvent(string eventName)
    {
        foreach (var found in events)
        {
            if (found.Name == eventName)
                return found;
        }

        return null;
    }
}

/// <summary>One rig with everything that can be done with it; shared by all figures that stand on it.</summary>
public sealed class FigureData(string name, FigureBone[] bones, FigureSlot[] slots)
{
    private readonly Dictionary<string, FigureSkin> m_skins = [];
    private readonly Dictionary<string, FigureAnimation> m_animations = [];

    public string Name { get; } = name;
    public IReadOnlyList<FigureSlot> Slots => slots;
    public IReadOnlyCollection<FigureSkin> Skins => m_skins.Values;
    public IReadOnlyCollection<FigureAnimation> Animations => m_animations.Values;

    internal FigureBone[] BoneArray => bones;
    internal FigureSlot[] SlotArray => slots;

    public int FindBone(string boneName) => Array.FindIndex(bones, bone => bone.Name == boneName);

    public int FindSlot(string slotName) => Array.FindIndex(slots, slot => slot.Name == slotName);

    public FigureSkin? FindSkin(string skinName) => m_skins.GetValueOrDefault(skinName);

    public FigureAnimation? FindAnimation(string animationName) => m_animations.GetValueOrDefault(animationName);

    internal void Add(FigureSkin skin) => m_skins[skin.Name] = skin;

    internal void Add(FigureAnimation animation) => m_animations[animation.Name] = animation;
}
