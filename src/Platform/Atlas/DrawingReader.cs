using SkiaSharp;
using Svg;
using Svg.Model;
using Svg.Model.Services;
using Svg.Skia;

namespace Plumora.Platform;

/// <summary>
/// Drawings also come from servers. One that names an address would have it asked, and the game would stand still until that answers: all
/// that lies outside of a drawing is left out.
/// </summary>
public static class DrawingReader
{
    private static readonly SvgParameters s_alone =
        new(null, null, LoadOptions: new SvgDocumentLoadOptions { ExternalResources = SvgExternalResourcePolicy.SameDocumentAndDataOnly });

    // Fonts that are drawings themselves heed this alone.
    static DrawingReader() => SvgDocument.ResolveExternalElements = ExternalType.None;

    /// <summary>The recorded drawing of an SVG text, or none when it can't be read.</summary>
    public static SKPicture? Read(string svg)
    {
        // The record outlives its reader, which would dispose it.
        var reader = new SKSvg();
        return reader.FromSvgDocument(SvgService.FromSvg(svg, s_alone));
    }
}
