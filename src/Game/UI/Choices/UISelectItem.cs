using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Choices;

/// <summary>One of the things to choose from.</summary>
public sealed class UISelectItem : UIObject
{
    public required UIItem item;
    public required Toggle toggle;
    public required Entity select;

    private int itemId;

    /// <summary>Told when the player has chosen it.</summary>
    public event Action<int>? OnSelect;

    protected override void Init()
    {
        select.SetActive(false);
        item.SetButtonEnabled(false);   // a tap chooses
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
        item.SetUp(id, 0, amount, true);
    }

    /// <summary>As if the player had tapped it.</summary>
    public void Select()
    {
        toggle.SetSilently(false);
        toggle.IsOn = true;
    }
}
