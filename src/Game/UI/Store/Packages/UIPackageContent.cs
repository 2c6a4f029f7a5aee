using System.Globalization;
using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Store.Packages;

/// <summary>A thing in a package, which is fixed by the table or chosen by the player.</summary>
public abstract class UIPackageContent : UIObject
{
    public required UIItem item;
    public required Button selectItem;
    public required Text txtAmount;
    public Entity? hint;   // shown while the player still has to choose a thing
    public Entity? swap;   // shown if the player can still choose another thing

    private string pid = "";
    private int slot;
    private PackageContent content;

    public bool IsChoiceMissing => Choice.IsValid() && !IsChosen;

    private StoreSlotItemDataWrapper Choice => DataBase.Current.GetStore().GetStoreSlot().FindItem(pid, slot);

    // Whether a choice is shown. A hero whom the player has chosen but got elsewhere since then is not. The save still keeps that choice, because it may
    // belong to an order whose payment has not arrived yet.
    private bool IsChosen => Choice.IsSelected() && !DataBase.Current.GetLobby().GetInventory().HasHero(Choice.GetSelectedItemId());

    protected override void Init() => selectItem.Clicked += OpenSelect;

    protected void Show(string package, int number, PackageContent its)
    {
        (pid, slot, content) = (package, number, its);
        var choice = Choice;
        var (id, amount) = IsChosen ? (choice.GetSelectedItemId(), choice.GetSelectedAmount()) : choice.IsValid() ? (0, 0) : (its.ItemId, its.Amount);
        item.Entity.SetActive(id > 0);
        if (id > 0)
            item.SetUp(id, amount);
        selectItem.Entity.SetActive(choice.IsValid());
        hint?.SetActive(id == 0);
        swap?.SetActive(id > 0);
        txtAmount.Entity.SetActive(id == 0 && its.Amount > 1);
        txtAmount.Content = its.Amount.ToString(CultureInfo.InvariantCulture);
    }

    public void OpenSelect() => this.GetUIManager().FindViews<IChoosesContent>().FirstOrDefault()?.Ask(content.Type, content.Amount, itemId =>
    {
        if (Choice is var choice && choice.IsValid())
            choice.SetSelected(itemId, content.Amount);
        Show(pid, slot, content);
    });
}
