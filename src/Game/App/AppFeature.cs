/*
 * Contributes three manager templates and four named scenes, each scene paired with the action
 * that builds it; both lists are made anew at each read.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed class AppFeature : Feature, IHasManagers, IHasScenes
{
    /// <summary>
    /// Implemented per interface, so the managers can hold 20 while the scenes hold -1.
    /// </summary>
    int IPlace<IHasManagers>.Number => 20;

    public IEnumerable<Template> Managers => [Template.Of<GameManager>(), Template.Of<NotificationManager>(), Template.Of<RemoteNotificationManager>()];

    /// <summary>The scene that the program begins with is the first of all.</summary>
    int IPlace<IHasScenes>.Number => -1;

    public IEnumerable<(string Name, Action Build)> Scenes =>
    [
        (GameManager.BootScene, StartScreenLoader.Build),
        (GameManager.StartScene, StartScreenLoader.BuildStart),
        (GameManager.EmptyScene, static () => { }),
        (GameManager.DownloadContentSceneName, StartScreenLoader.BuildDownload),
    ];
}
