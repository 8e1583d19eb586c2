using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Dresses a hatchling: what all of them have, its own look, and the outfit on top.</summary>
public sealed partial class SkeletonCustomSkin : Component
{
    public const string Rig = "hatchling";

    private const string CommonSkin = "default";

    public static void ApplySkin(Figure skeleton, IEnumerable<string> config, IEnumerable<string>? outfitConfig)
    {
        if (skeleton.Data == null)
            skeleton.Load(Rig);
        if (skeleton.Data is not { } data)
            return;
        var composed = new FigureSkin("CustomSkin");
        foreach (string name in config.Concat(outfitConfig ?? []).Prepend(CommonSkin))
        {
            if (data.FindSkin(name) is { } skin)
                composed.PutOn(skin);
            else
                Log.Warning($"Can't find skin {name}. Ignored!");
        }

        skeleton.SetSkin(composed);
    }

    /// <summary>Without an outfit.</summary>
    public void ApplyConfigSkin(HatchlingConfig config)
    {
        if (GetSkeletonAnimation() is { } skeleton)
            ApplySkin(skeleton, config.SkinConfig, null);
    }

    /// <summary>Over the own look of the hatchling that lives on this object.</summary>
    public void ApplyOutfitSkin(IEnumerable<string> outfitConfig)
    {
        if (Get<HatchlingBT>()?.Config is { } config && GetSkeletonAnimation() is { } skeleton)
            ApplySkin(skeleton, config.SkinConfig, outfitConfig);
    }

    /// <summary>The figure of this object, or the first one below it.</summary>
    public Figure? GetSkeletonAnimation() => Object.GetBelow<Figure>(includeHidden: true);
}
