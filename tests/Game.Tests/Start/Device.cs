using Engine.Storage;
using Game.Platform.Accounts;
using Game.Platform.Cloud;
using Game.Platform.Saves;
using Game.Play;
using Game.Play.Mail;
using Game.Start.Title;
using Game.Tests.Data;
using Game.Tests.Play;
using Game.UI.Settings;
using Game.UI.Start;
using Zantor.Files;

namespace Game.Tests.Start;

/// <summary>One device of a player with the whole game on it. Its files stay when the device is off.</summary>
/// <param name="folder">the folder with the cloud, which all devices share</param>
/// <param name="name">the name of the device, which is also that of its profile</param>
/// <param name="number">the number of the device, from 0</param>
/// <param name="account">the account with which the device begins</param>
public sealed class Device(string folder, string name, int number, string account)
{
    /// <summary>The player's answers when he has to choose between two saves.</summary>
    public const string Here = "this device's save", InCloud = "the save in the cloud";

    private const string Orders = "TestStore.Orders";
    private const int Gift = 9005;   // an item that only letters give
    private const double SecondsUntilStored = 2.1;   // 60 frames of those that Run plays

    private const int LastMoments = 2;   // the number of plays that a device may lose

    private readonly string own = Path.Combine(folder, "profiles", name);
    private readonly HashSet<string> accounts = [];   // the accounts that were played on this device
    private LaunchedGame? game;
    private AutoPlayer.Player? player;
    private Random random = new(0);
    private (Language Language, double Since)? language;
    private UserData? save;   // the save in use
    private readonly Dictionary<string, (string? Body, Dictionary<string, string> Save)> known = [];   // for each account, the save in the cloud when it was last read here

    public bool IsOn => game != null;

    /// <summary>Whether the player looks at the device and answers its questions.</summary>
    public bool IsInHand { get; set; }

    /// <summary>Whether the player also plays on it.</summary>
    public bool IsPlayed { get; set; }

    /// <summary>Whether the game has come from the title and was not played since.</summary>
    public bool IsFresh { get; set; }

    /// <summary>Whether the game was played since its start, or has got another save.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>What the player had when he came from the title, before the lobby gave him anything.</summary>
    public Dictionary<string, string> Brought { get; private set; } = [];

    /// <summary>The save that the player has chosen at the title; empty when he was not asked.</summary>
    public string Choice { get; private set; } = "";

    /// <summary>All saves that the player has decided against.</summary>
    public List<Dictionary<string, string>> Rejected { get; } = [];

    /// <summary>The save of each account that was stored on the device when it was last on.</summary>
    public Dictionary<string, Dictionary<string, string>> Stored { get; } = [];

    /// <summary>The paid orders that the store has not told the game yet.</summary>
    public string OpenOrders { get; private set; } = "";

    public string Account => AuthService.UserId;

    public bool HasLoaded => game != null && DataBase.HasLoaded;

    /// <summary>Whether the player has arrived in the game, and no other save can replace his any more.</summary>
    public bool IsSettled => HasLoaded && (game!.IsIn<LobbyMode>() || game.IsIn<DungeonMode>()) && !DataBase.Current.MayBeReplaced && game.Runtime.Scenes.Find<UIPopupConflictData>()?.IsOpen() != true;

    private static string Letters => $"users/{AuthService.UserId}/mail";

    public void Start(DateTime utc, int seed)
    {
        (random, Choice, Brought, IsFresh, IsPlayed, HasChanged) = (new Random(seed), "", [], true, false, false);
        game = new LaunchedGame(folder, utcStart: utc, device: new DataFolder(folder, name, account));
        player = new AutoPlayer.Player(game.Runtime, seed) { IsThorough = seed % 2 == 0 };
    }

    /// <summary>Gives a new player many things and ends all lessons.</summary>
    public void GrowRich()
    {
        Enter();
        Belongings.GrowRich(game!, 12);
        game!.RunUntil(game.IsIn<LobbyMode>);
        game.LearnEverything();
        IsFresh = false;
    }

