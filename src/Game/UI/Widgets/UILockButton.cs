namespace Game.UI.Widgets;

/// <summary>Stands where something is still closed, and tells when it opens.</summary>
public sealed class UILockButton : UIObject
{
    private OperationRankUnlock feature = OperationRankUnlock.HeroLevel;

    /// <summary>Called by the layout with the key of a text that has a place for the rank.</summary>
    public void ToastMessage(string key)
    {
        if (Entity.Name.Contains("Summon", StringComparison.Ordinal))
            feature = OperationRankUnlock.Summon;
        else if (Entity.Name.Contains("Mission", StringComparison.Ordinal))
            feature = OperationRankUnlock.SubDungeon;
        var level = DataBase.Current.Tables.FindUnlock(feature).Level;
        this.GetUIManager().ShowToast(RowText.GetText(key).Replace("{Value}", NumberFormat.FormatLevel(level), StringComparison.Ordinal));
    }
}
