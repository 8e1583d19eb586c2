namespace Plumora.Game.Framework;

/// <summary>What a check of configured values found.</summary>
public sealed class ValidationResult(bool isValid = true, string message = "")
{
    public bool isValid = isValid;
    public string message = message;
}

/// <summary>Marks a field that shows a validation message to authors.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ValidateMessageAttribute : Attribute;
