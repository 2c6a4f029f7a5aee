/*
 * Splits the unlock rows of one rank into weapons and other contents, and spreads them over fixed
 * lists of views. Views without a row are hidden, and rows beyond the end of a list are not shown.
 */
using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Lobby.Camp.Ranks;

/// <summary>Shows what a certain rank of the camp unlocks.</summary>
public sealed class UIOperationRank : UIObject
{
    public required Text level;
    public required List<Text> unlocks;
    public required List<UIItem> weapons;
    public required Entity weaponRoot;

    public void SetUp(int rank)
    {
        var rows = OperationRankUnlockQueries.GetUnlocksOfLevel(DataBase.Current.Tables, rank).ToList();
        var contents = rows.Where(row => row.Category != OperationRankUnlock.Weapon).ToList();
        var guns = rows.Where(row => row.Category == OperationRankUnlock.Weapon).ToList();
        // Formatted once here, then passed as the argument to every content text below.
        var weaponLevel = NumberFormat.FormatLevel(rows.FirstOrDefault(row => row.Category == OperationRankUnlock.WeaponLevel).Value);
        level.Content = NumberFormat.FormatLevel(rank);
        for (var i = 0; i < unlocks.Count; i++)
        {
            // A row with the text "None" still uses up its place: for the rows A, None, B the
            // second text is hidden and B appears in the third.
            var isShown = i < contents.Count && contents[i].Text != "None";
            unlocks[i].Entity.SetActive(isShown);
            if (isShown)
                unlocks[i].Content = RowText.GetText(contents[i].Text, weaponLevel);
        }
        for (var i = 0; i < weapons.Count; i++)
        {
            if (i >= guns.Count)
            {
                weapons[i].Close();
                continue;
            }
            weapons[i].Open();
            weapons[i].SetUp(guns[i].Value, 1);
        }
        weaponRoot.SetActive(guns.Count > 0);
    }
}
