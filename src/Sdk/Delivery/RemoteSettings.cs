using Engine;

namespace Sdk.Delivery;

/// <summary>Where the makers keep the files that they can change without an update: section "remote" of the services' settings.</summary>
public sealed class RemoteSettings
{
    public string address = "";   // the address of the folder with these files

    public static RemoteSettings Instance
    {
        get => field ??= ServiceSettings.Read<RemoteSettings>("remote");
        set;
    }

    /// <summary>The full address of a file; empty when there is no server, or one whose answers others could replace on their way.</summary>
    public string At(string file)
    {
        if (address.Length == 0)
            return "";
        if (Uri.TryCreate($"{address.TrimEnd('/')}/{file}", UriKind.Absolute, out var whole) && (whole.Scheme == Uri.UriSchemeHttps || (whole.Scheme == Uri.UriSchemeHttp && whole.IsLoopback)))
            return whole.AbsoluteUri;
        Log.Error($"Remote settings need an address with https, not '{address}': the files of the game are used");
        return "";
    }
}
