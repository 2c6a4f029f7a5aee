namespace GalleryProgram;

/// <summary>Gives views the texts of one language.</summary>
internal static class Words
{
    private static readonly string[] codes = ["en", "ko", "ja", "zh-Hans", "zh-Hant", "de", "fr", "es", "pt", "ru"];   // as in Language

    public static void Use(Runtime runtime, string code)
    {
        var language = (Language)Array.IndexOf(codes, code);
        if (language < 0)
            throw new ArgumentException($"--language {code}: it is one of {string.Join(' ', codes)}");
        var store = new TableStore();
        runtime.Run(store.LoadRows<RowText>("Table/Text"));
        var texts = store.FindRows<RowText>(row => row.Language == language).ToDictionary(row => row.Key, row => row.Text);
        runtime.Fonts.Language = code;
        runtime.Interface.FindText = texts.GetValueOrDefault;
    }
}
