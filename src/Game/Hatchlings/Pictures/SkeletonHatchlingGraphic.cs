using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling on a screen, dressed in one of its outfits. It stands on the lower edge of its box and fills it.</summary>
public sealed partial class SkeletonHatchlingGraphic : Component
{
    /// <summary>From the floor to the top of a usual hat.</summary>
    private const float FigureHeight = 150;

    private const float HalfTransparent = 0.5f;

    private Figure? m_skeletonGraphic;
    private float m_fittedHeight = -1;
    private bool m_semitransparent;

    /// <summary>Who was shown last.</summary>
    public HatchlingInfo? Hatchling { get; set; }

    public Figure SkeletonGraphic => m_skeletonGraphic ??= Object.GetBelow<Figure>(includeHidden: true) ?? MakeFigure();

    public Color Color
    {
        get => SkeletonGraphic.Color;
        set => SkeletonGraphic.Color = value;
    }

    public float AnimationTimescale
    {
        get => SkeletonGraphic.TimeScale;
        set => SkeletonGraphic.TimeScale = value;
    }

    public bool Semitransparent
    {
        get => m_semitransparent;
        set
        {
            m_semitransparent = value;
            SkeletonGraphic.Opacity = value ? HalfTransparent : 1;
        }
    }

    public void SetHatchling(HatchlingInfo hatchling, string? outfitId) =>
        SetHatchling(hatchling, string.IsNullOrEmpty(outfitId) ? null : IslandData.Instance?.GetOutfitInfo(outfitId));

    public void SetHatchling(HatchlingInfo hatchling, OutfitInfo? outfit)
    {
        Hatchling = hatchling;
        SkeletonGraphic.IsVisible = true;
        ApplySkin(hatchling.config.SkinConfig, outfit?.skins);
        SkeletonGraphic.SetSetupPose();
    }

    /// <summary>Whoever owns this outfit comes in it.</summary>
    public void SetWearer(string outfitId)
    {
        if (IslandData.Instance?.GetHatchlingInfoByOutfitId(outfitId) is { } hatchling)
            SetHatchling(hatchling, outfitId);
    }

    public void ApplySkin(IReadOnlyCollection<string>? skins, IReadOnlyCollection<string>? outfitSkins)
    {
        if (skins is null or { Count: 0 })
            Log.Error("ApplySkin failed");
        else
            SkeletonCustomSkin.ApplySkin(SkeletonGraphic, skins, outfitSkins);
    }

    public void Clear() => SkeletonGraphic.IsVisible = false;

    protected override void Tick() => Fit();

    private Figure MakeFigure()
    {
        var figure = new SceneObject("Skeleton", Object, isRect: Object.Transform is UIRect).Add<Figure>().Load(SkeletonCustomSkin.Rig);
        m_skeletonGraphic = figure;
        Fit();
        return figure;
    }

    /// <summary>A box without a size leaves the figure as it is.</summary>
    private void Fit()
    {
        if (m_skeletonGraphic?.Transform is not UIRect place || Object.Transform is not UIRect box || box.Height == m_fittedHeight)
            return;
        m_fittedHeight = box.Height;
        if (m_fittedHeight <= 0 || m_skeletonGraphic.Object == Object)
            return;
        place.AnchorMin = place.AnchorMax = new(0.5f, 0);
        place.SizeDelta = default;
        place.AnchoredPosition = default;
        place.LocalScale = new(m_fittedHeight / FigureHeight);
    }
}
