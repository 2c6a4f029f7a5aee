using Engine;

namespace Sdk.Support;

/// <summary>The values that the game writes into the form for the player.</summary>
public sealed class HelpDeskRequestFields
{
    private readonly SortedDictionary<DomType, string> values = new()
    {
        [DomType.UseDeviceType] = Runtime.Current.Application.DeviceModel,
        [DomType.ClientVersion] = Runtime.Current.Application.Version,
    };

    public IEnumerable<KeyValuePair<DomType, string>> Filled => values.Where(pair => pair.Value.Length > 0);

    public HelpDeskRequestFields Set(DomType kind, string value)
    {
        values[kind] = value;
        return this;
    }

    public string? Get(DomType kind) => values.GetValueOrDefault(kind);
}

/// <summary>The fields of the form. Each region uses only some of them.</summary>
public enum DomType
{
    EmailAddress = 0,
    Title = 1,
    Description = 2,
    MemberNumber = 3,
    PurchaseAccount = 4,
    UseDeviceType = 5,
    ClientVersion = 6,
    ErrorCode = 7,
    SupportID = 8,
}
