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
            return Encoding.UTF8.GetString(Read(header)) == """{"typ":"JWT","alg":"HS256"}""" && CryptographicOperations.FixedTimeEquals(right, Read(signature))
                ? JsonNode.Parse(Read(payload)) as JsonObject : null;
        }
        catch (Exception error) when (error is FormatException or JsonException)
        {
            return null;
        }
    }

    private static byte[] Read(string part) =>
        Convert.FromBase64String(part.Replace('-', '+').Replace('_', '/') + new string('=', (4 - (part.Length % 4)) % 4));
}
