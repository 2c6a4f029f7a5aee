using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Start;

/// <summary>The most important facts about a save, with a button to choose it.</summary>
public sealed class UISimpleUserData : UIObject
{
    public required UIButtonLongPress button;
    public required Image hero;
    public required Text combatRate;
    public required Text signupAt;
    public required Text loginAt;

    /// <summary>Raised when the player has held the button down long enough.</summary>
    public event Action? OnSelected;

    protected override void Init() => button.onSelect += OnButtonSelect;

    public void SetUp(SimpleUserData data)
    {
        hero.Sprite = Icons.GetIcon(this.GetTableStore().FindItem(data.SelectHeroId).Icon);
        combatRate.Content = data.CombatRate.ToString(NumberFormat.Culture);
        (signupAt.Content, loginAt.Content) = (data.SignupAt, data.LoginAt);
    }

    public void OnButtonSelect() => OnSelected?.Invoke();
}
