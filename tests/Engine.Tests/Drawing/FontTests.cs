namespace Engine.Tests.Drawing;

/// <summary>Finds glyphs in the fonts of this machine.</summary>
public sealed class FontTests
{
    private ErrorLog log = null!;
    private Runtime runtime = null!;

    [SetUp]
    public void Start()
    {
        log = new ErrorLog();
        runtime = new Runtime(new RuntimeOptions { HasFonts = true });
    }

    [TearDown]
    public void End()
    {
        runtime.Dispose();
        log.Dispose();
    }

    [TestCase("en", "Ready, steady, go! ∞ × €")]
    [TestCase("ko", "환영합니다!")]
    [TestCase("ja", "ようこそ、骨の国へ")]
    [TestCase("zh-Hans", "欢迎来到骨头国")]
    [TestCase("zh-Hant", "歡迎來到骨頭國")]
    [TestCase("de", "Größe, Übung, Schärfe")]
    [TestCase("pt", "Ação, coração, você")]
    [TestCase("ru", "Добро пожаловать")]
    public void Every_language_has_its_letters(string language, string text)
    {
        var font = runtime.Fonts.Find(language);
        Assert.That(font.Measure(text, 30), Is.InRange(text.Length * 8, text.Length * 31));
    }

    [Test]
    public void A_script_without_a_font_is_reported_once_with_what_helps()
    {
        const string Nobody = "\u0378\u0379";   // characters that no font has
        Assert.That(runtime.Fonts.Bold.Measure(Nobody, 30), Is.Positive, "a box stands for each");
        runtime.Fonts.Regular.Measure(Nobody, 30);
        Assert.That(log.Errors, Has.Count.EqualTo(1));
        log.Expect("Install");
    }
}
