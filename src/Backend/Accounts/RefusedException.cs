using Lumet;

namespace Plumora.Backend.Accounts;

/// <summary>Ends a call, and undoes what it had begun.</summary>
public sealed class RefusedException(Refusal refusal, string message) : Exception(message)
{
    public Refusal Refusal { get; } = refusal;
}
