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

    /// <summary>In the clouds, beside the result.</summary>
    private static readonly Vector2[] s_places = [new(-780, -985), new(780, -990), new(1180, -1035), new(-1220, -1080), new(-2080, -1055), new(2120, -1055)];

    /// <summary>Where a narrow window has no room there, the first two look out below the result.</summary>
    private static readonly Vector2[] s_placesBelow = [new(-380, -1038), new(350, -1054)];

    /// <summary>From the lower edge of the screen to the tops of nearly all hats.</summary>
    private const float HatsOfGuests = 394;

    private static readonly string[] s_moods = ["CHEER", "JUMP", "IDLE_LOVE", "LAUGH"];

    /// <summary>For whoever has the result right above their hat, and would jump behind it.</summary>
    private static readonly string[] s_moodsBelow = ["LOOP_DANCE", "LOOP_SING_2_PLAYFUL", "IDLE_LOVE", "LAUGH"];

    private SceneObject m_air = null!;
    private SceneObject m_guests = null!;
    private Animator m_clouds = null!;

    /// <summary>How much of the screen's lower end belongs to the guests; nothing where they all stand beside the result.</summary>
    public static float HeightOfGuests(GameScreen screen) => HasRoomBeside(screen) ? 0 : HatsOfGuests;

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

    protected override void OnEnabled() => World.Screen.Resized += PlaceGuests;

    protected override void OnDisabled() => World.Screen.Resized -= PlaceGuests;

    private static bool HasRoomBeside(GameScreen screen) => screen.WindowSize.X / screen.PixelsPerUnit > 2 * s_places[1].X + GuestSize;

    /// <summary>Somebody else each time, in what they wear at home. One a frame, or the sky would come with a jerk.</summary>
    private IEnumerator Invite()
    {
        m_guests.DestroyAllChildren(immediately: true);
        var residents = Inventory.Instance?.GetHatchlingItems().ToList() ?? [];
        while (residents.Count > 0 && m_guests.Children.Count < s_places.Length)
        {
            var item = residents[LookRandom.Next(residents.Count)];
            residents.Remove(item);
            if (IslandData.Instance?.GetHatchlingInfo(item.stringId) is not { } hatchling)
                continue;
            string[] moods = m_guests.Children.Count < s_placesBelow.Length ? s_moodsBelow : s_moods;
            var guest = m_guests.AddBox("Guest").Sized(GuestSize, GuestSize).Pivot(0.5f, 0).Add<SkeletonHatchlingGraphic>();
            PlaceGuests();
            guest.SetHatchling(hatchling, item.outfitId);
            guest.SkeletonGraphic.SetAnimation(0, moods[LookRandom.Next(moods.Length)], true);
            guest.SkeletonGraphic.IsFlipped = guest.Rect.AnchoredPosition.X > 0;
            guest.AnimationTimescale = LookRandom.Range(0.85f, 1.05f);
            yield return null;
        }
    }

    private void PlaceGuests()
    {
        bool isWide = HasRoomBeside(World.Screen);
        for (int i = 0; i < m_guests.Children.Count; i++)
        {
            var place = isWide || i >= s_placesBelow.Length ? s_places[i] : s_placesBelow[i];
            m_guests.Children[i].At(place.X, place.Y);
        }
    }
}
