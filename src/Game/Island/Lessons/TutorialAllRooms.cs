namespace Plumora.Game.Island;

/// <summary>Lessons that can come in any room.</summary>
public abstract partial class TutorialAllRooms : TutorialBase;
