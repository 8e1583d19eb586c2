using System.Net;
using System.Net.Sockets;

namespace Plumora.Platform;

public sealed class DrawingReaderTests
{
    /// <summary>Whoever is named there may never answer.</summary>
    [Theory]
    [InlineData("""<image href="ADDRESS" width="8" height="8"/>""")]
    [InlineData("""<use href="ADDRESS#part"/>""")]
    [InlineData("""<rect width="8" height="8" mask="url(ADDRESS#part)"/>""")]
    [InlineData("""<style>@font-face { font-family: far; src: url(ADDRESS.ttf) }</style><text font-family="far" y="8">a</text>""")]
    [InlineData("""<font-face font-family="far"><font-face-src><font-face-uri href="ADDRESS#part"/></font-face-src></font-face><text font-family="far" y="8">a</text>""")]
    public async Task A_picture_asks_nobody(string shape)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        string drawing = $"""<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">{shape.Replace("ADDRESS", $"http://{server.LocalEndpoint}/far", StringComparison.Ordinal)}</svg>""";
        var token = TestContext.Current.CancellationToken;
        await Task.Run(() => DrawingReader.Read(drawing), token).WaitAsync(TimeSpan.FromSeconds(30), token);
        Assert.False(server.Pending());
    }
}
