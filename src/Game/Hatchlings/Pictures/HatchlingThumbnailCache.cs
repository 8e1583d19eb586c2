using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Small pictures of hatchlings in their outfits, each made when it is first asked for.</summary>
public sealed partial class HatchlingThumbnailCache : SceneSingleton<HatchlingThumbnailCache, SingletonPolicyDontDestroy>
{
    /// <summary>Stands for "wears nothing" wherever the id of an outfit is expected.</summary>
    public const string NoOutfit = "<NO_OUTFIT>";

    private static readonly System.Numerics.Vector2 s_frameMin = new(-72, -6);
    private static readonly System.Numerics.Vector2 s_frameMax = new(72, 138);

    private readonly Dictionary<string, Sprite?> m_hatchlingThumbnails = [];
    private Figure? m_model;

    /// <summary>None for somebody whom the island doesn't know.</summary>
    public Sprite? GetThumbnail(string? hatchlingId, string? outfitId, bool unloadAtlas = false)
    {
        if (outfitId == NoOutfit)
            outfitId = "";
        string name = hatchlingId + "_" + outfitId;
        if (!m_hatchlingThumbnails.TryGetValue(name, out var picture))
            m_hatchlingThumbnails[name] = picture = Make(name, hatchlingId, outfitId);
        return picture;
    }

    private Sprite? Make(string name, string? hatchlingId, string? outfitId)
    {
        if (IslandData.Instance?.GetHatchlingInfo(hatchlingId) is not { } hatchling)
            return null;
        var outfit = string.IsNullOrEmpty(outfitId) ? null : hatchling.outfits.Find(known => known.outfitId == outfitId);
        if (outfit == null && !string.IsNullOrEmpty(outfitId))
            return null;
        var model = m_model ??= MakeModel();
        SkeletonCustomSkin.ApplySkin(model, hatchling.config.SkinConfig, outfit?.skins);
        return model.MakePortrait(name, s_frameMin, s_frameMax, "shadow");
    }

    /// <summary>Never seen itself.</summary>
    private Figure MakeModel()
    {
        var made = new SceneObject("Model", Object);
        made.SetActive(false);
        return made.Add<Figure>().Load(SkeletonCustomSkin.Rig);
    }
}
