using System.Collections.Concurrent;
using Lumet;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Plumora.Backend.Web;
using SkiaSharp;
using Svg.Skia;

namespace Plumora.Backend.Services;

/// <summary>The portraits of the made-up people on the pretend social network. Everybody may see them.</summary>
public sealed class PicturePages : IWebPages
{
    private const int NormalSize = 100, LargeSize = 200;

    private readonly ConcurrentDictionary<(string Id, int Size), byte[]> m_portraits = [];

    public void Open(IEndpointRouteBuilder routes, GameServer server) => routes.MapGet("/{version}/{id}/picture", async visit =>
    {
        if (SocialAccount.All.FirstOrDefault(account => account.Id == visit.Request.RouteValues["id"] as string) is not { } account)
        {
            visit.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        int size = visit.Request.Query["type"] == "large" ? LargeSize : NormalSize;
        byte[] portrait = m_portraits.GetOrAdd((account.Id, size), _ => Paint(server.Settings.Content.ReadText($"art/people/{account.Id}.svg")!, size));
        visit.Response.ContentType = "image/png";
        await visit.Response.Body.WriteAsync(portrait, visit.RequestAborted).ConfigureAwait(false);
    }).AllowAnonymous();

    private static byte[] Paint(string drawing, int size)
    {
        using var reader = new SKSvg();
        var picture = reader.FromSvg(drawing)!;
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(size / picture.CullRect.Width);
        canvas.DrawPicture(picture);
        using var encoded = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }
}
