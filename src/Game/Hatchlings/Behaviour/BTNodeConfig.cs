using System.Text.Json.Serialization;

namespace Plumora.Game.Hatchlings;

/// <summary>How readily a hatchling does one thing.</summary>
[JsonDerivedType(typeof(BTNodeConfig))]
[JsonDerivedType(typeof(BTCooldownNodeConfig), "cooldown")]
[JsonDerivedType(typeof(BTDepressedNodeConfig), "depressed")]
public class BTNodeConfig
{
    public string nodeName = "";
    public float weight = 1;
    public bool isEnabled = true;
}

public sealed class BTCooldownNodeConfig : BTNodeConfig
{
    public float cooldown = 5;
}

/// <summary>The shortest and the longest time between two low moods, in seconds.</summary>
public sealed class BTDepressedNodeConfig : BTNodeConfig
{
    public float minCooldown = 25;
    public float maxCooldown = 25;
}
