namespace Plumora.Game.Hatchlings;

/// <summary>A newcomer's first outfit.</summary>
public sealed partial class PopupHatchlingOutfitChoiceInvitation : PopupHatchlingOutfitChoice;
