using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Adds the choice of the player's name and picture to the settings.</summary>
public interface IHasProfilePanel : IPlace<IHasProfilePanel>
{
    IProfilePanel AddTo(SceneObject settings);
}

public interface IProfilePanel
{
    /// <summary>The settings close, or somebody else may play from now on: what has changed is sent.</summary>
    void UpdateAvatar();
}
