/*
 * Checks that AesText and openssl give the same Base64 text for the same input, how padding and
 * broken input behave, and how FileUtil.ToText replaces broken UTF-8 bytes. The two subjects
 * belong together: the digest of a pass phrase can contain broken bytes, so the number of marks
 * they become has a part in the key.
 */
using System.Security.Cryptography;
using Zantor.Files;

namespace Game.Tests.Files;

public class AesTextTests
{
    private const string Sample = "[{\"Id\":1,\"Name\":\"서리 ❄ žába\"}]";

    // The texts were encrypted with openssl. The digests of the two pass phrases contain E0 82 and F0 88, broken characters that are read as one mark each.
    [TestCase(null, "iowX+rNMRTHGOJpmZFi2ZLy6oNJ59U33tkV6Q92mXD7pJFqMoJFKpTQ0Abol18u8", Description = "the project's own")]
    [TestCase("frost-186", "VGZwl1oBM11VY/GzbthTEJuO96Abs0qw+t8UU7N0yg78AgshBLi2O34gikMVirnK")]
    [TestCase("frost-1118", "5VpDNMoeohbAqzF0Yrms3N46xjeAKWiK4d2RDDXkxl1CItep5QrNjgarS3ZdGuiR")]
    public void What_another_tool_encrypted_can_be_read_and_is_written_alike(string? passPhrase, string encrypted)
    {
        var cipher = passPhrase == null ? new AesText() : new AesText(passPhrase);
        Assert.That(cipher.Decrypt(encrypted), Is.EqualTo(Sample));
        Assert.That(cipher.Encrypt(Sample), Is.EqualTo(encrypted));
    }

    /// <summary>
    /// Padding adds 1 to 16 bytes. Nothing and 15 letters both fill one block of 16 bytes, which is
    /// 24 Base64 characters; 16 letters need a second block, and 32 bytes make 44 characters.
    /// </summary>
    [TestCase("", 24)]
    [TestCase("fifteen letters", 24)]
    [TestCase("sixteen letters!", 44)]
    public void A_full_block_gains_a_block_of_padding(string text, int length)
    {
        var encrypted = new AesText().Encrypt(text);
        Assert.That(encrypted, Has.Length.EqualTo(length));
        Assert.That(new AesText().Decrypt(encrypted), Is.EqualTo(text));
    }

    [Test]
    public void Broken_texts_fail_as_what_they_are()
    {
        var cipher = new AesText();
        // Fifteen bytes are valid Base64 but no whole cipher block, so decryption fails; "abc"
        // already fails as Base64, whose length must be a multiple of four.
        Assert.Throws<CryptographicException>(() => cipher.Decrypt(Convert.ToBase64String(new byte[15])));
        Assert.Throws<FormatException>(() => cipher.Decrypt("abc"));
        Assert.Throws<ArgumentNullException>(() => cipher.Decrypt(null!));
    }

    [TestCase("C3 A9 41", "é A")]
    [TestCase("80 41", "? A")]
    [TestCase("E0 80 80", "? ?", Description = "a second byte that only this lead forbids goes with it")]
    [TestCase("ED A0 80", "? ?")]
    [TestCase("F0 80 80 80", "? ? ?")]
    [TestCase("F4 90 41", "? A")]
    [TestCase("E2 82 41", "? A", Description = "broken off by a byte that starts anew")]
    [TestCase("F0 9F 98", "?", Description = "broken off by the end")]
    [TestCase("F0 9F 98 80", "😀")]
    [TestCase("F5 C0 C2", "? ? ?")]
    public void Ill_formed_bytes_are_grouped_as_in_the_keys_of_files(string bytes, string expected)
    {
        // The spaces only part the bytes for the reader and are taken out on both sides. Each ? is
        // one U+FFFD, so "E2 82 41" must give one mark for two bytes, then A.
        var text = FileUtil.ToText(Convert.FromHexString(bytes.Replace(" ", "")));
        Assert.That(text, Is.EqualTo(expected.Replace(" ", "").Replace('?', '\uFFFD')));
    }
}
