namespace Zendra.Lumet.TcfConsent;

public class Settings;

/// <summary>For testers: the answers about the player are given instead of found out.</summary>
public sealed class DebugSettings(bool isChild, bool isConsentLocation, bool enableBackups, bool clearData) : Settings
{
    public bool IsChild { get; } = isChild;
    public bool IsConsentLocation { get; } = isConsentLocation;
    public bool EnableBackups { get; } = enableBackups;
    public bool ClearData { get; } = clearData;
}
