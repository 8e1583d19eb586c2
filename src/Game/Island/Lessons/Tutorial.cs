namespace Plumora.Game.Island;

/// <summary>The first room's lessons: the first three hatchlings move in. It stands in that room.</summary>
public sealed partial class Tutorial : TutorialAllRooms;
