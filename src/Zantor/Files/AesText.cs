using System.Security.Cryptography;
using System.Text;

namespace Zantor.Files;

/// <summary>
/// The cipher of table files and saves: text to Base64 and back, AES-128-CBC with the key as initialisation vector too.
/// Files already written depend on every step of the key. One object may serve several threads.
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

    /// <summary>The UTF-8 bytes of the text that <see cref="Decrypt"/> gives, for readers that need no text.</summary>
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
