/*
 * Opens the hero's details on a click, and hands SetUp to a SaveWatch so that the display can
 * follow the saved data.
 */
using Engine.UI;
using Game.UI.Widgets;

namespace Game.UI.Gear.Heroes;

/// <summary>Shows the player's hero, rank and combat rate.</summary>
public sealed class UIPlayer : UIObject
{
    public required Button button;
    public required UIIcon icon;
    public required Text levelText;

    protected override void Init()
    {
        button.Clicked += () => this.GetUIManager().FindPopup<UIPopupHeroDetail>()?.Open();
        Entity.Add(new SaveWatch(SetUp));
    }

    public void SetUp()
    {
        var data = DataBase.Current;
        // The picture belongs to the selected hero, but the level below is that of the operation
        // rank.
        icon.SetUp(data.Tables.FindHeroNew(data.SelectedHero).Illust);
        levelText.Content = NumberFormat.FormatLevel(data.GetOperationRank().GetLevel());
    }
}
