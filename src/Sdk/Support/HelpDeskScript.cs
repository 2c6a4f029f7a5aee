/*
 * Turns the filled request fields into one JavaScript function. Write makes a fill call of each
 * field, with names and labels from HelpDeskFieldMap, and puts the calls where the marker stands
 * in Function. WebViewHelpDeskLauncher keeps the result and evaluates it with Call at its end, so
 * the definition reaches the page together with its call.
 */
namespace Sdk.Support;

/// <summary>
/// Writes a script that fills in the form as if the player had typed the values. The form appears only after its page has loaded, so the
/// script tries again and again. It runs twice on a page, but sets each value only once, because the player may have changed it.
/// </summary>
internal static class HelpDeskScript
{
    public const string Call = "__tavrinApplyHelpDeskFields();";

    /// <summary>
    /// Must match the marker in Function exactly, or no field would be filled.
    /// </summary>
    private const string Fields = "/* fields */";

    /// <summary>
    /// An element is sought by id, then by fallback id, then by a label that contains an alias. The
    /// value is noted on the element, so a second run leaves the player's edits alone, while a
    /// different value is still written. The prototype's setter and the events let page frameworks
    /// that track input notice the change. A missing field keeps the timer going for at most 100
    /// tries, 300 ms apart, or about 30 seconds.
    /// </summary>
    private const string Function = """
        function __tavrinApplyHelpDeskFields() {
          var attempts = 0;
          var timer = setInterval(function () {
            var areAllDone = true;
            attempts++;
            function strip(text) { return text.replace(/[\s()_-]/g, ''); }
            function findByLabel(aliases) {
              var words = aliases.toLowerCase().split('|');
              var labels = document.querySelectorAll('label, [id$="--label"]');
              for (var i = 0; i < labels.length; i++) {
                var label = labels[i];
                var text = (label.textContent || '').replace(/\s+/g, ' ').trim().toLowerCase();
                if (!words.some(function (word) { return text.indexOf(word) >= 0 || strip(text).indexOf(strip(word)) >= 0; }))
                  continue;
                var target = label.getAttribute('for') || (label.id || '').replace(/--label$/, '--input');
                var found = (target && target !== label.id && document.getElementById(target))
                  || (label.parentElement && label.parentElement.querySelector('input, textarea, select'));
                if (found)
                  return found;
              }
              return null;
            }
            function fill(id, fallbackId, aliases, value) {
              var field = (id && document.getElementById(id)) || (fallbackId && document.getElementById(fallbackId)) || (aliases && findByLabel(aliases));
              if (!field) {
                areAllDone = false;
                return;
              }
              if (field.__tavrinValue === value)
                return;
              field.__tavrinValue = value;
              var kind = field instanceof HTMLTextAreaElement ? HTMLTextAreaElement : field instanceof HTMLInputElement ? HTMLInputElement : null;
              var native = kind && Object.getOwnPropertyDescriptor(kind.prototype, 'value');
              if (native && native.set)
                native.set.call(field, value);
              else
                field.value = value;
              ['input', 'change', 'blur'].forEach(function (name) { field.dispatchEvent(new Event(name, { bubbles: true })); });
            }
            /* fields */
            if (areAllDone || attempts >= 100)
              clearInterval(timer);
          }, 300);
        }

        """;

    /// <summary>Returns the definition of the function that <see cref="Call"/> calls.</summary>
    public static string Write(HelpDeskRequestFields fields, HelpDeskRegion region)
    {
        // A field without a name in this region stays if it has aliases, as PurchaseAccount does,
        // because its label may still be found. With neither, as for ErrorCode, it is dropped.
        var calls = fields.Filled
            .Select(field => (Id: HelpDeskFieldMap.Resolve(field.Key, region), Fallback: HelpDeskFieldMap.FindFallback(field.Key), Aliases: HelpDeskFieldMap.FindAliases(field.Key), field.Value))
            .Where(field => field.Id.Length > 0 || field.Aliases.Length > 0)
            .Select(field => $"fill({Quote(field.Id)}, {Quote(field.Fallback)}, {Quote(field.Aliases)}, {Quote(field.Value)});");
        return Function.Replace(Fields, string.Join("\n    ", calls), StringComparison.Ordinal);
    }

    /// <summary>
    /// Backslashes come first, or those added by the later steps would be doubled. O'Neil becomes
    /// 'O\'Neil'. A raw line break would end the literal and make the whole script invalid.
    /// </summary>
    private static string Quote(string text) =>
        $"'{text.Replace("\\", "\\\\").Replace("'", "\\'").Replace("\r", "\\r").Replace("\n", "\\n").Replace("\t", "\\t")}'";
}
