using Engine.UI;
using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>Shows what a person in the room says, with the button that opens this person's wheel of fortune.</summary>
public sealed class UINpc : UIPlaceButton
{
    public required Button roulette;
    public required Text talk;

    private Action? onRoulette;

    /// <summary>The action for the next press of the button. Each press removes it, so that a second press does nothing.</summary>
    public Action? OnRoulette
    {
        set => onRoulette = value;
    }

    protected override void Init()
    {
        base.Init();
        roulette.Clicked += () => Once.Call(ref onRoulette);
    }

    public void SetUp(ABone target, string talkKey)
    {
        SetUp(target);
        talk.Content = RowText.GetText(talkKey);
    }
}
