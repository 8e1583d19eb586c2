namespace Plumora.Game.Island;

/// <summary>The lessons of seasonal rooms.</summary>
public sealed partial class TutorialSeasons : TutorialAllRooms;
