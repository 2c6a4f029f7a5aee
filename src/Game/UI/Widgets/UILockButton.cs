namespace Game.UI.Widgets;

/// <summary>A lock in the place of a feature, which tells when the feature is unlocked.</summary>
public sealed class UILockButton : UIObject
{
    private OperationRankUnlock feature = OperationRankUnlock.HeroLevel;

    /// <summary>
    /// Tells at which rank of the camp the feature is unlocked. Called by the layout, with the key of a text that has a
    /// placeholder for the rank.
    /// </summary>
    public void ToastMessage(string key)
    {
        if (Entity.Name.Contains("Summon", StringComparison.Ordinal))
            feature = OperationRankUnlock.Summon;
        else if (Entity.Name.Contains("Mission", StringComparison.Ordinal))
            feature = OperationRankUnlock.SubDungeon;
        var level = DataBase.Current.Tables.FindUnlock(feature).Level;
        this.GetUIManager().ShowToast(RowText.GetText(key, NumberFormat.FormatLevel(level)));
    }
}