    public void Step(double seconds)
    {
        if (game == null)
            return;
        Enter();
        for (var end = game.Runtime.Clock.WallTime + seconds; game?.Runtime.Clock.WallTime < end;)
        {
            if (IsInHand && !Answer() && IsPlayed)
                player!.Think();
            game.Runtime.RunFrame(1 / 30.0);
            Follow();
            if (game.Mode is TitleMode && !IsFresh)
                (IsFresh, IsPlayed) = (true, false);
            if (game.Runtime.Application.WantsToQuit && game.Runtime.Application.IsReadyToEnd())
                End();
        }
    }

    /// <summary>Lets the device sleep for a while.</summary>
    public void Sleep(TimeSpan time)
    {
        if (game == null)
            return;
        Enter();
        game.Runtime.RunFrame(time.TotalSeconds);
        Follow();
    }

    /// <summary>Closes the window.</summary>
    public void Quit() => game!.Runtime.Application.Quit();

    /// <summary>Ends the game like an empty battery.</summary>
    public void Kill()
    {
        Enter();
        if (game!.Runtime.Clock.WallTime - language?.Since < SecondsUntilStored)
            language = null;
        var rest = game.Kill(own);
        LookIntoFiles(rest);
        game.Dispose();
        game = null;
        Directory.Delete(own, recursive: true);
        Directory.Move(rest, own);
    }

    public void SetConnection(bool isCut, double delay = 0, int refusals = 0)
    {
        var connection = game!.Cloud.Connection;
        (connection.IsCut, connection.DelaySec, connection.RefusalsLeft) = (isCut, delay, refusals);
    }

    public void TurnClock(TimeSpan by) => game!.Runtime.Clock.TurnCalendar(by);

    public void CountPlay()
    {
        Enter();
        (HasChanged, Choice) = (true, "");
        SaveSummary.CountPlay(DataBase.Current.GetRecord(), number);
    }

    public void ChooseLanguage()
    {
        Enter();
        var languages = Enum.GetValues<Language>();
        RowText.SetLanguage(languages[random.Next(languages.Length)]);
        language = (RowText.GetLanguage(), game!.Runtime.Clock.WallTime);
    }

    /// <summary>Links the account with the player's identity, or changes to the account that is already linked with it.</summary>
    public void LinkAccount()
    {
        Enter();
        if (game!.Mode is not LobbyMode || game.Views.FindPopup<UIPopupSetting>() is not { } settings)
            return;
        ((LocalAccounts)game.Cloud.Accounts).ChooseIdentity = static provider => Task.FromResult<AccountIdentity?>(new AccountIdentity(provider, "ann"));
        settings.accountLinkGoogle.OnClick();
    }

    /// <summary>Sends the player a letter from the makers.</summary>
    public void SendLetter(string id)
    {
        Enter();
        using var cloud = OpenCloud();
        cloud.Write($"{Letters}/{id}", CloudValue.Write(new Dictionary<string, object?>
        {
            ["items"] = new Dictionary<string, object?>[] { new() { ["id"] = (long)Gift, ["amount"] = 1L } },
            ["createdAt"] = game!.Runtime.Clock.UtcNow,
            ["state"] = "unclaimed",
        }));
    }

    /// <summary>Opens a letter without waiting for the result.</summary>
    public void OpenLetter()
    {
        Enter();
        if (game!.Mode is LobbyMode mode)
            Open().Forget();

        async Task Open()
        {
            var letters = await MailboxService.ListAsync(50);
            if (letters.Count > 0)
                await MailboxService.ClaimAsync(mode, letters[random.Next(letters.Count)].Id);
        }
    }

    /// <summary>Pays for something. The store tells the game now or later.</summary>
    public void Pay(string order)
    {
        Enter();
        OpenOrders += $"\n{order} com.ambergate.kova.cash1";
        game!.Runtime.Settings.SetText(Orders, OpenOrders);
        game.Runtime.Settings.Save();
        if (random.Next(2) == 0)
            game.Framework.GetInApp()?.Restore();
    }

    /// <summary>Finds the letters that count as opened.</summary>
    public List<string> FindOpened()
    {
        using var cloud = OpenCloud();
        return [.. cloud.List(Letters).Where(letter => CloudValue.Read(letter.Body)["state"] is "claimed").Select(letter => letter.Path.Split('/')[^1])];
    }

