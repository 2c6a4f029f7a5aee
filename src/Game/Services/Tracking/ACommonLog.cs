/*
 * Collects run, shop, hero and currency events, turns ids into readable names and passes them to
 * QelCommonLog. The reporting methods wrap their work in Guarded, which swallows exceptions, so a
 * caller never learns that a line was lost. Two pieces of state outlive a call: the play time at
 * which the last floor was cleared, and the shop items waiting for the end of the frame.
 * RunStarted has to come before the first FloorCleared of a run, because it resets that time.
 */
using System.Globalization;
using System.Text;
using Sdk.Logs;

namespace Game.Services.Tracking;

/// <summary>Writes what happens in the game into the maker's log. An error here costs a line of the log, but never stops the game.</summary>
public static class ACommonLog
{
    private const string WorldName = "DungeonName_World_";

    private static readonly EquipCategory[] equipSlots = [EquipCategory.Helmet, EquipCategory.Armor, EquipCategory.Gloves, EquipCategory.Shoes];

    private static readonly List<CommonLogShopItem> pendingShown = [];   // the shop items that were shown in this frame
    /// <summary>
    /// Play time of the run, in seconds, when the last floor was cleared. GetStageProgress
    /// subtracts it to get the time spent on a single floor.
    /// </summary>
    private static int lastFloorPlaySec;
    private static Runtime? flushScheduled;   // the engine that will report the shown items at the end of the frame, unless a test ends it before

    /// <summary>Tells the log how far the player is. All later lines carry it.</summary>
    public static void RefreshContext(IPoolable ctx, int? dungeonId = null) => Guarded(ctx, data => SetContext(data, dungeonId));

    public static void RunStarted(IPoolable ctx) => Guarded(ctx, data =>
    {
        lastFloorPlaySec = 0;
        var dungeon = data.GetDungeon().GetStage().GetDungeon();
        SetContext(data, dungeon);
        QelCommonLog.LogStageEnter(GetStageId(data, dungeon), BuildLoadout(data));
    });

    public static void FloorCleared(IPoolable ctx, int dungeonId, int clearedStageId) => Guarded(ctx, data =>
    {
        var (level, floor, seconds) = GetStageProgress(data, dungeonId, clearedStageId);
        QelCommonLog.LogStageClear(true, level, GetStageId(data, dungeonId), floor, seconds, BuildLoadout(data));
        // Moved only after the line is written, since GetStageProgress needs the old mark. With
        // floors cleared at 40 and 95 seconds, the second line reports 55; moving the mark first
        // would make it 0.
        lastFloorPlaySec = data.GetDungeon().GetPlaySec();
    });

    /// <summary>Reports the floor on which the hero has died.</summary>
    public static void FloorFailed(IPoolable ctx) => Guarded(ctx, data =>
    {
        var stage = data.GetDungeon().GetStage();
        var (level, floor, seconds) = GetStageProgress(data, stage.GetDungeon(), stage.GetStage());
        QelCommonLog.LogStageClear(false, level, GetStageId(data, stage.GetDungeon()), floor, seconds, BuildLoadout(data));
    });

    /// <summary>
    /// Giving up leaves lastFloorPlaySec alone, as a death does, so the reported seconds run from
    /// the last cleared floor.
    /// </summary>
    public static void GaveUp(IPoolable ctx) => Guarded(ctx, data =>
    {
        var stage = data.GetDungeon().GetStage();
        var (level, floor, seconds) = GetStageProgress(data, stage.GetDungeon(), stage.GetStage());
        QelCommonLog.LogStageGiveUp(level, GetStageId(data, stage.GetDungeon()), floor, seconds, BuildLoadout(data));
    });

    /// <param name="ctx">the object that reports</param>
    /// <param name="points">the points spent on each stat</param>
    public static void HeroStatsUpgraded(IPoolable ctx, IReadOnlyDictionary<string, int>? points) => Guarded(ctx, data =>
    {
        if (points is { Count: > 0 })
            QelCommonLog.LogHeroUpgrade(GetLevel(data), points);
    });

