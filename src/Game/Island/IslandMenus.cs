using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The island's interface.</summary>
public sealed partial class IslandMenus : SceneSingleton<IslandMenus, SingletonPolicyBase>
{
    public GachaButton? m_gachaButton;

    public Camera InterfaceCamera => Camera.Main;
}
