namespace Plumora.Game.Framework;

/// <summary>The texts were loaded anew, perhaps in another language.</summary>
public sealed class LocalizationReloaded(string currentLanguage)
{
    public readonly string currentLanguage = currentLanguage;
}
