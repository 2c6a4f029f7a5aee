using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;
using Ear;
using Engine.Input;
using Engine.Storage;
using Game.Platform;
using Game.Play;
using Game.Rooms;
using Game.Services.Consent;
using Game.Start;
using Game.Stats;
using Sdk.Ads.House;
using Sdk.Ads.Mediation;
using Sdk.Remote;
using Testers;

namespace GalleryProgram;

/// <summary>Plays the real game by a script, without a window, and takes pictures on the way.</summary>
internal sealed class Tour : IDisposable
{
    /// <summary>In place of a file: lines that are typed one by one. After one that was wrong it goes on.</summary>
    public const string Typed = "-";

    private const double LongestInRoom = 300;

    private readonly Order order;
    private Runtime runtime;
    private CloudServices cloud;
    private readonly string folder = Directory.CreateTempSubdirectory("kova-tour").FullName;
    private readonly Dictionary<string, Entity> added = [];   // views that the game had not opened itself
    private readonly HashSet<string> badTexts = [];
    private HashSet<string> lastFaults = [];
    private int shots;
    private int cleared;
    private int deaths;
    private (object? Room, double Since) progress;
    private AutoPlayer.Player? player;
    private Recorder? recorder;
    private Guidance guidance;
    private TiedHands? hands;

    public Tour(Order order)
    {
        this.order = order;
        Open();
    }

    [MemberNotNull(nameof(runtime), nameof(cloud), nameof(guidance))]
    private void Open(DateTime? now = null)
    {
        var data = new DataFolder(folder);
        runtime = new Runtime(new RuntimeOptions { HasFonts = true, RandomSeed = order.Seed, CacheFolder = Order.HomeFolder, DataFolder = data, IsForTesters = true, HasReminders = true, UtcStart = now });
        guidance = new Guidance(runtime);
        runtime.Screen.SetWindow(order.Width, order.Height);
        cloud = CloudServices.Current = CloudServices.OpenLocal(data);
        FirebaseRemoteConfigHelper.Instance = new FirebaseRemoteConfigHelper(new FileRemoteConfig(runtime.Assets.PathOf("settings/remote.json")));
        runtime.Settings.SetInt("Language", Words.Find(order.Language));
        runtime.Fonts.Language = order.Language;
    }

    public void Play(string script)
    {
        var number = 0;
        foreach (var line in script == Typed ? ReadTyped() : File.ReadLines(script))
        {
            number++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            try
            {
                Do(words);
            }
            catch (Exception error) when (error is IndexOutOfRangeException or FormatException or TimeoutException or InvalidOperationException)
            {
                if (script == Typed)
                {
                    Console.Error.WriteLine(error.Message);
                    continue;
                }
                Shoot("stopped");
                throw new ArgumentException($"{script}:{number}: {line}: {error.Message}");
            }
        }
    }

    private static IEnumerable<string> ReadTyped()
    {
        while (Console.ReadLine() is { } line)
            yield return line;
    }

    public void Dispose()
    {
        Close();
        Directory.Delete(folder, recursive: true);
    }

    private void Close()
    {
        recorder?.Dispose();
        runtime.Application.End();
        runtime.Dispose();
        cloud.Dispose();
        (recorder, player, hands, progress) = (null, null, null, default);
        added.Clear();
    }

    private static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    private static string ModeName => (Framework.GetInstance()?.GetCurrentMode()?.GetType().Name ?? "") + "/"
        + (Framework.GetInstance()?.GetCurrentMode()?.GetCurrentPage()?.GetType().Name ?? "");

