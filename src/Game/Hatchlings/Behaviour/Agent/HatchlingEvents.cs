namespace Plumora.Game.Hatchlings;

/// <summary>A newcomer has found its way into the room.</summary>
public sealed record NewHatchlingEnteredRoomEvent(string hatchlingId);

/// <summary>Everything that there is to say about the room has been said.</summary>
public sealed record HatchlingFinishedRoomIntroEvent(string hatchlingId);
