using Engine.Drawing;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>Shows a film in a view, which lets go of it when it closes.</summary>
internal sealed class FilmFrame(UIObject view, PictureFrame video, Entity loading)
{
    private Film? film;

    /// <summary>Nothing, until it has come. A film that does not exist leaves the sign of loading.</summary>
    public async Task LoadVideo(string key)
    {
        Clear();
        loading.SetActive(true);
        if (await Film.Load(key) is not { } loaded)
            return;
        if (!view.Exists() || !view.Entity.ActiveSelf)
        {
            loaded.Dispose();   // the player was faster
            return;
        }
        Clear();
        video.Picture = film = loaded;
        video.Entity.SetActive(true);
        loading.SetActive(false);
    }

    public void Clear()
    {
        video.Entity.SetActive(false);
        video.Picture = null;
        film?.Dispose();
        film = null;
    }
}