    private void Do(string[] words)
    {
        switch (words[0])
        {
            case "start":
                AgreementPrefs.SaveAgreement(terms: true, privacy: true, optional: false);
                GameLauncher.Init();
                break;
            case "restart":
                var now = runtime.Clock.UtcNow;
                Close();
                Open(now);
                GameLauncher.Init();
                break;
            case "days":
                recorder?.Dispose();   // nobody listens to a whole day, and its file would fill the disk
                recorder = null;
                runtime.RunFrame(TimeSpan.FromDays(Number(words[1])).TotalSeconds);
                progress = default;
                break;
            case "first-start":
                GameLauncher.Init();
                break;
            case "scene":
                TestScenes.Start(words[1]);
                break;
            case "until":
                runtime.Run(Wait.Until(() => ModeName.Contains(words[1], StringComparison.Ordinal)).AsTask(), words.Length > 2 ? Number(words[2]) : 60);
                break;
            case "wait":
                runtime.Step(Number(words[1]));
                break;
            case "shot":
                Shoot(words[1]);
                break;
            case "sound":
                recorder?.Dispose();
                recorder = new Recorder(runtime.Sound, Path.Combine(order.Folder, words[1]));
                break;
            case "tap":
                Tap(new Vector2((float)Number(words[1]), runtime.Screen.Height - (float)Number(words[2])));
                break;
            case "drag":
                Drag(words.Skip(1).Select(word => (float)Number(word)).ToArray());
                break;
            case "play":
                PlayItself(Number(words[1]), words.Length > 2 && char.IsDigit(words[2][0]) ? Number(words[2]) : double.MaxValue, words.Length > 2 ? words[^1] : "");
                break;
            case "read":
                (player ??= new AutoPlayer.Player(runtime, order.Seed)).Reads = true;
                break;
            case "learn":
                (player ??= new AutoPlayer.Player(runtime, order.Seed)).Experience = new AutoPlayer.Experience();
                break;
            case "explore":
                (player ??= new AutoPlayer.Player(runtime, order.Seed)).Explores = true;
                break;
            case "rest":
                (player ??= new AutoPlayer.Player(runtime, order.Seed)).Rests = true;
                break;
            case "press":
                Press(words[1]);
                break;
            case "panel":
                Tap(runtime.Interface.FindInPanels(string.Join(' ', words[1..])) ?? throw new InvalidOperationException("No panel says so"));
                break;
            case "type":
                runtime.Input.Type(string.Join(' ', words[1..]));
                runtime.Step(0.1);
                break;
            case "key":
                Hold(Enum.Parse<Key>(words[1]), words.Length > 2 ? Number(words[2]) : 0.05);
                break;
            case "pad":
                runtime.Input.Pad.Set(Enum.Parse<PadButton>(words[1]), true);
                runtime.Step(words.Length > 2 ? Number(words[2]) : 0.05);
                runtime.Input.Pad.Set(Enum.Parse<PadButton>(words[1]), false);
                runtime.Step(0.05);
                break;
            case "stick":
                runtime.Input.LeftStick = new Vector2((float)Number(words[1]), (float)Number(words[2]));
                runtime.Step(Number(words[3]));
                runtime.Input.LeftStick = default;
                runtime.Step(0.05);
                break;
            case "record":
                DataBase.Current.GetRecord().SetRecord(Enum.Parse<RecordType>(words[1]), int.Parse(words[2], CultureInfo.InvariantCulture));
                break;
            case "stars":
                EarnStars(int.Parse(words[1], CultureInfo.InvariantCulture));
                break;
            case "give":
                ((GameFramework)Framework.GetInstance()).GetPlayMode()?.AddItem(int.Parse(words[1], CultureInfo.InvariantCulture), int.Parse(words[2], CultureInfo.InvariantCulture));
                break;
            case "gun":
                Dungeon.ChangeFixedWeapon(int.Parse(words[1], CultureInfo.InvariantCulture), enforce: 0).Forget();
                break;
            case "have":
                Console.WriteLine(string.Join(", ", words.Skip(1).Select(id => $"{id}: {DataBase.Current.GetLobby().GetInventory().GetAmount(int.Parse(id, CultureInfo.InvariantCulture))}")));
                break;
            case "rank":
                for (var level = DataBase.Current.GetOperationRank().GetLevel(); level < int.Parse(words[1], CultureInfo.InvariantCulture); level++)
                    DataBase.Current.GetOperationRank().LevelUp();
                break;
            case "area":
                AutoPlayer.GrownPlayer.GetTo(DataBase.Current.Tables.FindRows<RowDungeon>(row => row.Area == int.Parse(words[1], CultureInfo.InvariantCulture)).Min(row => row.Id));
                break;
            case "grown":
                AutoPlayer.GrownPlayer.GrowUpTo(int.Parse(words[1], CultureInfo.InvariantCulture), ((GameFramework)Framework.GetInstance()).GetCombatRate()!);
                break;
            case "taught":
                AutoPlayer.KnownLessons.Complete();
                foreach (var lesson in words.Skip(1))
                    DataBase.Current.GetTutorial().Uncomplete(int.Parse(lesson, CultureInfo.InvariantCulture));
                break;
            case "setting":
                runtime.Settings.SetInt(words[1], int.Parse(words[2], CultureInfo.InvariantCulture));
                break;
            case "dungeon":
                Enter(int.Parse(words[1], CultureInfo.InvariantCulture));
                break;
            case "clear":
                Dungeon.ClearDungeon(helicopter: true).Forget();
                break;
            case "fall":
                Fall();
                break;
            case "open":
                Open(words[1], words[2..]);
                break;
            case "close":
                Close(words[1]);
                break;
            case "tree":
                foreach (var entity in runtime.Scenes.FindAll<Component>(includeInactive: true).Select(one => one.Entity).Where(one => one.Name.Contains(words[1], StringComparison.Ordinal)).Distinct())
                    Print(entity, "");
                break;
            case "at":
                ListAt(new Vector2((float)Number(words[1]), runtime.Screen.Height - (float)Number(words[2])));
                break;
            case "room":
                LeaveFirstRun();
                AutoPlayer.OneRoom.Begin(words[1], words.Length > 2 ? int.Parse(words[2], CultureInfo.InvariantCulture) : 0);
                ((GameFramework)Framework.GetInstance()).EnterDungeon();
                runtime.Step(0.1);
                runtime.Run(Wait.Until(() => ModeName == "DungeonMode/PageDungeon").AsTask(), 60);
                break;
            case "advertising":
                ((HouseNetwork)QelMaxHelper.Network!).Mood = Enum.Parse<HouseMood>(words[1]);
                break;
            case "lobby":
                runtime.Step(1);   // a page that has only just come still reads the run
                DataBase.Current.Reward();
                ((GameFramework)Framework.GetInstance()).GotoLobby();
                break;
            default:
                throw new FormatException("is unknown");
        }
    }

