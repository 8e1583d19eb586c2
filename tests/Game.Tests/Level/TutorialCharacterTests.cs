using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed class TutorialCharacterTests
{
    /// <summary>Whoever plays on sends it away so fast that it is still in sight.</summary>
    [Fact]
    public void A_speaker_comes_from_beyond_the_edge_each_time()
    {
        using var stage = new GameStage().StartPopups(PopupIslandTutorial.Template);
        var popup = stage.Get<PopupIslandTutorial>();
        foreach (var side in (PopupIslandTutorial.Layout[])[PopupIslandTutorial.Layout.Left, PopupIslandTutorial.Layout.Left, PopupIslandTutorial.Layout.Right])
        {
            popup.SetCharacterSide(side);
            popup.Open("", null, null, blockClicks: false, showTapToContinue: false, invisibleOverlay: false);
            stage.World.Step();
            Assert.InRange(DistanceFromPlace(), 5, 7);
            stage.Settle();
            Assert.InRange(DistanceFromPlace(), 0, 0.5f);
            popup.CloseImmediately();
            Assert.True(stage.World.StepUntil(() => popup.IsClosed));
        }

        float DistanceFromPlace()
        {
            var speaker = popup.Object.GetBelow<Figure>()!;
            return Vector3.Distance(speaker.Transform.Position, speaker.GetBonePosition("spin"));
        }
    }
}
