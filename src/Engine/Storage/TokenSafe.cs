using System.Security.Cryptography;
using System.Text.Json;

namespace Plumora.Engine;

/// <summary>
/// The protected place for sign-in tokens: a file that only its owner can read, encrypted with a key that lies elsewhere.
/// Without paths the tokens last as long as the world.
/// </summary>
public sealed class TokenSafe
{
    private const int KeySize = 32, NonceSize = 12, TagSize = 16;

    private readonly string? m_path;
    private readonly string? m_keyPath;
    private readonly Dictionary<string, string> m_tokens = [];

    /// <summary>The stored tokens may be whole: nothing may take their place.</summary>
    private readonly bool m_isUnread;

    public TokenSafe()
    {
    }

    public TokenSafe(string path, string keyPath)
    {
        m_path = path;
        m_keyPath = keyPath;
        if (!File.Exists(path))
            return;
        try
        {
            m_tokens = JsonSerializer.Deserialize<Dictionary<string, string>>(Open(Read(path), Read(keyPath))) ?? [];
        }
        catch (Exception fault) when (fault is CryptographicException or JsonException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            m_isUnread = PatientFile.IsBusy(fault);
            Log.Error($"TokenSafe :: the stored tokens can't be read, {(m_isUnread ? "they stay as they are" : "the player has to sign in again")}: {fault.GetType().Name}");
        }
    }

    /// <summary>The token of this name, or an empty text.</summary>
    public string Get(string name) => m_tokens.GetValueOrDefault(name, "");

    /// <summary>Stored at once; an empty token is forgotten.</summary>
    public void Set(string name, string? token)
    {
        if (Get(name) == (token ?? ""))
            return;
        if (string.IsNullOrEmpty(token))
            m_tokens.Remove(name);
        else
            m_tokens[name] = token;
        if (m_path == null || m_isUnread)
            return;
        try
        {
            WholeFile.Write(m_path, Seal(JsonSerializer.SerializeToUtf8Bytes(m_tokens), Key()));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"TokenSafe :: the tokens can't be stored: {fault.Message}");
        }
    }

    private byte[] Key()
    {
        if (File.Exists(m_keyPath) && Read(m_keyPath) is { Length: KeySize } stored)
            return stored;
        byte[] key = RandomNumberGenerator.GetBytes(KeySize);
        WholeFile.Write(m_keyPath!, key);
        return key;
    }

    private static byte[] Read(string path) => PatientFile.Read(() => File.ReadAllBytes(path));

    private static byte[] Seal(byte[] plain, byte[] key)
    {
        byte[] whole = new byte[NonceSize + TagSize + plain.Length];
        var nonce = whole.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(nonce, plain, whole.AsSpan(NonceSize + TagSize), whole.AsSpan(NonceSize, TagSize));
        return whole;
    }

    private static byte[] Open(byte[] whole, byte[] key)
    {
        byte[] plain = new byte[Math.Max(whole.Length - NonceSize - TagSize, 0)];
        using var cipher = new AesGcm(key, TagSize);
        cipher.Decrypt(whole.AsSpan(0, NonceSize), whole.AsSpan(NonceSize + TagSize), whole.AsSpan(NonceSize, TagSize), plain);
        return plain;
    }
}
