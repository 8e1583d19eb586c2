using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Holds the way to the player services for the whole run.</summary>
public sealed class Hatch : SceneSingleton<Hatch, SingletonPolicyDontDestroy>
{
    private readonly HatchServices m_services = new();

    /// <summary>None before the start scene has made it.</summary>
    public static HatchServices? Services => Instance?.m_services;
}
