namespace GalleryProgram;

/// <summary>Gives views the texts of one language, and the items that they show.</summary>
internal static class Words
{
    public static int Find(string code) => (int)(RowText.FindLanguage(code) ?? throw new ArgumentException($"--language {code}: the game does not speak it"));

    public static void Use(Runtime runtime, string code)
    {
        runtime.Settings.SetInt("Language", Find(code));
        var store = (TableStore)Framework.GetInstance().GetTableStore();
        runtime.Run(Task.WhenAll(store.LoadRows<RowText>("Table/Text"), store.LoadRows<RowItem>("Table/Item")));
        TextQueries.BuildDictionary(store);
        runtime.Fonts.Language = code;
    }
}
