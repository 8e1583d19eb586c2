using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>Questions of time that the server's clock answers.</summary>
public static class ServerTimeUtils
{
    extension(TimeUtils)
    {
        public static bool IsInFuture(DateTime time) => GameProgress.Instance!.ServerUtcNow < time;
    }
}
