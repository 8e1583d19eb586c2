using Plumora.Engine;
using srv;

namespace Plumora.Game.Economy;

/// <summary>Opens a bubble that tells more about its widget.</summary>
public sealed partial class UITooltipSpawner : Component
{
    public string TooltipTID { get; set; } = "";

    public void OpenTooltip() { }

    public void SetRewards(GachaGiftItem[]? rewards) { }
}
