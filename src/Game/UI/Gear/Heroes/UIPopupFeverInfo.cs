/*
 * SetUp finds the row for a fever and star, writes its text and starts its film; OnClose clears
 * the film again.
 */
using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Gear.Heroes;

/// <summary>Explains what a hero's fever (a special attack) does, with a film of it.</summary>
[InLobby]
public sealed class UIPopupFeverInfo : UIPopup
{
    private const string None = "None";

    public required Text description;
    public required PictureFrame video;
    public required Entity loading;

    private FilmFrame film = null!;

    protected override void Init()
    {
        base.Init();
        film = new FilmFrame(this, video, loading);
    }

    public void SetUp(int feverId, int star)
    {
        var row = this.GetTableStore().FindFeverNew(feverId, star);
        description.SetLocalizedText(row.Desc);
        // A row without a film holds the word None, and then only the text is set. Loading is not
        // awaited, so SetUp does not wait for the film.
        if (row.Video != None)
            film.LoadVideo(row.Video).Forget();
    }

    protected override void OnClose()
    {
        base.OnClose();
        film.Clear();
    }
}
