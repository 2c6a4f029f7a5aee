using Engine.Drawing;
using Engine.UI;

namespace Game.UI.Common;

/// <summary>Shows a film in a view, and releases the film's memory when the view closes.</summary>
internal sealed class FilmFrame(UIObject view, PictureFrame video, Entity loading)
{
    private Film? film;

    /// <summary>Loads a film and starts it. If the film does not exist, the loading sign stays visible.</summary>
    public async Task LoadVideo(string key)
    {
        Clear();
        if (await Film.Load(key) is not { } loaded)
            return;
        if (!view.Exists() || !view.Entity.ActiveSelf)
        {
            loaded.Dispose();   // the view was closed before the film was loaded
            return;
        }
        Clear();
        video.Picture = film = loaded;
        video.Entity.SetActive(true);
        loading.SetActive(false);
    }

    public void Clear()
    {
        loading.SetActive(true);
        video.Entity.SetActive(false);
        video.Picture = null;
        film?.Dispose();
        film = null;
    }
}
