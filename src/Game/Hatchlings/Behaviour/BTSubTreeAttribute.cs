namespace Plumora.Game.Hatchlings;

/// <summary>Names the habit that a branch is configured by.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BTSubTreeAttribute(string name, Type configType) : Attribute
{
    public string name { get; } = name;

    public Type configType { get; } = configType;
}
