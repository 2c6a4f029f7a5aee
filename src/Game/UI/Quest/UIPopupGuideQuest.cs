using Engine.UI;
using Game.UI.Common;
using Game.UI.Items;

namespace Game.UI.Quest;

/// <summary>Explains with a film or a picture how to finish the guide's current quest.</summary>
[InLobby, InRun]
public sealed class UIPopupGuideQuest : UIPopup
{
    private const string None = "None";

    public required Text description;
    public required Image texture;
    public required PictureFrame video;
    public required Entity loading;
    public required UIItem reward;

    private FilmFrame film = null!;

    protected override void Init()
    {
        base.Init();
        film = new FilmFrame(this, video, loading);
    }

    public void SetUp(int guideQuestId)
    {
        var row = DataBase.Current.Tables.FindGuideQuest(guideQuestId);
        description.Content = RowText.GetText(row.TextKey);
        reward.ShowReward(row.QuestId);
        LoadContents(row);
    }

    protected override void OnClose()
    {
        base.OnClose();
        film.Clear();
    }

    private void LoadContents(in RowGuideQuest row)
    {
        texture.Entity.SetActive(row.Video == None && row.Texture != None);
        film.Clear();
        if (row.Video != None)
        {
            film.LoadVideo(row.Video).Forget();
        }
        else if (row.Texture != None)
        {
            texture.Sprite = Icons.GetIcon(row.Texture);
            loading.SetActive(false);
        }
    }
}
