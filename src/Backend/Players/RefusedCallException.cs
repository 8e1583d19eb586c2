namespace Plumora.Backend.Players;

/// <summary>The player can't have what they ask for. Nothing of the call happens.</summary>
public sealed class RefusedCallException(string reason, int status = 400) : Exception(reason)
{
    public int Status { get; } = status;
}
