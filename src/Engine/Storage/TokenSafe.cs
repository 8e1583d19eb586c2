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

    /// <summary>
    /// The file holds what another computer has sealed, which shares the folder or had it before. That may be the only way back in for whoever played
    /// there, so this one's tokens lie beside it.
    /// </summary>
    private readonly bool m_isForeign;

    public TokenSafe()
    {
    }

    public TokenSafe(string path, string keyPath)
    {
        m_path = path;
        m_keyPath = keyPath;
        try
        {
            m_isForeign = File.Exists(keyPath) && File.Exists(OwnPath(Read(keyPath)));
            if (!m_isForeign && !File.Exists(path))
                return;
            byte[] key = Read(keyPath);
            m_tokens = JsonSerializer.Deserialize<Dictionary<string, string>>(Open(Read(m_isForeign ? OwnPath(key) : path), key)) ?? [];
        }
        catch (Exception fault) when (fault is CryptographicException or JsonException or ArgumentException or IOException or UnauthorizedAccessException)
        {
            m_isUnread = PatientFile.IsBusy(fault);
            m_isForeign |= !m_isUnread;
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
            byte[] key = Key();
            WholeFile.Write(m_isForeign ? OwnPath(key) : m_path, Seal(JsonSerializer.SerializeToUtf8Bytes(m_tokens), key));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"TokenSafe :: the tokens can't be stored: {fault.Message}");
        }
    }

    private string OwnPath(byte[] key) => $"{m_path}-{Convert.ToHexStringLower(SHA256.HashData(key))[..8]}";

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
