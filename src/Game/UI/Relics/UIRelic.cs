using System.Globalization;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Relics;

/// <summary>The card of a relic, grey until the player owns it.</summary>
public sealed class UIRelic : UICollectionCard
{
    private const float MissingOpacity = 0.85f;

    public UIGrade? gradeMissing;   // the grade's frame in grey
    public required Bar gauge;   // the copies that the player has, of those that the next level needs

    public void SetUp(int itemId)
    {
        ItemId = itemId;
        var (row, item) = (Data.Tables.FindItem(itemId), Data.GetLobby().GetInventory().FindItem(itemId));
        var isFound = item.IsOwned();
        icon.SetUp(isFound ? row.Icon : row.Icon + "_B");
        grade.SetGrade(row.ItemGrade);
        if (gradeMissing != null)
        {
            gradeMissing.SetGrade(row.ItemGrade);
            gradeMissing.Entity.SetActive(!isFound);
            grade.Entity.SetActive(isFound);
        }
        Entity.GetOrAdd<CanvasGroup>().Opacity = isFound ? 1 : MissingOpacity;
        nameText.SetLocalizedText(row.Name);
        level.Content = NumberFormat.FormatLevel(item.GetLevel());
        goNew.SetActive(isFound && item.IsNew());
        foreach (var part in (ReadOnlySpan<Entity>)[level.Entity, gauge.Entity, progress.Entity])
            part.SetActive(isFound);
        var next = item.FindNextLevel();
        canLevelUp.SetActive(item.CanLevelUp());
        if (!next.IsValid())
        {
            gauge.ShowLastLevel();
            progress.Content = "Max";
            return;
        }
        gauge.ShowCopies(item.GetAmount(), next.Amount);
        progress.Content = string.Create(CultureInfo.InvariantCulture, $"{item.GetAmount()} / {next.Amount}");
    }
}
