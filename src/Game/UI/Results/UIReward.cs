using System.Globalization;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Results;

/// <summary>Something that was won, with its amount. A tap shows its details.</summary>
public sealed class UIReward : UIObject
{
    private const float ExchangeSec = 2;
    private const float EffectSec = 0.3f;

    public required UIIcon icon;
    public required UIGrade grade;
    public required Text amountOnly;
    public required Text amount;
    public required Entity plus;
    public required Text bonus;
    public required Text nameText;
    public bool splitBonus;   // whether the amount that a bonus has added is shown as a number of its own
    public Entity? exchangeEffect;
    public required Entity glow;   // shines behind rare and new things
    public required Entity goNew;

    private int itemId;

    protected override void Init()
    {
        exchangeEffect?.SetActive(false);
        if (Entity.Get<Button>() is { } button)
            button.Clicked += () => this.ShowItemInfo(itemId);
    }

    public void SetUp(int id, int count)
    {
        ShowItem(id);
        ShowAmounts(count.ToString(CultureInfo.InvariantCulture), "", "");
    }

    /// <summary>Shows how much of an item the run has brought, including the bonus of the run if the item has one.</summary>
    public void SetUp(int id, bool applyMulti)
    {
        ShowItem(id);
        var run = DataBase.Current.GetDungeon();
        var hasBonus = DataBase.Current.Tables.FindItem(id).ItemType is not (ItemType.Exp or ItemType.BattlePass);
        var multi = applyMulti && hasBonus ? run.GetRewardMulti() : 1;
        var found = run.GetLoot(id);
        var added = found * (multi - 1);
        if (splitBonus && added > 0)
            ShowAmounts("", Format(found), Format(added));
        else
            ShowAmounts(Format(found * multi), "", "");
    }

    /// <summary>Highlights a thing that is new for the player.</summary>
    public void Praise()
    {
        glow.SetActive(true);
        goNew.SetActive(true);
    }

    /// <summary>After a moment, changes the cell to another item: at the end of a run, gold is exchanged for scrap.</summary>
    public async Task Exchange(int id, int count)
    {
        await Wait.RealSeconds(ExchangeSec, GetCancellationToken());
        exchangeEffect?.SetActive(true);
        SetUp(id, count);
        await Wait.RealSeconds(EffectSec, GetCancellationToken());
        exchangeEffect?.SetActive(false);
    }

    private static string Format(int number) => number < 1 ? "" : number.ToString(CultureInfo.InvariantCulture);

    private void ShowItem(int id)
    {
        itemId = id;
        var row = DataBase.Current.Tables.FindItem(id);
        icon.SetUp(row.Icon);
        grade.SetGrade(row.ItemGrade);
        nameText.SetLocalizedText(row.Name);
    }

    private void ShowAmounts(string whole, string found, string added)
    {
        (amountOnly.Content, amount.Content, bonus.Content) = (whole, found, added);
        var isSplit = added.Length > 0;
        amountOnly.Entity.SetActive(!isSplit);
        amount.Entity.SetActive(isSplit);
        plus.SetActive(isSplit);
        bonus.Entity.SetActive(isSplit);
    }
}
