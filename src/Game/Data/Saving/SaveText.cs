using System.Text.Json;
using Zantor.Files;

namespace Game.Data.Saving;

/// <summary>The save as text, the same on this device and in the cloud.</summary>
public static class SaveText
{
    public static string Write(UserData data) => JsonSerializer.Serialize(data, RecordJson.Indented);

    /// <summary>Fails with a <see cref="JsonException"/> when the text is no save.</summary>
    public static UserData Read(string json) =>
        JsonSerializer.Deserialize<UserData>(json, RecordJson.Indented) ?? throw new JsonException("There is no save in the text");

    /// <summary>The number of the save, or 0 when the text is none.</summary>
    public static long ReadNum(string json)
    {
        try
        {
            return Read(json).num;
        }
        catch (JsonException)
        {
            return 0;
        }
    }
}
