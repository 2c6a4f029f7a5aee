using Game.UI.Widgets;

namespace Game.UI.Lobby.Probes;

internal static class ProbeFaces
{
    /// <summary>Shows the heroes who are on an expedition, as far as there are icons for them.</summary>
    public static void ShowHeroes(this List<UIIcon> places, List<int> heroIds)
    {
        for (var i = 0; i < places.Count; i++)
        {
            var row = DataBase.Current.Tables.FindItem(i < heroIds.Count ? heroIds[i] : 0);
            places[i].Entity.SetActive(row.IsValid());
            if (row.IsValid())
                places[i].SetUp(row.Icon);
        }
    }
}
