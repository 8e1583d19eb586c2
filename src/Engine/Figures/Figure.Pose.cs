/*
 * Works out where each bone stands and which picture and colour each slot shows, and draws the
 * slots in their order. Changes only clear m_poseValid; the pose itself is computed by RefreshPose
 * when a place is next asked for, at most once until the flag is cleared again. It starts from the
 * rest, lays the skin's constant animations and then the tracks over it, and mixes in the pose
 * kept for a blend. ResetBones has to run after each change of rig or skin, because it sizes the
 * arrays that the other methods index by bone and slot.
 */
using System.Numerics;

namespace Plumora.Engine;

/// <summary>Where the bones are and what the slots show.</summary>
public sealed partial class Figure
{
    private const float BlendSeconds = 0.1f;

    private BonePose[] m_rest = [];
    private BonePose[] m_pose = [];
    private BonePose[] m_blendFrom = [];
    private Matrix3x2[] m_places = [];
    private (string? Name, FigurePart? Part)[] m_shown = [];
    /// <summary>
    /// Seconds left of the blend, counted down from BlendSeconds; at zero or below, m_blendFrom no
    /// longer counts.
    /// </summary>
    private float m_blendLeft;
    /// <summary>
    /// Clock of the skin's constant animations. It keeps growing, and readers take the remainder by
    /// each animation's length.
    /// </summary>
    private float m_age;
    private bool m_poseValid;

    /// <summary>
    /// Nothing of earlier animations is left: the next frame is built from the rest and from what plays then,
    /// reached by a short blend.
    /// </summary>
    public void SetSetupPose() => m_poseValid = false;

    /// <summary>A bone's place in the world; the object's own for an unknown bone.</summary>
    public Vector3 GetBonePosition(string bone)
    {
        int index = Data?.FindBone(bone) ?? -1;
        if (index < 0)
            return Transform.Position;
        RefreshPose();
        // Places are in the figure's own units and unmirrored, so scale and flip are applied here
        // just as Draw applies them.
        var place = m_places[index].Translation * UnitScale;
        return Transform.ToWorld(new Vector3(IsFlipped ? -place.X : place.X, place.Y, 0));
    }

    /// <summary>The picture that a slot shows now, or none.</summary>
    public FigurePart? GetPart(int slot)
    {
        // Later sources win: constant animations first, then the tracks by rising number. A source
        // without part keys for this slot leaves the earlier choice alone.
        string part = "";
        foreach (var animation in Skin?.Always ?? [])
            part = animation.FindSlot(slot)?.Part?.At(m_age % animation.Length) ?? part;
        for (int track = 0; track < m_tracks.Count; track++)
        {
            if (m_tracks[track] is { } entry)
                part = entry.Animation.FindSlot(slot)?.Part?.At(entry.PassTime) ?? part;
        }

        ref var shown = ref m_shown[slot];
        // Comparing references is enough: an equal name in another object merely costs one more
        // lookup. A fresh entry holds null, so the first call looks the part up.
        if (!ReferenceEquals(shown.Name, part))
            shown = (part, FindPart(slot, part));
        return shown.Part;
    }

    private FigurePart? FindPart(int slot, string part)
    {
        // "none" is tested before the lookup, or the slot's nameless entry would show instead of
        // nothing.
        if (part == "none" || Skin == null)
            return null;
        return Skin.Parts.TryGetValue((slot, part), out var found) || Skin.Parts.TryGetValue((slot, ""), out found)
            ? found : null;
    }

    protected internal override void Draw(DrawList list)
    {
        if (!IsVisible || Data == null || Skin == null)
            return;
        RefreshPose();
        float unit = UnitScale;
        // Vectors multiply from the left, so the mirroring happens in the figure's own space,
        // before the object's place is applied.
        var world = Matrix4x4.CreateScale(IsFlipped ? -unit : unit, unit, 1) * Transform.WorldMatrix;
        var slots = Data.SlotArray;
        for (int i = 0; i < slots.Length; i++)
        {
            if (GetPart(i) is not { } part || SpriteOf(part) is not { } sprite)
                continue;
            var color = slots[i].Color * Color * GetSlotColor(i);
            if (color.A <= 0)
                continue;
            list.Add(sprite, new Matrix4x4(GetPartPlace(i, part)) * world, color, slots[i].Blend, IsGrey);
        }
    }

    /// <summary>From a part's picture to the figure's own interface units.</summary>
    public Matrix3x2 GetPartPlace(int slot, FigurePart part)
    {
        RefreshPose();
        // First the part's pose against its bone, then the bone's place in the figure; swapped,
        // the part would not turn about its joint.
        return ToMatrix(part.Pose) * m_places[Data!.SlotArray[slot].Bone];
    }

    private static Sprite? SpriteOf(FigurePart part)
    {
        // The mark is set along with the result, so a picture that was not found is not sought
        // again at each draw.
        if (!part.IsSought)
        {
            part.IsSought = true;
            part.Sprite = Pictures.Get(part.Art);
        }

        return part.Sprite;
    }