    /// <summary>Reports an item that a shop shows. All items of one frame become one line.</summary>
    public static void ShopItemShown(IPoolable ctx, int itemId, int price) => Guarded(ctx, data =>
    {
        // The first item of a frame schedules the flush, and later ones only join the list.
        // Comparing with the current engine instead of null also drops items left behind by an
        // engine that ended before its flush.
        if (flushScheduled != Runtime.Current)
        {
            pendingShown.Clear();
            flushScheduled = Runtime.Current;
            FlushShownAsync(data).Forget();
        }
        pendingShown.Add(MakeShopItem(data, itemId, price));
    });

    public static void ShopItemBought(IPoolable ctx, int itemId, int price) => Guarded(ctx, data =>
    {
        var (dungeon, floor) = GetCurrentFloor(data);
        QelCommonLog.LogShopBuy(GetStageId(data, dungeon), floor, MakeShopItem(data, itemId, price));
    });

    public static void CurrencyChanged(CurrencyParam param, bool increase) => Guarded(() =>
    {
        if (string.IsNullOrEmpty(param.Currency))
            return;
        // The item is the reason for the change if there is one, otherwise the contents are.
        var (type, reason) = (ToSnakeCase(param.Currency), string.IsNullOrEmpty(param.ItemId) ? param.Contents : param.ItemId);
        if (increase)
            QelCommonLog.LogCurrencyIncrease(type, param.CurrencyAmount, reason);
        else
            QelCommonLog.LogCurrencyDecrease(type, param.CurrencyAmount, reason);
    });

    private static void Guarded(IPoolable ctx, Action<DataBase> work) => Guarded(() =>
    {
        // Runs inside the try of the other overload, so an exception from GetDataBase is swallowed
        // too. Without a save the work is skipped.
        if (ctx.GetDataBase() is { } data)
            work(data);
    });

    private static void Guarded(Action work)
    {
        try
        {
            work();
        }
        catch (Exception)
        {
            // This line of the log is left out: there may be no save yet, or no run.
        }
    }

    private static async Task FlushShownAsync(DataBase data)
    {
        await Wait.EndOfFrame();
        // Reset before the report, so that the next item shown schedules a new flush even if this
        // report fails.
        flushScheduled = null;
        Guarded(() =>
        {
            var (dungeon, floor) = GetCurrentFloor(data);
            // The list can be empty here, because MakeShopItem may have thrown after the flush was
            // scheduled.
            if (pendingShown.Count > 0)
                QelCommonLog.LogShopShow(GetStageId(data, dungeon), floor, [.. pendingShown]);
        });
        pendingShown.Clear();
    }

    private static void SetContext(DataBase data, int? dungeonId)
    {
        // Without a given dungeon the TopDungeon record is used. A number below 1 means no
        // dungeon, so the context gets a null stage and the tables are not asked.
        var dungeon = dungeonId ?? data.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        QelCommonLog.SetPlayerContext(GetLevel(data), dungeon >= 1 ? GetStageId(data, dungeon) : null);
    }

    private static int GetLevel(DataBase data) => data.GetOperationRank().GetLevel();

    // The name of the dungeon on the map: "3_12" for the twelfth dungeon of the third area.
    private static string GetStageId(DataBase data, int dungeonId)
    {
        var name = data.Tables.FindDungeon(dungeonId).WorldMapName;
        // "DungeonName_World_3_12" loses its first 18 characters and becomes "3_12". If the name
        // is missing, starts differently or ends right after the prefix, the dungeon's number is
        // used as text.
        return name != null && name.Length > WorldName.Length && name.StartsWith(WorldName, StringComparison.Ordinal)
            ? name[WorldName.Length..] : dungeonId.ToString(CultureInfo.InvariantCulture);
    }

