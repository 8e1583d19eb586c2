namespace Plumora.Board;

/// <summary>A level file that no board can be made of. The message is meant for its author.</summary>
public sealed class LevelException(string message, Exception? innerException = null) : Exception(message, innerException);
