using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>Lays out a copy of each character for each of its animations, and tells when all awaited events have come.</summary>
public sealed class IngameAnimationsSpawner : Component
{
    private const float Distance = 2.3f;
    private const float LabelHeight = 0.9f;

    public required SceneObject textLabel { get; init; }

    /// <summary>Awaited events that haven't come yet.</summary>
    public int totalEvents { get; private set; }

    protected override void OnFirstRun()
    {
        var rows = Object.GetAllBelow<IngameAnimationTestData>();
        for (int row = 0; row < rows.Count; row++)
        {
            for (int column = 0; column < rows[row].animations.Count; column++)
            {
                if (!string.IsNullOrEmpty(rows[row].animations[column]))
                    Place(rows[row], rows[row].animations[column], new Vector3(Distance * column, -Distance * row, 0));
            }
        }

        Log.Info("total events awaited = " + totalEvents);
        textLabel.SetActive(false);
        foreach (var row in Object.GetAllBelow<IngameAnimationTestData>())
            row.Object.SetActive(false);
    }

    private void Place(IngameAnimationTestData row, string animation, Vector3 place)
    {
        var copy = new SceneObject(row.Object.Name + " " + animation);
        copy.Transform.LocalPosition = place;
        var skeleton = copy.Add<Figure>().Load(row.skeleton.Data!.Name);
        if (row.skeleton.Skin is { } skin)
            skeleton.SetSkin(skin);
        skeleton.SetAnimation(0, animation, true);
        foreach (var awaited in row.animationEvents.Where(awaited => awaited.animation == animation))
            StartRoutine(TestAnimationEvent(skeleton, awaited.animationEvent));

        var like = textLabel.Get<Label>()!;
        var label = new SceneObject("Name of " + copy.Name);
        label.Transform.LocalPosition = place + new Vector3(0, LabelHeight, 0);
        label.Add(new Label { Text = animation, FontSize = like.FontSize, Color = like.Color });
    }

    /// <summary>One that is raised on every pass counts once.</summary>
    private IEnumerator TestAnimationEvent(Figure skeleton, string eventName)
    {
        totalEvents++;
        bool isRaised = false;
        skeleton.EventRaised += OnRaised;
        while (!isRaised)
            yield return null;
        skeleton.EventRaised -= OnRaised;
        totalEvents--;
        if (totalEvents == 0)
            Log.Info("all events OK");

        void OnRaised(TrackEntry entry, FigureEvent raised) => isRaised |= raised.Name == eventName;
    }
}
