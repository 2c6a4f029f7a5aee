using Engine.Tweens;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>A speaker's words, typed letter by letter. The first tap shows the whole text, the second one confirms that it was read.</summary>
public sealed class UIDialogue : UIObject
{
    private const float TypingSec = 3;

    public required Image icon;
    public required Text text;
    public required Button button;
    public required Entity next;   // the sign that asks for a tap to go on
    public required Entity keys;   // lets the keyboard do the same as a tap

    private Tween typing;

    public bool Confirmed { get; set; }

    protected override void Init()
    {
        next.SetActive(false);
        button.Clicked += OnTap;
        // Loads the pictures of all speakers now, because loading one during a dialogue would delay a frame.
        foreach (var speaker in this.GetTableStore().GetRows<RowTutorial>().Select(row => row.Icon).Distinct())
            icon.Sprite = Icons.GetIcon(speaker);
    }

    public void SetUp(RowTutorial row) => Say(row.Icon, RowText.GetText(row.Text));

    /// <param name="row">the line</param>
    /// <param name="value">the number that stands in the line for "{Value}"</param>
    public void SetUp(RowGrowthGuide row, int value) =>
        Say(row.Icon, RowText.GetText(row.Text, NumberFormat.FormatShort(value)));

    /// <summary>Called after the last words: stops waiting for taps, so that the keyboard can press the buttons beside the dialogue again.</summary>
    public void HideNext()
    {
        next.SetActive(false);
        Listen(false);
    }

    private void Say(string speaker, string words)
    {
        Confirmed = false;
        next.SetActive(false);
        Listen(true);
        icon.Sprite = Icons.GetIcon(speaker);
        text.Content = words;
        text.ShownLetters = 0;
        typing.Kill();
        typing = Tween.Value(() => text.ShownLetters, value => text.ShownLetters = (int)value, text.LetterCount, TypingSec)
            .Ease(Ease.Linear).Unscaled().OnCompleted(() => next.SetActive(true));
    }

    private void Listen(bool on)
    {
        keys.SetActive(on);
        button.Entity.SetActive(on);
    }

    /// <summary>Called by a tap anywhere on the screen: shows the whole text, or confirms it.</summary>
    public void OnTap()
    {
        if (typing.IsRunning)
            typing.Complete();
        else
            Confirmed = true;
    }
}
