using Plumora.Engine;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

/// <summary>Hatchlings of the room can play parts in a lesson's scene.</summary>
public abstract partial class TutorialBase
{
    /// <summary>A part that is played by a hatchling who lives here, from a place of its own.</summary>
    private const string MainGroup = "Main Hatchling Group";
    private const string MainPlace = "InitialPointMain";
    private const string DanceGroup = "Dance Hatchling Group";
    private const string DancePlace = "InitialPointDance";

    public Cutscene? StartCutscene(SceneObject root, Action? onFinished, HatchlingBT main, HatchlingBT? dancing = null)
    {
        var cutscene = SetUpCutscene(root, onFinished, main, dancing);
        cutscene?.Play();
        return cutscene;
    }

    /// <summary>Everything stands ready; the scene only has to be played.</summary>
    public Cutscene? SetUpCutscene(SceneObject root, Action? onFinished, HatchlingBT main, HatchlingBT? dancing = null)
    {
        root.SetActive(true);
        if (root.GetBelow<Cutscene>() is not { } cutscene)
            return null;
        TakePart(cutscene, root, main, MainGroup, MainPlace);
        if (dancing != null && cutscene.FindGroup(DanceGroup) != null)
            TakePart(cutscene, root, dancing, DanceGroup, DancePlace);
        else
            dancing = null;
        cutscene.Finished += OnFinished;
        return cutscene;

        void OnFinished()
        {
            cutscene.Finished -= OnFinished;
            root.SetActive(false);
            LeavePart(main);
            if (dancing != null)
                LeavePart(dancing);
            onFinished?.Invoke();
        }
    }

    private static void TakePart(Cutscene cutscene, SceneObject root, HatchlingBT hatchling, string group, string place)
    {
        hatchling.IsExternalAnimation = true;
        hatchling.IsExternalSpeechEnabled = false;
        if (root.FindDeep(place) is { } start)
            hatchling.Transform.Position = start.Transform.Position;
        if (cutscene.FindGroup(group) is not { } part)
            return;
        part.Actor?.SetActive(false);
        part.Actor = hatchling.Object;
    }

    private static void LeavePart(HatchlingBT hatchling)
    {
        if (!hatchling.IsAlive)
            return;
        hatchling.ClearSpeechItems();
        hatchling.IsExternalSpeechEnabled = true;
        hatchling.IsExternalAnimation = false;
    }
}
