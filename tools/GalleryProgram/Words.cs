namespace GalleryProgram;

/// <summary>Gives views the texts of one language, and the items whose pictures they show.</summary>
internal static class Words
{
    private static readonly string[] codes = ["en", "ko", "ja", "zh-Hans", "zh-Hant", "de", "fr", "es", "pt", "ru"];   // as in Language

    public static void Use(Runtime runtime, string code)
    {
        var language = Array.IndexOf(codes, code);
        if (language < 0)
            throw new ArgumentException($"--language {code}: it is one of {string.Join(' ', codes)}");
        runtime.Settings.SetInt("Language", language);
        var store = (TableStore)Framework.GetInstance().GetTableStore();
        runtime.Run(Task.WhenAll(store.LoadRows<RowText>("Table/Text"), store.LoadRows<RowItem>("Table/Item")));
        TextQueries.BuildDictionary(store);
        runtime.Fonts.Language = code;
    }
}