    /// <summary>Describes the save in the cloud; empty when there is none.</summary>
    public Dictionary<string, string> DescribeCloud(string user)
    {
        using var cloud = OpenCloud();
        var body = cloud.Read(FirestoreCloudSave.CurrentDocument(user));
        if (!known.TryGetValue(user, out var copy) || body != copy.Body)
            copy = known[user] = (body, body != null && CloudValue.Read(body).GetValueOrDefault("payload") is byte[] payload ? SaveSummary.Make(SaveText.Read(GZip.DecompressString(payload))) : []);
        return copy.Save;
    }

    /// <summary>Finds anything that must never happen; empty when all is well.</summary>
    public string FindWrong()
    {
        if (game?.Errors.Count > 0)
            return game.Errors[0];
        if (!HasLoaded)
            return "";
        if (language is { } chosen && RowText.GetLanguage() != chosen.Language)
            return $"it speaks {RowText.GetLanguage()} instead of {chosen.Language}";
        var (gifts, letters) = (DataBase.Current.GetLobby().GetInventory().GetAmount(Gift), CurrentSave.Data.claimedMailIds?.Count(id => id.StartsWith("letter", StringComparison.Ordinal)) ?? 0);
        return gifts == letters ? Belongings.FindNegative() ?? "" : $"{letters} letters have brought {gifts} gifts";
    }

    public override string ToString() => game == null ? $"{name} is off"
        : $"{name} {player!.Doing} in {game.Mode?.GetType().Name} {game.Mode?.GetCurrentPage()?.GetType().Name} {game.Views.GetTopPopup()?.GetType().Name}";

    // All games run on one thread, and each needs its own synchronization context there.
    private void Enter() => SynchronizationContext.SetSynchronizationContext(game!.Runtime.Routines);

    private void End()
    {
        game!.Runtime.Application.End();
        LookIntoFiles(own);
        game.Dispose();
        game = null;
    }

    private DocumentStore OpenCloud() => new(Path.Combine(folder, "cloud.db"), Assert.Fail);

    private void Follow()
    {
        if (!HasLoaded || save == CurrentSave.Data)
            return;
        HasChanged |= Brought.Count > 0;
        save = CurrentSave.Data;
        Brought = SaveSummary.Make(save);
    }

    // Answers the question that the game asks; false when it asks nothing.
    private bool Answer()
    {
        var scenes = game!.Runtime.Scenes;
        if (scenes.Find<UIPopupConflictData>() is { } conflict && conflict.IsOpen())
        {
            if (Choice.Length == 0)   // if the player has answered before, the other save is already being loaded
            {
                Choice = random.Next(2) == 0 ? Here : InCloud;
                Rejected.Add(Choice == Here ? DescribeCloud(Account) : SaveSummary.Make(CurrentSave.Data));
                conflict.Choose(local: Choice == Here);
            }
        }
        else if (scenes.Find<UIPopupSession>() is { } session && session.IsOpen())
        {
            session.buttonYes!.Click();
        }
        else if (game.Box is { } box && box.IsOpen())
        {
            (box.text_message.LabelKey == "ExitGame" ? box.button_cancel : box.button_only_ok.Entity.ActiveSelf ? box.button_only_ok : box.button_ok).Click();
        }
        else
        {
            return false;
        }
        return true;
    }

    private void LookIntoFiles(string files)
    {
        accounts.Add(Account);
        using var copy = new TemporaryFolder();
        foreach (var file in Directory.GetFiles(files, "settings.db*"))
            File.Copy(file, Path.Combine(copy.Path, Path.GetFileName(file)));
        using var settings = new Engine.Storage.Settings(copy.Path, Assert.Fail);
        OpenOrders = settings.GetText(Orders);
        foreach (var user in accounts.Where(user => settings.Has("S1U" + user)))
            Stored[user] = SaveSummary.Make(SaveText.Read(new AesText().Decrypt(settings.GetText("S1U" + user))));
        // When another device takes the account over, the last moments on this one may be lost.
        if (HasLoaded && DataBase.Current.SessionLost && settings.GetInt($"S1U{Account}.dirty") == 0
            && SaveSummary.CountMissing(DescribeCloud(Account), Stored[Account]) <= LastMoments)
            Rejected.Add(Stored[Account]);
    }
}
