using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Holds the way to the player services for the whole run.</summary>
public sealed class Hatch : SceneSingleton<Hatch, SingletonPolicyDontDestroy>
{
    private readonly HatchServices m_services = new();

    /// <summary>None before the start scene has made it.</summary>
    public static HatchServices? Services => Instance?.m_services;
}

public sealed class HatchServices
{
    public HatchSession? Session { get; set; }
}

public sealed class HatchSession
{
    public HatchPlayer? CurrentPlayer { get; set; }
}

public sealed record HatchPlayer(string CustomerId);
