namespace Plumora.Game.Island;

public sealed record DecorationClickedEvent(Decoration decoration);

/// <summary>It stands in the room now, and didn't before.</summary>
public sealed record DecorationCreatedEvent(Decoration decoration, bool wasHatchlingUnlocked);

public sealed record DecorationDestroyedEvent(Decoration decoration);

/// <summary>A decoration that was won is handed over.</summary>
public sealed record DecorationClaimedEvent(string decorationItemId);
