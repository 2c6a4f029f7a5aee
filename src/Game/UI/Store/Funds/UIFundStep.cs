using System.Globalization;
using Engine.UI;

namespace Game.UI.Store.Funds;

/// <summary>The progress that a step of a fund asks for, on the way from one to the next.</summary>
public sealed class UIFundStep : UIObject
{
    public required Entity goActive;
    public required Entity goDisable;
    public required UIFundLink link;
    public Text[] textStep = [];

    public void SetUp(RowStoreFund row)
    {
        var progress = DataBase.Current.GetStore().GetStoreFund().GetFundItem(row.Category).GetProgress();
        goActive.SetActive(progress >= row.Exp);
        goDisable.SetActive(progress < row.Exp);
        foreach (var text in textStep)
            text.Content = row.Exp.ToString(CultureInfo.InvariantCulture);
        if (row.IsLast)
        {
            link.Close();
            return;
        }
        link.Open();
        if (progress > row.Exp)
            link.SetLinked();
        else
            link.SetUnlinked();
    }
}

/// <summary>Joins a step to the next one.</summary>
public sealed class UIFundLink : UIObject
{
    public required Entity goLink;
    public required Entity goUnlink;

    public void SetLinked() => Show(isLinked: true);

    public void SetUnlinked() => Show(isLinked: false);

    private void Show(bool isLinked)
    {
        goLink.SetActive(isLinked);
        goUnlink.SetActive(!isLinked);
    }
}
