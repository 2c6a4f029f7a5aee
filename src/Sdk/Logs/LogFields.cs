using Engine;

namespace Sdk.Logs;

/// <summary>The fields of a log, in the order in which the collector shows them.</summary>
internal sealed class LogFields : OrderedDictionary<string, object?>
{
    /// <summary>Combines the fields of this kind of log with those that the caller adds. The caller's fields cannot replace the others.</summary>
    public static LogFields Build(IReadOnlyDictionary<string, object?>? extra, params ReadOnlySpan<(string Key, object? Value)> defined)
    {
        var fields = new LogFields();
        foreach (var (key, value) in defined)
            fields[key] = value;
        foreach (var (key, value) in extra ?? new Dictionary<string, object?>())
        {
            if (!fields.TryAdd(key, value))
                Log.Warning($"{QelCommonLog.Tag} extra 키 '{key}'는 정의된 필드와 겹쳐 무시됨");
        }
        return fields;
    }

    public static OrderedDictionary<string, object?> ShopItemToFields(CommonLogShopItem item) => new()
    {
        ["id"] = item.Id,
        ["type"] = item.Type,
        ["grade"] = item.Grade,
        ["price"] = item.Price,
    };

    public LogFields AddLoadout(CommonLogLoadout? loadout)
    {
        this["hero"] = IdListValue(loadout?.Hero);
        this["weapon_moving"] = IdListValue(loadout?.WeaponMoving);
        this["weapon_fixed"] = IdListValue(loadout?.WeaponFixed);
        this["relic"] = IdListValue(loadout?.Relic);
        this["equipment"] = IdListValue(loadout?.Equipment);
        return this;
    }

    public LogFields AddStats(IReadOnlyDictionary<string, int> points)
    {
        foreach (var (stat, spent) in points)
        {
            if (stat is "" or "level")
                Log.Warning($"{QelCommonLog.Tag} hero/upgrade 스탯명 '{stat}'는 쓸 수 없음 — 무시");
            else
                this[stat] = spent;
        }
        return this;
    }

    // Writes a single id as a number, because the collector expects a list only for several.
    private static object IdListValue(IReadOnlyList<long>? ids) => ids is [var only] ? only : ids ?? [];
}
