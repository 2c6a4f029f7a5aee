/*
 * Checks the JSON fields of logs against forms, which are texts of entries such as "level:whole",
 * a key and the kind of its value. For a common log, Check finds the form by name and runs the
 * private Check twice, for the log's own fields and for the standard ones. The private Check tests
 * presence, kind and order; Is judges a single value and returns to it through Has for nested
 * objects. Faults are collected and not thrown, so one call can report several.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LogsProgram;

/// <summary>The fields that each log must have, in order.</summary>
internal static class Forms
{
    private const string Loadout = "hero:ids weapon_moving:ids weapon_fixed:ids relic:ids equipment:ids";

    // "?" marks fields that may be unknown; the game then sends an empty list.
    private static readonly (string Name, string Code, string Fields)[] forms =
    [
        ("access", "E_ACCESS", "device_id:text country:text market:text app_version:text os:text"),
        ("register", "E_REGISTER", "country:text os:text market:text install_source:text?"),
        ("playtime", "E_STATS", "play_time:whole level:whole? current_stage_id:text?"),
        ("stage/enter", "E_USER_ACTION", $"stage_id:text {Loadout}"),
        ("stage/giveup", "E_USER_ACTION", $"level:whole stage_id:text stage_floor:whole play_time:whole {Loadout}"),
        ("stage/clear/success", "E_USER_ACTION", $"level:whole stage_id:text stage_floor:whole result:text play_time:whole {Loadout}"),
        ("stage/clear/fail", "E_USER_ACTION", $"level:whole stage_id:text stage_floor:whole result:text play_time:whole {Loadout}"),
        ("hero/upgrade", "E_USER_ACTION", "level:whole"),
        ("shop/show", "E_STATS", "stage_id:text stage_floor:whole items:goods"),
        ("shop/buy", "E_STATS", "stage_id:text stage_floor:whole item_type:text item_id:whole item_grade:text price:whole"),
    ];

    private const string Payment = "product_id:text price:decimal market:text product_name:text currency:text amount:decimal optional_data:price";
    private const string Currency = "reason:text amount:whole currency_type:text";
    private const string Standard = "lid:text seq:whole created:time os:text market:text country:text ver:text sdk:text";
    private const string OlderVisit = "country:text os:text";   // the form of a visit that an older client reports
    private const string OlderPayment = "market:text";
    private const string Advertisement = "game_code:whole user_id:text os:text type:text evt:text tier:text place:text adunitid:text place_type:text vars:text";

    /// <summary>Lists the faults of a common log. Logs with unknown names only need the standard fields.</summary>
    public static List<string> Check(string code, string name, JsonObject fields)
    {
        var faults = new List<string>();
        // A log without "sdk" is held to the short older forms. With any other code the form is
        // empty, and nothing is checked.
        if (!fields.ContainsKey("sdk"))
        {
            Check(code is "E_ACCESS" or "E_REGISTER" ? OlderVisit : code == "E_USER_PAY" ? OlderPayment : "", fields, faults);
            return faults;
        }
        var (wantedCode, own) = Find(code, name);
        if (code != wantedCode)
            faults.Add($"its kind is {code}, not {wantedCode}");
        // The two passes are separate, so the order between own and standard fields is not tested.
        // The filter for the second pass compares key and kind together: "register" has os:text,
        // market:text and country:text itself, so only the other five are checked there.
        Check(own, fields, faults);
        // Standard fields that the log sets itself are checked at the place where its own form has them.
        Check(string.Join(' ', Standard.Split(' ').Where(field => !own.Contains(field, StringComparison.Ordinal))), fields, faults);
        return faults;
    }

    public static List<string> CheckAdvertisement(JsonObject fields)
    {
        var faults = new List<string>();
        Check(Advertisement, fields, faults);
        return faults;
    }

    private static (string Code, string Fields) Find(string code, string name)
    {
        // All is true for an empty text, so without the test of the length a log without a name
        // would count as a payment.
        if (name.Length > 0 && name.All(char.IsAsciiDigit))
            return ("E_USER_PAY", Payment);
        if (name.StartsWith("currency/", StringComparison.Ordinal))
            return ("E_USER_ACTION", Currency);
        // Without a match the tuple holds only nulls. Returning the log's own code then keeps
        // Check from reporting a wrong kind.
        var form = forms.FirstOrDefault(form => form.Name == name);
        return form.Name == null ? (code, "") : (form.Code, form.Fields);
    }

    private static void Check(string form, JsonObject fields, List<string> faults)
    {
        var last = -1;
        foreach (var field in form.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var (key, kind) = (field.Split(':')[0], field.Split(':')[1]);
            var at = fields.IndexOf(key);
            // A "?" in the form concerns the value only; the key must be there all the same.
            if (at < 0)
            {
                faults.Add($"'{key}' is missing");
                continue;
            }
            if (!Is(kind, fields[key]))
                faults.Add($"'{key}' is {fields[key]?.ToJsonString() ?? "null"}");
            if (at < last)
                faults.Add($"'{key}' is out of order");
            // Keeps the highest position so far. Fields at 0, 3, 1, 2 leave it at 3, so the last
            // two are both reported. Additional fields in between do no harm, because positions
            // only have to rise.
            last = Math.Max(last, at);
        }
    }

    /// <summary>
    /// Numbers are judged by how they are written: 5 is whole and not decimal, 5.0 the reverse. For
    /// "ids" a single one must stand alone: 7, [] and [7,8] pass, [7] does not. The last case
    /// serves kinds with "?" by trying again without it; a new kind needs its own case, or it would
    /// end up there and call itself forever.
    /// </summary>
    private static bool Is(string kind, JsonNode? value) => kind switch
    {
        "text" => value?.GetValueKind() == JsonValueKind.String,
        "whole" => value?.GetValueKind() == JsonValueKind.Number && long.TryParse(value.ToJsonString(), out _),
        "decimal" => value?.GetValueKind() == JsonValueKind.Number && value.ToJsonString().Contains('.', StringComparison.Ordinal),
        "time" => Is("text", value) && DateTime.TryParseExact(value!.ToString(), "yyyy-MM-dd HH:mm:ss+00", CultureInfo.InvariantCulture, default, out _),
        "ids" => Is("whole", value) || (value is JsonArray { Count: not 1 } ids && ids.All(id => Is("whole", id))),
        "goods" => value is JsonArray goods && goods.All(item => item is JsonObject known && Has(known, "id:whole type:text grade:text price:whole")),
        "price" => value is JsonObject shown && Has(shown, "price:text price_amount_micros:whole currency:text"),
        _ => value is JsonArray { Count: 0 } || Is(kind.TrimEnd('?'), value),
    };

    /// <summary>
    /// The faults found inside are dropped; the caller reports the whole outer field with its JSON
    /// instead.
    /// </summary>
    private static bool Has(JsonObject fields, string form)
    {
        var faults = new List<string>();
        Check(form, fields, faults);
        return faults.Count == 0;
    }
}
