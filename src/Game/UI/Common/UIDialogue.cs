using Engine.Tweens;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>Somebody speaks, letter by letter. A tap shows all of it, the next one confirms.</summary>
public sealed class UIDialogue : UIObject
{
    private const float TypingSec = 3;

    public required Image icon;
    public required Text text;
    public required Button button;
    public required Entity next;   // invites the next tap
    public required Entity keys;   // that tap as well

    private Tween typing;

    public bool Confirmed { get; set; }

    protected override void Init()
    {
        next.SetActive(false);
        button.Clicked += OnTap;
        // Whoever will speak is drawn before, so that no frame waits for him.
        foreach (var speaker in this.GetTableStore().GetRows<RowTutorial>().Select(row => row.Icon).Distinct())
            icon.Sprite = Icons.GetIcon(speaker);
    }

    public void SetUp(RowTutorial row) => Say(row.Icon, row.Text);

    public void SetUp(RowGrowthGuide row) => Say(row.Icon, row.Text);

    /// <summary>There is nothing more to hear; from now on the keys press what stands beside the words.</summary>
    public void HideNext()
    {
        next.SetActive(false);
        Listen(false);
    }

    private void Say(string speaker, string textKey)
    {
        Confirmed = false;
        next.SetActive(false);
        Listen(true);
        icon.Sprite = Icons.GetIcon(speaker);
        text.Content = RowText.GetText(textKey);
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

    /// <summary>A tap anywhere; the bubble has keys of its own.</summary>
    public void OnTap()
    {
        if (typing.IsRunning)
            typing.Complete();
        else
            Confirmed = true;
    }
}
