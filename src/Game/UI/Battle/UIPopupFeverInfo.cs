using Engine.Drawing;
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Battle;

/// <summary>Tells what a hero's fever does, and shows it.</summary>
[InLobby]
public sealed class UIPopupFeverInfo : UIPopup
{
    private const string None = "None";

    public required Text description;
    public required PictureFrame video;
    public required Entity loading;

    private Film? film;

    public void SetUp(int feverId, int star)
    {
        var row = FeverNewQueries.FindFeverNew(GetFramework().GetTableStore(), feverId, star);
        description.SetLocalizedText(row.Desc);
        LoadVideo(row.Video).Forget();
    }

    protected override void OnClose()
    {
        base.OnClose();
        DropFilm();
    }

    private async Task LoadVideo(string key)
    {
        DropFilm();
        loading.SetActive(true);
        if (key == None || await Film.Load(key) is not { } loaded)
            return;
        if (!this.Exists() || !Entity.ActiveSelf)
        {
            loaded.Dispose();   // the player was faster
            return;
        }
        DropFilm();
        video.Picture = film = loaded;
        video.Entity.SetActive(true);
        loading.SetActive(false);
    }

    private void DropFilm()
    {
        video.Entity.SetActive(false);
        video.Picture = null;
        film?.Dispose();
        film = null;
    }
}
