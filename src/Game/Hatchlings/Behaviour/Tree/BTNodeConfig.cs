using System.Text.Json.Serialization;

namespace Plumora.Game.Hatchlings;

/// <summary>How one branch of a hatchling's tree is set.</summary>
[JsonDerivedType(typeof(BTDepressedNodeConfig), "sadness")]
public class BTNodeConfig
{
    /// <summary>The id of the branch, as its <see cref="BTSubTreeAttribute"/> tells it.</summary>
    public string nodeName = "";

    /// <summary>How likely it is among the everyday activities.</summary>
    public float weight = 1;

    public bool isEnabled = true;
}

public sealed class BTCooldownNodeConfig : BTNodeConfig
{
    public float cooldown = 5;
}

/// <summary>Seconds between two moments in which somebody may turn sad.</summary>
public sealed class BTDepressedNodeConfig : BTNodeConfig
{
    public float minCooldown = 25;
    public float maxCooldown = 25;
}
