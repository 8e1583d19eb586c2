using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads from the raid's map to its next level.</summary>
public sealed class ButtonPlayLevelRaid : MapPlayButton
{
    public static Template Template { get; } = MakeTemplate<ButtonPlayLevelRaid>();

    protected override bool IsEventRunning => RaidLogic.Running != null;
}