    private static (int Dungeon, int Floor) GetCurrentFloor(DataBase data)
    {
        var stage = data.GetDungeon().GetStage();
        return (stage.GetDungeon(), GetFloor(data, stage.GetDungeon(), stage.GetStage()));
    }

    private static int GetFloor(DataBase data, int dungeonId, int stageId) =>
        DungeonQueries.GetStageNumber(data.Tables.FindDungeon(dungeonId), stageId);

    /// <summary>
    /// The lower limit of 0 matters when the mark is later than the play time: a mark of 95 and a
    /// play time of 10 give 0 seconds, not -85.
    /// </summary>
    private static (int Level, int Floor, int Seconds) GetStageProgress(DataBase data, int dungeonId, int stageId) =>
        (GetLevel(data), GetFloor(data, dungeonId, stageId), Math.Max(0, data.GetDungeon().GetPlaySec() - lastFloorPlaySec));

    private static CommonLogLoadout BuildLoadout(DataBase data)
    {
        var (run, lobby) = (data.GetDungeon().GetHero(), data.GetLobby());
        // A run without a hero has an id below 1; the selected hero then takes its place, also for
        // the relic slots below. Weapons are read from the run, relics and equipment from the
        // lobby.
        var heroId = run.GetId() >= 1 ? run.GetId() : data.SelectedHero;
        return new CommonLogLoadout(
            IdList(heroId),
            IdList(run.GetMovingWeapon().GetId()),
            IdList(run.GetFixedWeapon().GetId()),
            [.. lobby.GetHeroDatas().GetHero(heroId).GetOpenRelicSlots().Where(slot => slot.IsValid() && !slot.IsEmpty()).Select(slot => (long)slot.GetId())],
            [.. equipSlots.Select(slot => (long)lobby.GetInventory().FindItemByUid(lobby.GetEquipment().GetEquipped(slot)).GetId()).Where(id => id > 0)]);
    }

    /// <summary>
    /// The log takes lists of ids: 5 becomes [5], while 0 or less becomes an empty list.
    /// </summary>
    private static long[] IdList(int id) => id >= 1 ? [id] : [];

    private static CommonLogShopItem MakeShopItem(DataBase data, int itemId, int price)
    {
        var item = data.Tables.FindItem(itemId);
        return new CommonLogShopItem(ItemTypeName(item.ItemType), itemId, GradeName(item.ItemGrade), price);
    }

    /// <summary>
    /// Compares by the numeric order of the enum, so a value outside C to SS, even an undefined
    /// one, becomes "None".
    /// </summary>
    private static string GradeName(ItemGrade grade) => grade is >= ItemGrade.C and <= ItemGrade.SS ? grade.ToString() : "None";

    /// <summary>
    /// A type without its own case is logged as "etc", so a new ItemType needs a line here to be
    /// told apart.
    /// </summary>
    private static string ItemTypeName(ItemType type) => type switch
    {
        ItemType.MovingWeapon => "weapon_moving",
        ItemType.FixedWeapon => "weapon_fixed",
        ItemType.ThrowWeapon => "weapon_throw",
        ItemType.Currency => "currency",
        ItemType.Ammo => "ammo",
        ItemType.Health => "health",
        ItemType.Potion => "potion",
        ItemType.Hero => "hero",
        ItemType.Equipment => "equipment",
        ItemType.Relic => "relic",
        ItemType.Rune => "rune",
        ItemType.Essence => "essence",
        _ => "etc",
    };

    /// <summary>
    /// Puts an underscore before each capital except at the start: "FreeGem" becomes "free_gem",
    /// and "VIPGem" becomes "v_i_p_gem".
    /// </summary>
    public static string ToSnakeCase(string text)
    {
        var words = new StringBuilder();
        foreach (var letter in text)
        {
            if (char.IsUpper(letter) && words.Length > 0)
                words.Append('_');
            words.Append(char.ToLowerInvariant(letter));
        }
        return words.ToString();
    }
}
