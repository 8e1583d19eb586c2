namespace Plumora.Game.Island;

/// <summary>The lessons of every ordinary room but the first.</summary>
public sealed partial class TutorialParty : TutorialAllRooms;
