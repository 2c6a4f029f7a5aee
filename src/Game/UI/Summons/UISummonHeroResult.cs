using Engine.UI;
using Game.Play;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Gear.Heroes;
using Game.UI.Items;
using Game.UI.Store.Money;

namespace Game.UI.Summons;

/// <summary>
/// Introduces new heroes one after the other, wherever they come from: who they are and what they can do. Heroes whom the
/// player already has are turned into medals.
/// </summary>
[InLobby]
public sealed class UISummonHeroResult : UIObject, IShowsNews
{
    public required UIItem form;
    public required UIItem to;
    public required UIItem gold;         // the gold medals, which come with the silver ones
    public required Text fromNameText;
    public required Entity conversion;   // shows the medals that the player gets instead of a hero whom he already has
    public required Entity strengths;    // shows what a new hero can do
    public required UIJob job;
    public required Text txtDesc;
    public List<UIAbility> listAbility = [];
    public required Text txtTotalDamageUp;
    public required Text txtTotalHealthUp;

    private const float PauseSec = 1;   // a short wait, in which the player still sees what has brought him the hero

    private readonly Queue<Data> queue = [];
    private bool isComing;

    /// <param name="FormId">the hero</param>
    /// <param name="FormAmount">how many of this hero came</param>
    /// <param name="ToId">the medal that replaces a hero whom the player already has</param>
    /// <param name="ToAmount">the number of medals; 0 if all were new</param>
    public readonly record struct Data(int FormId, int FormAmount, int ToId, int ToAmount);

    public bool HasResults => queue.Count > 0;

    /// <summary>Whether a hero is being introduced, or will be in a moment.</summary>
    public bool IsBusy => isComing || HasResults || Entity.ActiveSelf;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        this.GetPlayMode()?.HeroCame += (hero, medals) =>
        {
            AddResult(hero, 1, ItemIds.SilverMedal, medals);
            if (!isComing && !Entity.ActiveSelf)
                ShowSoon().Forget();
        };
        Close();
    }

    /// <summary>Adds a hero who has come. One who is new is introduced before his copies, which came with him, are shown as medals.</summary>
    public void AddResult(int formId, int formAmount, int toId, int toAmount)
    {
        var copies = toAmount / Math.Max(1, this.GetTableStore().FindHeroNew(formId).MedalSilverSell);
        if (copies > 0 && copies < formAmount)
        {
            queue.Enqueue(new Data(formId, 1, toId, 0));
            formAmount = copies;
        }
        queue.Enqueue(new Data(formId, formAmount, toId, toAmount));
    }

    /// <summary>Introduces all waiting heroes, and ends when the player has seen them.</summary>
    public async Task Show()
    {
        while (queue.TryDequeue(out var data))
        {
            Open();
            SetUp(data);
            await Wait.Until(() => !Entity.ActiveSelf, GetCancellationToken());
        }
    }

    private async Task ShowSoon()
    {
        isComing = true;
        try
        {
            await Wait.Seconds(PauseSec, GetCancellationToken());
            await Wait.Until(() => !this.GetUIManager().FindViews<UIGoods>().Any(goods => goods.Entity.ActiveInHierarchy), GetCancellationToken());
        }
        finally
        {
            isComing = false;
        }
        await Show();
    }

    private void SetUp(in Data data)
    {
        var row = this.GetTableStore().FindItem(data.FormId);
        form.SetUp(data.FormId, data.FormAmount);
        to.SetUp(data.ToId, data.ToAmount);
        var hero = this.GetTableStore().FindHeroNew(data.FormId);
        gold.SetUp(ItemIds.GoldMedal, data.ToAmount / Math.Max(1, hero.MedalSilverSell) * hero.MedalGoldSell);
        fromNameText.SetLocalizedText(row.Name);
        conversion.SetActive(data.ToAmount > 0);
        strengths.SetActive(data.ToAmount <= 0);
        ShowStrengths(data.FormId);
        SummonSounds.Play(row.ItemGrade);
    }

    private void ShowStrengths(int heroId)
    {
        var (data, row) = (DataBase.Current, DataBase.Current.Tables.FindHeroNew(heroId));
        var star = data.GetLobby().GetHeroDatas().GetHero(heroId).GetStar();
        job.SetJob(row.Job);
        txtDesc.SetLocalizedText(data.Tables.FindItem(heroId).Desc);
        for (var i = 0; i < listAbility.Count; i++)
            listAbility[i].SetUp(heroId, i + 1, isLock: i >= star);
        txtTotalDamageUp.Content = BonusText.Measure(StatsSecondaryType.Damage, row.GetTotalDamageUp(star));
        txtTotalHealthUp.Content = BonusText.Measure(StatsSecondaryType.Health, row.GetTotalHealthUp(star));
    }
}