    /// <summary>What the animations tint the slot with.</summary>
    public Color GetSlotColor(int slot)
    {
        // Colours replace one another rather than multiply: the last source with colour keys wins,
        // and white leaves the slot's own colour as it is.
        var color = Color.White;
        foreach (var animation in Skin?.Always ?? [])
        {
            if (animation.FindSlot(slot)?.Color is { } always)
                color = Color.FromVector(always.At(m_age % animation.Length));
        }

        for (int track = 0; track < m_tracks.Count; track++)
        {
            if (m_tracks[track] is { } entry && entry.Animation.FindSlot(slot)?.Color is { } keys)
                color = Color.FromVector(keys.At(entry.PassTime));
        }

        return color;
    }

    private void ResetBones()
    {
        var bones = Data?.BoneArray ?? [];
        if (m_rest.Length != bones.Length)
        {
            m_rest = new BonePose[bones.Length];
            m_pose = new BonePose[bones.Length];
            m_blendFrom = new BonePose[bones.Length];
            m_places = new Matrix3x2[bones.Length];
        }

        // Emptied even when the slot count stays the same, since the remembered parts belong to
        // the skin worn before.
        m_shown = new (string?, FigurePart?)[Data?.Slots.Count ?? 0];
        // A skin's bone pose replaces the rig's as a whole; FigureReader has already filled in the
        // values the skin left out.
        for (int i = 0; i < bones.Length; i++)
            m_rest[i] = Skin != null && Skin.Bones.TryGetValue(i, out var own) ? own : bones[i].Pose;
        m_poseValid = false;
    }

    /// <summary>
    /// Call this before m_tracks changes, because RefreshPose must still see the old animations.
    /// During a running blend it keeps the mixed pose, so a second change does not jump. With all
    /// tracks empty there is no blend, and the first animation starts at once.
    /// </summary>
    private void KeepPoseForBlend()
    {
        bool isFirst = true;
        for (int track = 0; track < m_tracks.Count; track++)
            isFirst &= m_tracks[track] == null;
        if (isFirst)
            return;
        RefreshPose();
        m_pose.CopyTo(m_blendFrom.AsSpan());
        m_blendLeft = BlendSeconds;
        m_poseValid = false;
    }

    private void StepAlways(float delta)
    {
        if (Skin is not { Always.Count: > 0 })
            return;
        m_age += delta;
        m_poseValid = false;
    }

    /// <summary>
    /// The step that uses up the time also clears the flag, so that the pose is built once more
    /// without any blend.
    /// </summary>
    private void StepBlend(float delta)
    {
        if (m_blendLeft <= 0)
            return;
        m_blendLeft -= delta;
        m_poseValid = false;
    }

    private void RefreshPose()
    {
        if (m_poseValid || Data == null)
            return;
        m_poseValid = true;
        m_rest.CopyTo(m_pose.AsSpan());
        foreach (var animation in Skin?.Always ?? [])
            Apply(animation, m_age % animation.Length);
        for (int track = 0; track < m_tracks.Count; track++)
        {
            if (m_tracks[track] is { } entry)
                Apply(entry.Animation, entry.PassTime);
        }

        // With 0.025 s left of 0.1 the share is 0.75: a quarter old pose, three quarters new.
        float share = Math.Clamp(1 - m_blendLeft / BlendSeconds, 0, 1);
        var bones = Data.BoneArray;
        // One pass suffices because FigureReader puts a parent before its children, so its place
        // is already computed here.
        for (int i = 0; i < bones.Length; i++)
        {
            if (share < 1)
                m_pose[i] = BonePose.Lerp(m_blendFrom[i], m_pose[i], share);
            var place = ToMatrix(m_pose[i]);
            m_places[i] = bones[i].Parent >= 0 ? place * m_places[bones[i].Parent] : place;
        }
    }

    private void Apply(FigureAnimation animation, float time)
    {
        foreach (var keys in animation.Bones)
        {
            // Starts from the rest, not from m_pose, so the last animation with keys for a bone
            // takes it whole. If track 1 only turns an arm that track 0 moves, the move is lost.
            // Turn and move are added to the rest, scale is multiplied: rest angle 10 and turn 30
            // give 40.
            var pose = m_rest[keys.Bone];
            if (keys.Turn != null)
                pose = pose with { Angle = pose.Angle + keys.Turn.At(time).X };
            if (keys.Move?.At(time) is { } move)
                pose = pose with { Position = pose.Position + new Vector2(move.X, move.Y) };
            if (keys.Scale?.At(time) is { } scale)
                pose = pose with { Scale = pose.Scale * new Vector2(scale.X, scale.Y) };
            m_pose[keys.Bone] = pose;
        }
    }

    private static Matrix3x2 ToMatrix(in BonePose pose)
    {
        var matrix = Matrix3x2.CreateScale(pose.Scale);
        if (pose.Angle != 0)
            matrix *= Matrix3x2.CreateRotation(pose.Angle * (MathF.PI / 180));
        // Set last and directly, so that scale and turn do not shift the bone's position.
        matrix.Translation = pose.Position;
        return matrix;
    }
}
