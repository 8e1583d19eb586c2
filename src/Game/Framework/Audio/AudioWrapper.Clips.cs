using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Hands music clips, built in or downloaded, to the components that play them.</summary>
public sealed partial class AudioWrapper
{
    private const string MusicRoot = "MUSIC";

    private void AttachMusicClips(SoundSystem manager)
    {
        var root = manager.FindByHierarchy(SoundSystem.HierarchyOf(Object.Parent!) + "_" + MusicRoot);
        if (root == null)
            return;
        foreach (var component in root.GetAllBelow<AudioComponent>(includeHidden: true))
        {
            if (component.IsDynamic)
                continue;
            string path = "";
            for (var above = component.Object.Parent; above != null && above.Name != MusicRoot; above = above.Parent)
                path = above.Name + "/" + path;
            if (manager.Bank.LoadMusic("Audio/Music/" + path + component.Name) is { } clip)
                component.Clip = clip;
        }
    }

    private void OnAssetBundleLoaded(AssetBundleLoadedEvent loaded)
    {
        Log.Info("AudioWrapper: OnAssetBundlesDownloaded()");
        try
        {
            if (loaded.loadedAssetBundle?.assetBundle is { IsSceneBundle: false } bundle && SoundSystem.Instance is { } manager)
                LoadExternalAudio(bundle, manager);
        }
        catch (Exception fault)
        {
            Log.Error("AudioWrapper: Error Loading external audio content: " + fault.Message + "\n" + fault.StackTrace);
        }
    }

    private void LoadExternalAudio(AssetBundle bundle, SoundSystem manager)
    {
        Log.Info("AudioWrapper: LoadExternalAudio loading asset bundle " + bundle.Name);
        string target = SoundSystem.HierarchyOf(Object.Parent!) + "_" + MusicRoot + "_Metagame";
        foreach (var clip in bundle.LoadAll<AudioClip>())
        {
            if (manager.FindByHierarchy(target + "_" + clip.Name)?.Get<AudioComponent>() is not { } component)
                continue;
            component.Clip = clip;
            manager.Load(clip);
            bool registered = manager.RegisterListener(clip.Name, component);
            Log.Info("AudioWrapper LoadAudioClipToHierarchy RegisterListener for event:" + clip.Name
                + " returned: " + (registered ? "true" : "false"));
        }
    }
}
