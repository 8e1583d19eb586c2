namespace Plumora.Platform;

/// <summary>An image that lies on a page of the atlas.</summary>
internal sealed class PageImage : AtlasImage
{
    /// <summary>The page, as far as it can be let go.</summary>
    public AtlasPage? Holder { get; init; }

    /// <summary>The frame in which it was last drawn.</summary>
    public int LastFrame { get; set; }

    /// <summary>Its page has been let go, or a copy elsewhere has taken its place.</summary>
    public bool IsGone { get; set; }
}
