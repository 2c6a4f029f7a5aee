using System.Globalization;
using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Relics;

/// <summary>The card of a relic in the list. It is grey until the player owns the relic.</summary>
public sealed class UIRelic : UICollectionCard
{
    private const float MissingOpacity = 0.85f;

    public UIGrade? gradeMissing;   // the frame that shows the relic's grade while the card is grey
    public required Bar gauge;   // how many of the copies needed for the next level the player has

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
            progress.Content = RowText.GetText("Level_Last");
            return;
        }
        gauge.ShowCopies(item.GetAmount(), next.Amount);
        progress.Content = string.Create(CultureInfo.InvariantCulture, $"{item.GetAmount()} / {next.Amount}");
    }
}
