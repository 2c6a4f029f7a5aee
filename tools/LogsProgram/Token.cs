using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>Checks a token that was signed with the key shared by the game and the collector.</summary>
internal static class Token
{
    /// <summary>Returns the content of the token; null when the signature or the format is wrong.</summary>
    public static JsonObject? Open(string token, string key)
    {
        if (token.Split('.') is not [var header, var payload, var signature])
            return null;
        try
        {
            var right = HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes($"{header}.{payload}"));
            var isRight = Encoding.UTF8.GetString(Base64Url.DecodeFromChars(header)) == """{"typ":"JWT","alg":"HS256"}"""
                && CryptographicOperations.FixedTimeEquals(right, Base64Url.DecodeFromChars(signature));
            return isRight ? JsonNode.Parse(Base64Url.DecodeFromChars(payload)) as JsonObject : null;
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            return null;
        }
    }
}
