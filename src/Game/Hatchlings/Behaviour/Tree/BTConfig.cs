namespace Plumora.Game.Hatchlings;

/// <summary>A set of habits.</summary>
public sealed class BTConfig
{
    public List<BTNodeConfig> m_configs = [];
}
