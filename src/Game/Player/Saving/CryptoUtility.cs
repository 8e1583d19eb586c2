using System.Security.Cryptography;
using System.Text;

namespace Plumora.Game.Player;

/// <summary>The key of one user's files.</summary>
public sealed class CryptoUtility : IDisposable
{
    private const int Iterations = 1000;

    private readonly Aes m_aes = Aes.Create();
    private readonly byte[] m_keyBytes;
    private readonly byte[] m_ivBytes;

    public CryptoUtility(string password, string salt)
    {
        byte[] derived = Rfc2898DeriveBytes.Pbkdf2(
            Encoding.UTF8.GetBytes(password), Encoding.UTF8.GetBytes(salt), Iterations, HashAlgorithmName.SHA1, 32);
        m_keyBytes = derived[..16];
        m_ivBytes = derived[16..];
        m_aes.Key = m_keyBytes;
    }

    public byte[]? Encrypt(byte[] bytes)
    {
        try
        {
            return m_aes.EncryptCbc(bytes, m_ivBytes);
        }
        catch (CryptographicException fault)
        {
            Log.Error("CryptoUtility :: Encrypt :: " + fault.Message);
            return null;
        }
    }

    public byte[]? Decrypt(byte[] bytes, int offset)
    {
        try
        {
            return m_aes.DecryptCbc(bytes.AsSpan(offset), m_ivBytes);
        }
        catch (CryptographicException fault)
        {
            Log.Error("CryptoUtility :: Decrypt :: " + fault.Message);
            return null;
        }
    }

    public void Dispose() => m_aes.Dispose();
}
