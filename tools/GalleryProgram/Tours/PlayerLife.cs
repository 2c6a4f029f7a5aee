/*
 * Changes the saved progress and starts or ends runs, so that a tour can begin at any point of the
 * game. Most commands write straight to the current DataBase or to the framework's play mode.
 * "dungeon" and "room" both leave the first run, prepare the data for a run and then share
 * BeginRun, which waits until the dungeon page is there. Commands that go through Run throw if no
 * run is going on.
 */
using System.Numerics;
using AutoPlayer;
using Game.Fights.Characters;
using Game.Fights.Characters.Monsters;
using Game.Play;
using Game.Start;
using Game.Stats;
using Game.UI.Lobby.Tabs;

namespace GalleryProgram.Tours;

/// <summary>Commands of a tour that change the player's progress, and begin and end runs.</summary>
internal sealed class PlayerLife(Runtime runtime)
{
    public Dictionary<string, Action<ScriptLine>> Commands => new()
    {
        ["record"] = line => Data.GetRecord().SetRecord(line.Choice<RecordType>(1), line.Whole(2)),
        ["setting"] = line => runtime.Settings.SetInt(line.Word(1), line.Whole(2)),
        ["give"] = line => Root.GetPlayMode()?.AddItem(line.Whole(1), line.Whole(2)),
        ["have"] = line => Console.WriteLine(string.Join(", ", line.WordsFrom(1).Select((id, i) => $"{id}: {Data.GetLobby().GetInventory().GetAmount(line.Whole(i + 1))}"))),
        ["gun"] = line => Arm(line.Whole(1)),
        ["rank"] = line => RaiseCamp(line.Whole(1)),
        ["stars"] = line => EarnStars(line.Whole(1)),
        ["area"] = line => GrownPlayer.GetTo(Data.Tables.FindRows<RowDungeon>(row => row.Area == line.Whole(1)).Min(row => row.Id)),
        ["grown"] = line =>
        {
            GrownPlayer.GrowUpTo(line.Whole(1), Root.GetCombatRate()!);
            Root.GetUIManager().FindIfThere<UILobbyTabGroup>()?.SetUp();   // so that tabs for new pages appear
        },
        ["guide"] = line => GrownPlayer.FollowGuideTo(line.Choice<RecordType>(1)),
        ["taught"] = line =>
        {
            // Has to come before the loop, which opens the lessons with the listed numbers again;
            // in the other order they could end up completed.
            KnownLessons.Complete();
            runtime.Settings.SetInt("ShowJoystick", 0);   // the setting after the first run
            for (var i = 1; line.Has(i); i++)
                Data.GetTutorial().Uncomplete(line.Whole(i));
        },
        ["dungeon"] = line => Enter(line.Whole(1)),
        ["room"] = line =>
        {
            LeaveFirstRun();
            // Without a second word the number passed on is 0.
            OneRoom.Begin(line.Word(1), line.Has(2) ? line.Whole(2) : 0);
            BeginRun();
        },
        ["clear"] = _ => Run.ClearDungeon(helicopter: true).Forget(),
        ["fall"] = _ => Fall(),
        ["lobby"] = _ =>
        {
            runtime.Step(1);   // a new page still needs the run for a moment
            Data.Reward();
            Root.GotoLobby();
        },
    };

    private static DataBase Data => DataBase.Current;

    private static GameFramework Root => (GameFramework)Framework.GetInstance();

    private static DungeonMode Run => Root.GetMode<DungeonMode>() ?? throw new InvalidOperationException("There is no run");

    /// <summary>
    /// The weapon's category decides which slot changes; whatever is neither moving nor thrown goes
    /// to the fixed one. The task is not awaited, so the change may finish in later frames.
    /// </summary>
    private static void Arm(int weaponId) => (Data.Tables.FindWeaponNew(weaponId).Category switch
    {
        WeaponCategory.Moving => Run.ChangeMovingWeapon(weaponId),
        WeaponCategory.Throw => Run.ChangeThrowWeapon(weaponId, ammo: 5),
        _ => Run.ChangeFixedWeapon(weaponId, enforce: 0),
    }).Forget();

    private void Enter(int dungeonId)
    {
        LeaveFirstRun();
        var row = Data.Tables.FindDungeon(dungeonId);
        if (row.IsRoguelike())
        {
            Data.StartRoguelikeRun();
        }
        else
        {
            // The record and the run are both set to the same dungeon before the page opens; a
            // roguelike run takes no dungeon number and leaves the record alone.
            Data.GetRecord().SetRecord(RecordType.CurrentDungeon, dungeonId);
            Data.StartDungeonRun(dungeonId, row.StartStage);
        }
        BeginRun();
    }

    private void BeginRun()
    {
        Root.EnterDungeon();
        runtime.Step(0.1);
        // Steps the game until the page is reached, so that the next command of the script already
        // finds the run.
        runtime.Run(Wait.Until(() => Tour.PlaceName == "DungeonMode/PageDungeon"), 60);
    }

    // The first run has rooms of its own, and the player cannot enter others before it is over.
    private static void LeaveFirstRun()
    {
        if (Data.IsTutorialDungeon())
            Data.Reward();
    }

    /// <summary>
    /// Climbs one level at a time through LevelUp. A level that stays the same after it means the
    /// top is reached, and throwing there keeps the loop from running forever. A wanted level at or
    /// below the present one changes nothing.
    /// </summary>
    private static void RaiseCamp(int wanted)
    {
        var rank = Data.GetOperationRank();
        for (var level = rank.GetLevel(); level < wanted; level++)
        {
            rank.LevelUp();
            if (rank.GetLevel() == level)
                throw new InvalidOperationException($"The camp grows no further than rank {level}");
        }
    }

    // Earns stars from the first dungeon on.
    private static void EarnStars(int number)
    {
        var (record, map) = (Data.GetRecord(), Data.GetWorldMap());
        foreach (var row in Data.Tables.GetRows<RowStar>().OrderBy(row => row.Id))
        {
            var star = map.GetDungeonStar(row.Id);
            Action[] earn = [star.SetStar1, star.SetStar2, star.SetStar3];
            // Starts after the stars a dungeon already has and checks the total before each new
            // one. From no stars, a number of 4 gives three to the first dungeon and one to the
            // second.
            for (var i = star.GetStarCount(); i < earn.Length && map.GetTotalStars() < number; i++)
                earn[i]();
            // A first star counts as having cleared the dungeon. Max keeps a record that is
            // already higher.
            if (star.HasStar1())
                record.SetRecord(RecordType.TopDungeon, Math.Max(row.Id, record.GetRecord(RecordType.TopDungeon, 0)));
        }
        // Stores the total the map really has, which may differ from the number asked for.
        record.SetRecord(RecordType.StarCount, map.GetTotalStars());
    }

    // Lets the hero be killed by the nearest monster, if there is one.
    private void Fall()
    {
        if (Run.Player is not { } hero)
            return;
        var monster = runtime.Scenes.FindAll<AMonster>().MinBy(one => Vector3.Distance(one.Transform.Position, hero.Transform.Position));
        // Protection has to be off before the hit, or the huge damage could be ignored. Without
        // any monster the hit has no attacker and no weapon.
        hero.NoDamage = false;
        hero.Hit(new HitInfo { Attacker = monster, Weapon = monster?.GetWeapon(0), Damage = 1e9f, HitPoint = hero.GetPosition(), Direction = Vector3.UnitX });
    }
}
