using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Covers a won level: clouds gather before a sky with a rainbow, and whoever lives with the player looks out of them.</summary>
public sealed class PartySky : Component
{
    private const float FadeSeconds = 0.6f;
    private const float GuestSize = 330;

    /// <summary>In the clouds, beside the result; the first two are seen in a narrow window, too.</summary>
    private static readonly Vector2[] s_places = [new(-350, -960), new(370, -970), new(1180, -910), new(-1220, -930), new(-2080, -960), new(2120, -950)];

    /// <summary>A wide window is too low for somebody below the result: there the first two stand as far out as this.</summary>
    private const float BesideResult = 780;

    private static readonly string[] s_moods = ["CHEER", "JUMP", "IDLE_LOVE", "LAUGH"];

    private SceneObject m_air = null!;
    private SceneObject m_guests = null!;
    private Animator m_clouds = null!;

    public static PartySky AddTo(SceneObject canvas)
    {
        var made = canvas.AddBox("Sky").Fill();
        var sky = made.Add<PartySky>();
        sky.m_air = made.AddBox("Air").Fill();
        sky.m_air.AddShore([new ShoreThing { Art = "base_party", Wide = true }]);
        var clouds = made.AddBox("Clouds").Fill();
        clouds.AddShore(ShoreThing.Read("shores/party/clouds"));
        sky.m_guests = clouds.Find("Front")!.AddBox("Guests").Sized(0, 0);
        sky.m_guests.SiblingIndex = 0;
        sky.m_clouds = made.Add<Animator>().Load("levelComplete");
        made.SetActive(false);
        return sky;
    }

    public void Gather()
    {
        Object.SetActive(true);
        StopAllRoutines();
        StartRoutine(Invite());
        m_clouds.SetTrigger("LevelComplete");
        m_clouds.ShowAtOnce();
        m_air.GetOrAdd<OpacityGroup>().Opacity = 0;
        m_air.FadeTo(1, FadeSeconds);
    }

    /// <summary>Somebody else each time, in what they wear at home. One a frame, or the sky would come with a jerk.</summary>
    private IEnumerator Invite()
    {
        m_guests.DestroyAllChildren(immediately: true);
        var residents = Inventory.Instance?.GetHatchlingItems().ToList() ?? [];
        bool isWide = World.Screen.WindowSize.X / World.Screen.PixelsPerUnit > 2 * (BesideResult + GuestSize / 2);
        foreach (var place in s_places)
        {
            if (residents.Count == 0)
                yield break;
            var item = residents[LookRandom.Next(residents.Count)];
            residents.Remove(item);
            if (IslandData.Instance?.GetHatchlingInfo(item.stringId) is not { } hatchling)
                continue;
            float x = isWide ? MathF.CopySign(MathF.Max(MathF.Abs(place.X), BesideResult), place.X) : place.X;
            var guest = m_guests.AddBox("Guest").Sized(GuestSize, GuestSize).Pivot(0.5f, 0).At(x, place.Y).Add<SkeletonHatchlingGraphic>();
            guest.SetHatchling(hatchling, item.outfitId);
            guest.SkeletonGraphic.SetAnimation(0, s_moods[LookRandom.Next(s_moods.Length)], true);
            guest.SkeletonGraphic.IsFlipped = place.X > 0;
            guest.AnimationTimescale = LookRandom.Range(0.85f, 1.05f);
            yield return null;
        }
    }
}
