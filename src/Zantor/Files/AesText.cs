using System.Security.Cryptography;
using System.Text;

namespace Zantor.Files;

/// <summary>
/// The cipher of table files and saves: AES-128-CBC between text and Base64, with the key also used as initialisation vector. Existing
/// files depend on every step that makes the key. An object can be used by several threads.
/// </summary>
public sealed class AesText(string passPhrase)
{
    private const int KeyLength = 16;

    private readonly byte[] key = MakeKey(GetKeyText(passPhrase));

    public AesText()
        : this(PassPhrase.Get())
    {
    }

    public string Encrypt(string text)
    {
        using var algorithm = CreateAlgorithm();
        return Convert.ToBase64String(algorithm.EncryptCbc(Encoding.UTF8.GetBytes(text), key));
    }

    public string Decrypt(string text) => FileUtil.ToText(DecryptBytes(text));

    /// <summary>Like <see cref="Decrypt"/>, but returns the text as UTF-8 bytes, for readers that don't need a string.</summary>
    public byte[] DecryptBytes(string text)
    {
        var bytes = Convert.FromBase64String(text);
        using var algorithm = CreateAlgorithm();
        return algorithm.DecryptCbc(bytes, key);
    }

    private static string GetKeyText(string passPhrase) => Utf8Text.Decode(MD5.HashData(Encoding.UTF8.GetBytes(passPhrase)));

    private static byte[] MakeKey(string keyText)
    {
        var key = Encoding.UTF8.GetBytes(keyText);
        Array.Resize(ref key, KeyLength);
        return key;
    }

    private Aes CreateAlgorithm()
    {
        var algorithm = Aes.Create();
        algorithm.Key = key;
        return algorithm;
    }
}
