using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A crowd in random outfits, each doing one thing after another. A tap calls others; T and F try one animation each.</summary>
public sealed class HatchlingsExhibit : Component
{
    public const string SceneName = "Hatchlings";

    private const int Columns = 3;
    private const int Rows = 4;

    private readonly List<SkeletonHatchlingGraphic> m_crowd = [];
    private List<string> m_tricks = [];

    public static void Build()
    {
        GameManagers.Spawn();
        var canvas = Canvas.Make("Background");
        canvas.Add(new DrawLayer { Layer = "Background" });
        canvas.AddShore();
        var exhibit = new HatchlingsExhibit();
        for (int i = 0; i < Columns * Rows; i++)
        {
            var place = new Vector2((i % Columns - (Columns - 1) / 2f) * 350, ((Rows - 1) / 2f - i / Columns) * 440 - 60);
            var graphic = canvas.AddBox($"Hatchling {i + 1}").Sized(320, 320).At(place.X, place.Y).Add<SkeletonHatchlingGraphic>();
            graphic.SkeletonGraphic.Object.Add(new TestHatchlingAnimations { animFrom = "CHEER", animTo = "LOOP_DANCE" });
            exhibit.m_crowd.Add(graphic);
        }

        canvas.Add(exhibit);
    }

    protected override void OnFirstRun()
    {
        // Only what leaves a hatchling where it stood, on its feet.
        m_tricks = [.. m_crowd[0].SkeletonGraphic.Data!.Animations.Select(static animation => animation.Name)
            .Where(static name => name is "TALK" or "CHEER" or "JUMP" or "LAUGH" || name.StartsWith("IDLE_ACTIVITY", StringComparison.Ordinal)
                || name.StartsWith("LOOP_SING", StringComparison.Ordinal) || name.Contains("DANC", StringComparison.Ordinal))];
        foreach (var graphic in m_crowd)
            graphic.SkeletonGraphic.Completed += _ => graphic.SetAnimation(0, LookRandom.Next(2) == 0 ? "LOOP_IDLE" : m_tricks[LookRandom.Next(m_tricks.Count)], true);
        CallOthers();
    }

    protected override void Tick()
    {
        if (World.Input.IsReleased)
            CallOthers();
    }

    private void CallOthers()
    {
        foreach (var graphic in m_crowd)
        {
            var hatchling = IslandData.Instance!.GetRandomHatchlingInfo(-1);
            graphic.SetHatchling(hatchling, hatchling.outfits[LookRandom.Next(hatchling.outfits.Count)]);
            graphic.SetAnimation(0, m_tricks[LookRandom.Next(m_tricks.Count)], true);
        }
    }
}
