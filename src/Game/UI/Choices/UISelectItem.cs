using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Choices;

public sealed class UISelectItem : UIObject
{
    public required UIItem item;
    public required Toggle toggle;
    public required Entity select;

    private int itemId;

    /// <summary>Raised with the id of the thing when the player has chosen it.</summary>
    public event Action<int>? OnSelect;

    protected override void Init()
    {
        select.SetActive(false);
        item.SetButtonEnabled(false);   // a tap selects the thing and does not show its details
        toggle.Changed += isOn =>
        {
            select.SetActive(isOn);
            if (isOn)
                OnSelect?.Invoke(itemId);
        };
    }

    public void SetUp(int id, int amount)
    {
        itemId = id;
        item.SetUp(id, amount);
    }

    /// <summary>Selects the thing, as a tap would.</summary>
    public void Select()
    {
        toggle.SetSilently(false);
        toggle.IsOn = true;
    }
}
