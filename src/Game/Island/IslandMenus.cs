using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The island's interface.</summary>
public sealed class IslandMenus : SceneSingleton<IslandMenus, SingletonPolicyBase>
{
    public Camera InterfaceCamera => Camera.Interface;
}
