using Engine.UI;
using Game.Play;
using Game.Sound;
using Game.Stats;
using Game.UI.Common;
using Game.UI.Widgets;

namespace Game.UI.Gear.Panels;

/// <summary>The details of a relic, with a button that levels it up.</summary>
public sealed class UIItemPanelRelic : UIItemPanelWearable
{
    public required Text txtMainStat;
    public required Text txtExplained;   // explains special words in the relic's description, such as "ghost" or "perfect reload"
    public required UICostButton btnLevelUp;
    public required Entity levelUpEffect;
    public required Entity goHas;
    public required Entity goNotHas;
    public required Entity goEquip;

    private int relic;

    public override ItemPanelType PanelType => ItemPanelType.Relic;

    protected override void Init()
    {
        base.Init();
        btnLevelUp.OnClick += () => LevelUp(relic);
        levelUpEffect.SetActive(false);
        SoundKit.AddSound(levelUpEffect, nameof(UIItemPanelRelic), "levelUp");   // a sound that plays together with the effect
    }

    public void HideLevelUp() => btnLevelUp.Close();

    protected override void ShowItem(ItemDataWrapper shown)
    {
        var (id, level, isMine) = (relic = shown.GetId(), shown.GetLevel(), shown.IsMine());
        var row = Data.Tables.FindRelicNew(id);
        var isWorn = Data.GetLobby().GetHeroDatas().GetSelected().IsRelicEquipped(id);
        txtMainStat.Content = BonusText.Describe(row, level);
        txtExplained.Content = Explain(row, level, isWorn);
        txtExplained.Entity.SetActive(txtExplained.Content.Length > 0);

        btnEquip.Entity.SetActive(isMine && !isWorn);
        goHas.SetActive(isMine && !isWorn);
        goNotHas.SetActive(IsMissing(shown));
        goEquip.SetActive(isMine && isWorn);
        OnEquip = () => Equip(id);

        var next = shown.FindNextLevel();
        if (isMine && next.IsValid())
        {
            btnLevelUp.Open();
            btnLevelUp.SetUp(next.CostItemId, next.Cost, disable: false);
            // The button offers to buy what is missing of the price only if there are enough copies of the relic: money cannot replace them.
            btnLevelUp.CheckCost = shown.GetAmount() >= next.Amount;
        }
        else
        {
            btnLevelUp.Close();
        }
        if (btnEquip.Entity.ActiveSelf && IsOnPage && !Data.GetTutorial().IsCompleted(Lesson.WornRelic))
            this.GetUIManager().FindObject<UIBlocking>()?.PointAt(btnEquip.Entity);
    }

    private static string Explain(in RowRelicNew row, int level, bool isWorn) => row.ActionType switch
    {
        RelicActionType.GhostChance or RelicActionType.GhostDuration => RowText.GetText("Explained_Ghost"),
        RelicActionType.PerfectReloadChance or RelicActionType.FeverPerfectReloadChance or RelicActionType.PerfectReloadGrenadeChance =>
            RowText.GetText("Explained_PerfectReload"),
        _ when RelicNewQueries.TryGetSecondaryType(row.ActionType, out var type) => BonusText.DescribeDamageGain(type, row.GetLevelValue(level), isWorn),
        _ => "",
    };

    private void Equip(int relicId)
    {
        Data.GetTutorial().Complete(Lesson.WornRelic);
        Page?.EnterRelicSelectMode(relicId);
    }

    private void LevelUp(int relicId)
    {
        if (this.GetMode<LobbyMode>()?.LevelUpRelic(relicId) != true)
            return;
        Reload();
        if (!IsOnPage)
            btnEquip.Entity.SetActive(false);
        levelUpEffect.Restart();
    }
}
