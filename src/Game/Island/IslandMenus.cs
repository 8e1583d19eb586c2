using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The island's interface.</summary>
public sealed partial class IslandMenus : SceneSingleton<IslandMenus, SingletonPolicyBase>
{
    public GachaButton? m_gachaButton;

    /// <summary>The player has never been in this room before.</summary>
    public bool IsRoomFirstStart { get; set; }

    /// <summary>Only the island is seen, without anything to press.</summary>
    public void EnterCutsceneMode()
    {
    }

    public void ExitCutsceneMode()
    {
    }

    public Camera InterfaceCamera => Camera.Interface;
}
