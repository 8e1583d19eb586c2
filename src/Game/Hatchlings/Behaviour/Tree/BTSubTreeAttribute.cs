namespace Plumora.Game.Hatchlings;

/// <summary>Tells by which id, and with which class of settings, the branch that a method builds can be set.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BTSubTreeAttribute(string name, Type configType) : Attribute
{
    public string Name => name;

    public Type ConfigType => configType;
}
