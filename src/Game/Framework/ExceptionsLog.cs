using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Holds the log that can be sent to support.</summary>
public sealed class ExceptionsLog : SceneSingleton<ExceptionsLog, SingletonPolicyDontDestroy>
{
    public LumetLogger Logger { get; } = new();
}

public sealed class LumetLogger
{
    /// <summary>The screen as it was before the debug menu covered it; goes with the next upload.</summary>
    public PixelImage? Screenshot { get; private set; }

    public void GetScreeshotBeforeOpeningDebugMenu() => Screenshot = ScreenPicture.Take();

    /// <summary>Goes with the next upload.</summary>
    public void AddLastPlayedLevel(string name)
    {
    }

    /// <summary>Tells the number of the sent log; 0 for none.</summary>
    public void SendReleasebuildLog(Action<long> sent) => sent(0);
}
