using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Summons;

/// <summary>Introduces the heroes that a summon brought, one after another; a known one is turned into medals.</summary>
[InLobby]
public sealed class UISummonHeroResult : UIObject
{
    public required UIItem form;
    public required UIItem to;
    public required Text fromNameText;
    public required Entity conversion;   // only for heroes whom the player knows

    private readonly Queue<Data> queue = [];

    /// <param name="FormId">the hero</param>
    /// <param name="FormAmount">how many of it came</param>
    /// <param name="ToId">what the known ones were turned into</param>
    /// <param name="ToAmount">how much of that, 0 when all were new</param>
    public readonly record struct Data(int FormId, int FormAmount, int ToId, int ToAmount);

    public bool HasResults => queue.Count > 0;

    protected override void Init()
    {
        base.Init();
        this.GetUIManager()?.AddObject(this);
        this.GetPlayMode()?.KnownHeroCame += (hero, medals) =>
        {
            AddResult(hero, 1, ItemIds.SilverMedal, medals);
            if (!Entity.ActiveSelf)
                Show().Forget();
        };
        Close();
    }

    public void AddResult(int formId, int formAmount, int toId, int toAmount) => queue.Enqueue(new Data(formId, formAmount, toId, toAmount));

    /// <summary>Done when the player has seen them all.</summary>
    public async Task Show()
    {
        while (queue.TryDequeue(out var data))
        {
            Open();
            SetUp(data);
            await Wait.Until(() => !Entity.ActiveSelf, GetCancellationToken());
        }
    }

    private void SetUp(in Data data)
    {
        var row = ItemQueries.FindItem(GetFramework().GetTableStore(), data.FormId);
        form.SetUp(data.FormId, 0, data.FormAmount, true);
        to.SetUp(data.ToId, 0, data.ToAmount, true);
        fromNameText.SetLocalizedText(row.Name);
        conversion.SetActive(data.ToAmount > 0);
        SummonSounds.Play(row.ItemGrade);
    }
}
