using Engine.UI;
using Game.UI.Results;

namespace Game.UI.Battle;

/// <summary>The button that shows the loot of the run so far.</summary>
public sealed class UISpoils : UIObject
{
    public required Button button;

    protected override void Init()
    {
        if (DataBase.HasLoaded && DataBase.Current.IsTutorialDungeon())
            Close();
        else
            button.Clicked += () => this.GetUIManager().FindPopup<UIPopupInventory>()?.Open();
    }
}
