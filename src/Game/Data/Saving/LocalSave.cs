using Engine.Storage;
using Game.Platform;
using Game.Platform.Accounts;
using Game.Platform.Games;
using Game.Platform.Saves;
using Zantor.Files;

namespace Game.Data.Saving;

/// <summary>
/// The save among the stored settings of this device: encrypted, each account under a key of its own, with a mark for
/// changes that the cloud does not have. Nothing here waits for the disk: <see cref="DataBase"/> stores all changes of a
/// save together.
/// </summary>
public sealed class LocalSave
{
    private const string PlayerIdKey = "UniqueUserId";
    private const string OwnerKey = "CloudSave.OwnerUid";

    private readonly AesText cipher = new();
    private (bool UsesAccount, string Account, string Key)? resolved;

    /// <summary>The id of the player: from the platform, or from the device if the platform has given none.</summary>
    public static string PlayerId => Settings.GetText(PlayerIdKey) is { Length: > 0 } id ? id : Runtime.Current.DeviceId;

    /// <summary>The key of a save without an account, which is also its name among the platform's saved games.</summary>
    public static string UserSaveKey => SlotName("S1", Settings.GetText(PlayerIdKey));

    public static string BackupSlotName => SlotName("S2", Settings.GetText(PlayerIdKey));

    /// <summary>The name that older versions used for the save among the platform's saved games.</summary>
    public static string PlayerSlotName => SlotName("S1", PlatformServices.GetPlayerId());

    /// <summary>The key of the save that is in use. It stays the same until <see cref="ForgetKey"/>, even when another account signs in.</summary>
    public string SaveKey => (resolved ??= ResolveSaveKey()).Key;

    /// <summary>
    /// False when another account has signed in since the save was loaded: this save must not be stored there. When remote settings change
    /// where saves are kept, the save in use stays where it is until the next start.
    /// </summary>
    public bool IsOfCurrentAccount => resolved is not { } known || !known.UsesAccount || known.Account == AuthService.UserId;

    public string DirtyKey => SaveKey + ".dirty";

    public bool Exists => Settings.Has(SaveKey);

    /// <summary>Whether the cloud may lack changes of this save. Assumed when there is no mark.</summary>
    public bool IsDirty => Settings.GetInt(DirtyKey, 1) != 0;

    /// <summary>Whether another device plays with the account now, so that later changes on this one are not worth asking the player about.</summary>
    public bool IsAbandoned { get; set; }

    /// <summary>The names of the cloud copies that hold nothing new: the one the player has last decided about, and those uploaded from here since.</summary>
    public IReadOnlyList<string> SettledCopies
    {
        get => Settings.GetText(NotesUploads ? CopiesKey : DecidedKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        set
        {
            Settings.SetText(CopiesKey, string.Join('\n', value));
            Settings.Delete(DecidedKey);
        }
    }

    /// <summary>Whether <see cref="SettledCopies"/> has this save's own uploads. Older versions kept only the copy that the player had decided about.</summary>
    public bool NotesUploads => Settings.GetText(CopiesKey).Length > 0;

    private string CopiesKey => SaveKey + ".copies";

    private string DecidedKey => SaveKey + ".settled";

    private string DamagedKey => SaveKey + ".damaged";

    private static Settings Settings => Runtime.Current.Settings;

    private static string AccountId => CloudSaveFactory.UsesAccount ? AuthService.UserId : "";

    /// <summary>Stores the id that the platform gives the player now, even if that is empty, and keeps it from then on.</summary>
    public static void StorePlayerId()
    {
        if (!Settings.Has(PlayerIdKey))
            Settings.SetText(PlayerIdKey, PlatformServices.GetPlayerId());
    }

    public void ForgetKey() => resolved = null;

    /// <summary>Reads the save of this device. Fails when the stored text is damaged.</summary>
    public UserData Read() => SaveText.Read(cipher.Decrypt(Settings.GetText(SaveKey)));

    public void Write(string json) => Settings.SetText(SaveKey, () => cipher.Encrypt(json));

    public void SetDirty(bool isDirty)
    {
        if (!isDirty || !IsAbandoned)
            Settings.SetInt(DirtyKey, isDirty ? 1 : 0);
    }

    /// <summary>Keeps a copy of a save that cannot be read, as it may still be repaired.</summary>
    public void KeepDamaged()
    {
        Settings.SetText(DamagedKey, Settings.GetText(SaveKey));
        Settings.Save();
    }

    /// <summary>
    /// Moves progress from before the first sign-in, or from an account that no longer exists, to the current account. Progress of any
    /// other account stays where it is.
    /// </summary>
    public void AdoptAccountKey()
    {
        if (AccountId is not { Length: > 0 } account || SaveKey == UserSaveKey)
            return;
        if (!Exists)
        {
            var owner = Settings.GetText(OwnerKey);
            var source = (owner.Length == 0 || owner == account) && Settings.Has(UserSaveKey) ? UserSaveKey : KeyOf(AuthService.ReplacedUserId);
            if (!Settings.Has(source))
                return;
            Settings.SetText(SaveKey, Settings.GetText(source));
        }
        CloudServices.Current.Account.ReplacedUserId = "";   // or the next account to sign in would get the same progress
        Settings.SetText(OwnerKey, account);
        Settings.Save();
    }

    private static (bool UsesAccount, string Account, string Key) ResolveSaveKey() =>
        (CloudSaveFactory.UsesAccount, AccountId, AccountId.Length > 0 ? KeyOf(AccountId) : UserSaveKey);

    private static string KeyOf(string account) => "S1U" + account;

    private static string SlotName(string prefix, string id) => prefix + id.Replace(":", "").Replace("_", "").Trim();
}
