using Engine.UI;
using Game.Fights.Characters;

namespace Game.UI.Rooms;

/// <summary>The words of a person in a room, with the button for that person's wheel.</summary>
public sealed class UINpc : UIPlaceButton
{
    public required Button roulette;
    public required Text talk;

    private Action? onRoulette;

    /// <summary>What the next press does. Later presses do nothing until this is set again.</summary>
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
