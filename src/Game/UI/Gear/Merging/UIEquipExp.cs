using System.Globalization;
using Engine.UI;

namespace Game.UI.Gear.Merging;

/// <summary>The experience of a piece of armour, and how much it would gain from the pieces that the player has chosen to use up.</summary>
public sealed class UIEquipExp : UIObject
{
    public required Image now;
    public required Image up;
    public required Image over;   // the part of the gain that exceeds the present level
    public required Text expText;
    public required Text level;
    public required Entity levelUpEffect;

    protected override void Init() => levelUpEffect.SetActive(false);

    public void SetUp()
    {
        expText.Content = "";
        Fill(0, 0, 0);
    }

    public void SetUp(long uid, int addExp)
    {
        var tables = DataBase.Current.Tables;
        var item = DataBase.Current.GetLobby().GetInventory().FindItemByUid(uid);
        var (category, grade, exp) = (item.GetRow().GetLevelUpCategory(), item.GetRow().ItemGrade, item.GetExp());
        EquipmentLevelUpQueries.GetLevelByExp(tables, category, grade, exp, out var levelNow, out var inNow, out var ofNow);
        EquipmentLevelUpQueries.GetLevelByExp(tables, category, grade, exp + addExp, out var levelThen, out var inThen, out var ofThen);
        level.Content = NumberFormat.FormatPlus(levelThen);
        if (exp + addExp >= EquipmentLevelUpQueries.GetTotalExp(tables, category, grade))
        {
            expText.Content = RowText.GetText("Level_Last");
            Fill(1, 0, 0);
            return;
        }
        if (ofNow <= 0)
        {
            expText.Content = inNow.ToString(CultureInfo.InvariantCulture);
            Fill(1, 0, 0);
            return;
        }
        expText.Content = string.Create(CultureInfo.InvariantCulture, $"{inNow}/{ofNow}");
        if (levelThen <= levelNow)
            Fill((float)inNow / ofNow, (float)inThen / ofThen, 0);
        else if (inThen != 0)
            Fill(1, 0, (float)inThen / ofThen);
        else
            Fill(0, 1, 0);
    }

    private void Fill(float held, float added, float beyond)
    {
        now.FillAmount = held;
        up.FillAmount = added;
        over.FillAmount = beyond;
        over.Entity.SetActive(beyond > 0);
    }
}
