using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A newcomer's first outfit.</summary>
public sealed class PopupHatchlingOutfitChoiceInvitation : PopupHatchlingOutfitChoice
{
    public static new PopupTemplate Template { get; } = PopupTemplate.Of<PopupHatchlingOutfitChoiceInvitation>(static popup => popup.Dress());

    public override void DebugOpen()
    {
        OutfitsExhibit.Give(isNewcomer: true);
        Open(Mode.FirstTimeUnlock, "ch1_h1_pip");
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        var bar = PopupManager.Instance!.StatusBar;
        bar.PresetMinimal();
        bar.DisplayCenterpiece(true);
        bar.DisplayGems(IslandStatusBar.Column.Disable);
    }
}
