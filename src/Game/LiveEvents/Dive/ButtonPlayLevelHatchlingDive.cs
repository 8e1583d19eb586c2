using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads from the dive's map to its next level.</summary>
public sealed class ButtonPlayLevelHatchlingDive : MapPlayButton
{
    public static Template Template { get; } = MakeTemplate<ButtonPlayLevelHatchlingDive>();

    protected override bool IsEventRunning => HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true, Data.IsClearAll: false };

    public override void UpdateView()
    {
        base.UpdateView();
        Face.ShowMarks();
    }
}
