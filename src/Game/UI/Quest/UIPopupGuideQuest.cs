using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Quest;

/// <summary>How to do what the guide asks for.</summary>
[InLobby, InRun]
public sealed class UIPopupGuideQuest : UIPopup
{
    private const string None = "None";

    public required Text description;
    public required Image texture;
    public required Entity loading;
    public required UIItem reward;

    public void SetUp(int guideQuestId)
    {
        var row = GuideQuestQueries.FindGuideQuest(DataBase.Current.Tables, guideQuestId);
        description.Content = RowText.GetText(row.TextKey);
        reward.ShowReward(row.QuestId);
        loading.SetActive(false);   // pictures are sprites and never have to be waited for
        if (row.Texture != None)
            texture.Sprite = Icons.GetIcon(row.Texture);
    }
}
