namespace Plumora.Engine;

/// <summary>Carries requests to their servers, on whatever thread. A failure may be thrown.</summary>
public interface IWebTransport
{
    Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned);
}
