namespace GalleryProgram;

/// <summary>Gives views the texts of one language, and the items whose pictures they show.</summary>
internal static class Words
{
    private static readonly string[] codes = ["en", "ko", "ja", "zh-Hans", "zh-Hant", "de", "fr", "es", "pt", "ru"];   // as in Language

    public static int Find(string code) => Array.IndexOf(codes, code) is >= 0 and var language
        ? language
        : throw new ArgumentException($"--language {code}: it is one of {string.Join(' ', codes)}");

    public static void Use(Runtime runtime, string code)
    {
        runtime.Settings.SetInt("Language", Find(code));
        var store = (TableStore)Framework.GetInstance().GetTableStore();
        runtime.Run(Task.WhenAll(store.LoadRows<RowText>("Table/Text"), store.LoadRows<RowItem>("Table/Item")));
        TextQueries.BuildDictionary(store);
        runtime.Fonts.Language = code;
    }
}
