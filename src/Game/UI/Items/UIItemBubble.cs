using Engine.UI;

namespace Game.UI.Items;

/// <summary>A few words about a thing, beside it, until the player touches anything.</summary>
public sealed class UIItemBubble : UIObject
{
    public required Text nameText;
    public required Text descText;

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        Close();
    }

    protected override void Tick(float deltaTime)
    {
        if (Runtime.Current.Input.Primary.WentDown)
            Close();
    }

    public void SetUp(int itemId)
    {
        nameText.Content = RowText.GetText(ItemQueries.FindItem(GetFramework().GetTableStore(), itemId).Name);
        descText.Content = RowText.GetText($"ItemDesc_{itemId}");
    }
}
