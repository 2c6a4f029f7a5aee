using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Tells what a hero's fever does. The place for its film waits for one.</summary>
public sealed class UIPopupFeverInfo : UIPopup
{
    public required Text description;
    public required Entity video;
    public required Entity loading;

    public void SetUp(int feverId, int star)
    {
        description.SetLocalizedText(FeverNewQueries.FindFeverNew(DataBase.Current.Tables, feverId, star).Desc);
        video.SetActive(false);
        loading.SetActive(true);
    }
}
