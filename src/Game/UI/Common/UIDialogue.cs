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

    private Tween typing;
    private string line = "";

    public bool Confirmed { get; set; }

    protected override void Init()
    {
        base.Init();
        next.SetActive(false);
        button.Clicked += OnTap;
    }

    public void SetUp(RowTutorial row) => Say(row.Icon, row.Text);

    public void HideNext() => next.SetActive(false);

    private void Say(string speaker, string textKey)
    {
        Confirmed = false;
        next.SetActive(false);
        icon.Sprite = Icons.GetIcon(speaker);
        line = RowText.GetText(textKey);
        text.Content = "";
        var shown = 0f;
        typing.Kill();
        typing = Tween.Value(() => shown, value =>
        {
            shown = value;
            text.Content = line[..(int)MathF.Min(line.Length, value)];
        }, line.Length, TypingSec).Ease(Ease.Linear).Unscaled().OnCompleted(() =>
        {
            text.Content = line;
            next.SetActive(true);
        });
    }

    private void OnTap()
    {
        if (typing.IsRunning)
            typing.Complete();
        else
            Confirmed = true;
    }
}
