using Microsoft.Extensions.Hosting;

namespace Plumora.Backend.Web;

/// <summary>The web host would answer the signals that end the program, and the game around it would live on.</summary>
internal sealed class OwnLifetime : IHostLifetime
{
    public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

    public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
}