    private static Game.Play.DungeonMode Dungeon =>
        Framework.GetInstance()?.GetCurrentMode() as Game.Play.DungeonMode ?? throw new InvalidOperationException("There is no run");

    private static void Enter(int dungeonId)
    {
        LeaveFirstRun();
        var row = DungeonQueries.FindDungeon(DataBase.Current.Tables, dungeonId);
        DataBase.Current.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeonId);
        DataBase.Current.StartDungeonRun(dungeonId, row.StartStage);
        ((GameFramework)Framework.GetInstance()).EnterDungeon();
    }

    // It has rooms of its own, and no others until it is over.
    private static void LeaveFirstRun()
    {
        if (DataBase.Current.IsTutorialDungeon())
            DataBase.Current.Reward();
    }

    // One after the other, from the first dungeon on.
    private static void EarnStars(int number)
    {
        var (record, map) = (DataBase.Current.GetRecord(), DataBase.Current.GetWorldMap());
        foreach (var row in DataBase.Current.Tables.GetRows<RowStar>().OrderBy(row => row.Id))
        {
            var star = map.GetDungeonStar(row.Id);
            Action[] earn = [star.SetStar1, star.SetStar2, star.SetStar3];
            for (var i = star.GetStarCount(); i < earn.Length && map.GetTotalStars() < number; i++)
                earn[i]();
            if (star.HasStar1())
                record.SetRecord(RecordType.TopDungeon, Math.Max(row.Id, record.GetRecord(RecordType.TopDungeon, 0)));
        }
        record.SetRecord(RecordType.StarCount, map.GetTotalStars());
    }

    // To the nearest monster, if there is one.
    private void Fall()
    {
        if (Dungeon.Player is not { } hero)
            return;
        var monster = runtime.Scenes.FindAll<Game.Fights.Characters.Monsters.AMonster>().MinBy(one => Vector3.Distance(one.Transform.Position, hero.Transform.Position));
        hero.NoDamage = false;
        hero.Hit(new Game.Fights.Characters.HitInfo { Attacker = monster, Weapon = monster?.GetWeapon(0), Damage = 1e9f, HitPoint = hero.GetPosition(), Direction = Vector3.UnitX });
    }

    // With the data of the player, whether or not a button leads there already; what follows the name is for its SetUp.
    private void Open(string name, string[] values)
    {
        if (FindView(name) is not { } view)
        {
            var entity = runtime.Scenes.Persistent.Add(runtime.Layouts.Build(name));
            added[name] = entity;
            runtime.Step(1 / 60.0);
            if (entity.Get<UIObject>() is not { } found)
                return;   // without a class it is open from the start
            view = found;
        }
        try
        {
            view.Open();
            if (values.Length > 0 && view.GetType().GetMethods().First(method => method.Name == "SetUp" && method.GetParameters().Length == values.Length) is { } setUp)
                setUp.Invoke(view, [.. setUp.GetParameters().Zip(values, (one, value) => System.ComponentModel.TypeDescriptor.GetConverter(one.ParameterType).ConvertFromInvariantString(value))]);
        }
        catch (Exception error)
        {
            Log.Error($"{name} does not open", error);
        }
    }

    private void Close(string name)
    {
        if (added.Remove(name, out var entity))
            entity.Destroy();
        else
            FindView(name)?.Close();
    }

    private UIObject? FindView(string name) =>
        runtime.Scenes.FindAll<UIObject>(includeInactive: true).Find(view => view.GetType().Name == name);

    private void Shoot(string name)
    {
        var path = Path.Combine(order.Folder, $"{++shots:00}-{name}.png");
        runtime.Painter.TakePicture().SavePng(path);
        Console.WriteLine($"{path}  {ModeName}");
        CheckTexts();
    }

    private void CheckTexts() => Tell(runtime.Interface.FindBadTexts());

    // What slides in or out is whole half a second later.
    private void CheckRestingTexts()
    {
        HashSet<string> faults = [.. runtime.Interface.FindBadTexts()];
        Tell(faults.Where(lastFaults.Contains));
        lastFaults = faults;
    }

    private void Tell(IEnumerable<string> faults)
    {
        foreach (var fault in faults.Where(badTexts.Add))
            Console.WriteLine($"unreadable: {fault}");
    }

    // Each with those above it, so that it can be found in its layout.
    private void ListAt(Vector2 place)
    {
        foreach (var graphic in runtime.Scenes.FindAll<Engine.UI.Graphic>().Where(one => one.IsLive && one.Element.ScreenBox.Contains(place)))
        {
            var path = graphic.Entity.Name;
            for (var above = graphic.Entity.Parent; above != null; above = above.Parent)
                path = $"{above.Name} > {path}";
            Console.WriteLine($"{path}  {graphic.GetType().Name} {(graphic as Engine.UI.Image)?.Sprite}");
        }
    }

    private static void Print(Entity entity, string indent)
    {
        var text = entity.Get<Engine.UI.Text>()?.Content;
        var box = entity.Get<Engine.UI.Element>()?.ScreenBox;
        Console.WriteLine($"{indent}{entity.Name} {(entity.ActiveSelf ? "" : "(off) ")}{box} {text} {string.Join(',', entity.Components.Select(one => one.GetType().Name))}");
        foreach (var child in entity.Children)
            Print(child, indent + "  ");
    }

    private void Tap(Vector2 place)
    {
        runtime.Input.Press(place);
        runtime.Step(0.1);
        runtime.Input.Release(place);
        runtime.Step(0.1);
    }

    // The computer plays for so many seconds, with a picture every now and then.
    private void PlayItself(double seconds, double shotEvery, string until)
    {
        player ??= new AutoPlayer.Player(runtime, order.Seed);
        hands ??= new TiedHands(runtime);
        var (end, nextShot) = (runtime.Clock.RealTime + seconds, runtime.Clock.RealTime + shotEvery);
        while (runtime.Clock.RealTime < end && (until.Length == 0 || char.IsDigit(until[0]) || !ModeName.Contains(until, StringComparison.Ordinal)))
        {
            player.Think();
            runtime.RunFrame(1 / 60.0);
            hands.Count(1 / 60.0);
            if (player.IsResting && guidance.IsLost(1 / 60.0))
                Shoot("lost");
            if (!DataBase.HasLoaded)
                continue;
            TellClear();
            CheckProgress();
            if (runtime.Clock.FrameNumber % 30 == 0)
                CheckRestingTexts();
            if (runtime.Clock.RealTime < nextShot)
                continue;
            nextShot += shotEvery;
            Shoot("plays");
            var (record, stage) = (DataBase.Current.GetRecord(), DataBase.Current.GetDungeon().GetStage());
            Console.WriteLine($"  {player.Doing}; dungeon {stage.GetDungeon()}, stage {stage.GetStage()}; cleared up to {record.GetRecord(RecordType.TopDungeon, 0)}, "
                + $"{record.GetRecord(RecordType.PlayerDead, 0)} deaths, strength {record.GetRecord(RecordType.CombatRate, 0)}, "
                + $"scrap {DataBase.Current.GetLobby().GetInventory().GetAmount(ItemIds.Scrap)}");
        }
        foreach (var key in (ReadOnlySpan<Key>)[Key.W, Key.A, Key.S, Key.D])
            runtime.Input.Keys.Set(key, false);
        Console.WriteLine(hands);
    }

    // Whoever finds no new room for so long hangs: in a fight, before a door, or between the pages of the lobby.
    private void CheckProgress()
    {
        var (now, room) = (runtime.Clock.RealTime, (Framework.GetInstance()?.GetCurrentMode() as Game.Play.DungeonMode)?.GetRoomRoot());
        if (progress.Since == 0 || (room != null && room != progress.Room))
            progress = (room, now);
        if (now - progress.Since > LongestInRoom)
            throw new TimeoutException($"hangs at {now / 60:0.0} min: {player!.Doing} in {ModeName}, {room?.Entity.Scene?.Key} {Framework.GetInstance()?.GetUIManager()?.GetTopPopup()?.GetType().Name}");
    }

    // What the first evening of docs/balance.md is held against.
    private void TellClear()
    {
        var record = DataBase.Current.GetRecord();
        if (record.GetRecord(RecordType.PlayerDead, 0) is var dead && dead != deaths)
        {
            deaths = dead;
            var stage = DataBase.Current.GetDungeon().GetStage();
            var mode = Framework.GetInstance()?.GetCurrentMode() as Game.Play.DungeonMode;
            Console.WriteLine($"{runtime.Clock.RealTime / 60,5:0.0} min: died in dungeon {stage.GetDungeon()}, stage {stage.GetStage()}, {mode?.GetRoomRoot()?.Entity.Scene?.Key}, "
                + $"strength {record.GetRecord(RecordType.CombatRate, 0)}, {mode?.Player?.GetHpMax():0} health");
        }
        if (record.GetRecord(RecordType.TopDungeon, 0) is var top && top == cleared)
            return;
        cleared = top;
        Console.WriteLine($"{runtime.Clock.RealTime / 60,5:0.0} min: dungeon {top} cleared, strength {record.GetRecord(RecordType.CombatRate, 0)}, "
            + $"of it guns {Framework.GetInstance().GetCombatRate()!.WeaponCombat}, the next asks for {DungeonCombatQueries.FindDungeonCombat(DataBase.Current.Tables, top + 1).RecommendCombat}, {record.GetRecord(RecordType.PlayerDead, 0)} deaths");
    }

    // From one place to another within half a second.
    private void Drag(float[] places)
    {
        var (from, to) = (new Vector2(places[0], runtime.Screen.Height - places[1]), new Vector2(places[2], runtime.Screen.Height - places[3]));
        runtime.Input.Press(from);
        for (var i = 0; i <= 30; i++)
        {
            runtime.Step(1 / 60.0);
            runtime.Input.MoveTo(Vector2.Lerp(from, to, i / 30f));
        }
        runtime.Input.Release(to);
        runtime.Step(1 / 60.0);
    }

    private void Hold(Key key, double seconds)
    {
        runtime.Input.Keys.Set(key, true);
        runtime.Step(seconds);
        runtime.Input.Keys.Set(key, false);
        runtime.Step(0.05);
    }

    // The control that can be seen, by its name or that of the widget which it belongs to.
    private void Press(string name)
    {
        var controls = runtime.Scenes.FindAll<Engine.UI.Control>().FindAll(one => one.IsLive && one.Entity.Get<Engine.UI.Element>() != null);
        if (controls.Find(one => one.Entity.Name == name || one.Entity.Parent?.Name == name)?.Entity is not { } control)
            throw new InvalidOperationException($"There is no such control, only {string.Join(", ", controls.Select(one => one.Entity.Name == "button" ? one.Entity.Parent?.Name : one.Entity.Name).Distinct())}");
        var place = control.Get<Engine.UI.Element>()!.ScreenBox.Center;
        if (runtime.Interface.FindAt(place) is var reached && !Holds(control, reached))
        {
            Console.WriteLine($"{name} cannot be reached; what lies there, from the back to the front:");
            ListAt(place);
        }
        Tap(place);
    }

    private static bool Holds(Entity control, Entity? part) => part != null && (part == control || Holds(control, part.Parent));
}
