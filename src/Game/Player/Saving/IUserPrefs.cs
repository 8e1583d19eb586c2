using System.Diagnostics.CodeAnalysis;

namespace Plumora.Game.Player;

/// <summary>Texts and numbers that the game keeps for one player between runs.</summary>
public interface IUserPrefs
{
    [return: NotNullIfNotNull(nameof(defaultValue))]
    string? GetString(string key, string? defaultValue = "");

    bool HasString(string key);

    void SetString(string key, string value);

    int GetInt(string key, int defaultValue = 0);

    void SetInt(string key, int value);

    long GetLong(string key, long defaultValue = 0);

    void SetLong(string key, long value);

    void SetFloat(string key, float value);

    float GetFloat(string key, float defaultValue = 0);

    void Save();

    void DeleteAll();

    void DeleteKey(string key);
}
