using Engine.Tweens;
using Engine.UI;
using Game.Play;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Summons;
using Game.UI.Widgets;

namespace Game.UI.Relics;

/// <summary>The wheel that shows which relic the player has won. The relic is saved before the wheel turns.</summary>
[InLobby]
public sealed class UIRouletteRelic : UIObject, IShowsNews
{
    private const float FastSpeed = 3;
    private const float ShowSec = 2;

    public int randomCount = 3;   // the number of turns is random, with this many possible values
    public required Transform disc;
    public UIIcon[] items = [];
    public required Entity result;
    public required UIItem pick;
    public required Text pickNameText;
    public required Text pickDescText;
    public required Entity goNew;
    public required Entity goLevelUp;
    public required Button skipButton;

    private WheelTurn turn = null!;
    private ItemGrade grade;
    private float showSec;   // seconds until the wheel closes by itself, once it has stopped

    private static DataBase Data => DataBase.Current;

    public bool IsBusy => Entity.ActiveSelf;

    protected override void Init()
    {
        turn = new WheelTurn(disc, items, Entity);
        skipButton.Clicked += Skip;
        this.GetUIManager().AddObject(this);
        Entity.SetActive(false);
    }

    protected override void Tick(float deltaTime)
    {
        if (turn.IsTurning)
        {
            turn.Tick(deltaTime);
            if (!turn.IsTurning)
                ShowResult();
        }
        else if (showSec > 0 && (showSec -= deltaTime) <= 0)
        {
            Close();
        }
    }

    /// <summary>Stops the wheel. The player keeps the relic, even if the wheel had not stopped yet.</summary>
    protected override void OnClose()
    {
        base.OnClose();
        turn.Stop();
        showSec = 0;
    }

    public void Summon(SummonResult summonResult)
    {
        if (summonResult.Drops.Count == 0)
        {
            Close();
            return;
        }
        var relicId = summonResult.Drops[0].Id;
        ShowRelic(relicId);
        result.SetActive(false);
        skipButton.Entity.SetActive(true);
        showSec = 0;
        turn.Start(FillWheel(relicId), this.GetRandom().Range(0, randomCount - 1));
    }

    private void ShowRelic(int relicId)
    {
        var item = Data.GetLobby().GetInventory().FindItem(relicId);
        var row = Data.Tables.FindItem(relicId);
        grade = row.ItemGrade;
        pick.SetUp(relicId, 1);
        goLevelUp.SetActive(item.CanLevelUp());
        goNew.SetActive(!item.CanLevelUp() && item.GetAmount() == 1 && item.GetLevel() == 1);
        pickNameText.Content = RowText.GetText(row.Name);
        pickDescText.SetLocalizedText($"RelicDesc_{relicId}");
    }

    /// <summary>Puts the won relic on a random field of the wheel and other relics on the remaining fields. Returns the field of the won relic.</summary>
    private int FillWheel(int relicId)
    {
        var level = Data.GetLobby().GetSummon(SummonIds.Relics).GetLevel().Level;
        var dropId = SummonQueries.PickSummon(Data.Tables, SummonIds.Relics, level).DropId;
        var others = ItemDropQueries.GetRouletteRows(Data.Tables, dropId, relicId, items.Length).Select(row => row.ItemId).Where(id => id > 0 && id != relicId).ToList();
        var landing = this.GetRandom().Range(0, items.Length - 1);
        // Begins with the field of the won relic, so that the other fields do not repeat it as long as there are enough relics.
        for (var i = 0; i < items.Length; i++)
            items[(landing + i) % items.Length].SetUp(Data.Tables.FindItem(i == 0 || others.Count == 0 ? relicId : others[(i - 1) % others.Count]).Icon);
        return landing;
    }

    private void ShowResult()
    {
        skipButton.Entity.SetActive(false);
        SummonSounds.Play(grade);
        result.SetActive(true);
        result.Transform.LocalScale = new(0.6f);
        Tween.Scale(result.Transform, 1, 0.3f).Ease(Ease.OutBack);
        showSec = ShowSec;
    }

    private void Skip()
    {
        turn.Speed = FastSpeed;
        skipButton.Entity.SetActive(false);
    }
}
