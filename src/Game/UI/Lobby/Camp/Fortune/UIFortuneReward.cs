/*
 * Shows the prize held in the fortune data, either a buff or an item, and closes itself after
 * ShownSec seconds. ShowBuff and ShowItem each fill their own part and end in Show, which reveals
 * that part and hides the other.
 */
using Engine.UI;
using Game.Fights.Characters;
using Game.Stats;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Lobby.Camp.Fortune;

/// <summary>Shows for a moment what the player has won at the wheel of fortune.</summary>
public sealed class UIFortuneReward : UIObject
{
    private const float ShownSec = 4;

    private readonly Cooldown shown = new();

    public required UIItem item;
    public required UIIcon icon;
    public required Text buffText;
    public required Entity itemRoot;
    public required Entity buffRoot;

    private static DataBase Data => DataBase.Current;

    protected override void Init()
    {
        this.GetUIManager().AddObject(this);
        Close();
    }

    protected override void Release()
    {
        // Stops the countdown so that its Close callback does not reach a released view.
        shown.Stop();
        base.Release();
    }

    public void ShowBuff()
    {
        // Looks up the stored buff id, so the caller checks first that the fortune holds a buff.
        var row = Data.Tables.FindFortuneBuff(Data.GetLobby().GetFortune().GetBuffId());
        buffText.Content = BonusText.Describe(row);
        icon.SetUp(WheelField.Icons[WheelField.FindToday()]);
        Show(buffRoot);
    }

    public void ShowItem()
    {
        var fortune = Data.GetLobby().GetFortune();
        item.SetUp(fortune.GetItemId(), fortune.GetItemAmount());
        Show(itemRoot);
    }

    private void Show(Entity root)
    {
        itemRoot.SetActive(root == itemRoot);
        buffRoot.SetActive(root == buffRoot);
        Open();
        shown.Start(ShownSec, Close);
    }
}
