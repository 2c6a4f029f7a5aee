using Engine.UI;
using Game.UI.Common;

namespace Game.UI.Lobby.World;

/// <summary>The button that takes the hero to the dungeon that should be played next.</summary>
public sealed class UIMoveTopDungeonButton : UIObject
{
    public required Button button;

    /// <summary>Raised with the id of the dungeon, after the player has confirmed the flight.</summary>
    public event Action<int>? Chosen;

    protected override void Init() => button.Clicked += Ask;

    public void SetUp()
    {
        var (target, current) = (GetTarget(), Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        var isShown = target > 0 && target != current;
        if (isShown && !IsFirstWorld && FindUnclearedDungeon(GetOpenArea()) == 0)
            isShown = Data.Tables.FindDungeon(current).Area != GetOpenArea();   // if the open area is cleared, the button is only needed to fly back there from another area
        Entity.SetActive(isShown);
    }

    /// <summary>The dungeon that the player should play next; 0 if there is none.</summary>
    public static int GetTarget() => IsFirstWorld ? GetWorld1Target() : GetAreaTarget(GetOpenArea());

    private static DataBase Data => DataBase.Current;

    private static bool IsFirstWorld => Data.GetRecord().GetRecord(RecordType.CurrentWorld, 1) == 1;

    private static int GetWorld1Target()
    {
        var (map, current) = (Data.GetWorldMap(), Data.GetRecord().GetRecord(RecordType.CurrentDungeon, 0));
        var star = map.FindMissingStar();
        if (star > 0)   // all dungeons are cleared, and the second world asks for the last stars, one of which may be right here
            return map.GetDungeonStar(current).GetStarCount() < DungeonStarDataWrapper.MostStars ? current : star;
        var top = Data.GetRecord().GetRecord(RecordType.TopDungeon, 0);
        var reached = Data.Tables.GetRows<RowDungeon>()
            .Where(row => !row.Lock && row.IsMainDungeon() && row.WorldType == WorldType.World1 && row.Id <= top)
            .OrderBy(row => row.Id).LastOrDefault();
        var next = Data.Tables.FindDungeon(reached.NextDungeon);
        return next.IsValid() && !next.Lock && next.WorldType == WorldType.World1 ? next.Id : reached.Id;
    }

    private static int GetOpenArea() => Data.GetWorldMap().GetArea().GetOpenArea();

    private static int GetAreaTarget(int area)
    {
        var uncleared = FindUnclearedDungeon(area);
        var row = Data.Tables.FindDungeonArea(area);
        return uncleared > 0 ? uncleared : row.IsValid() && !row.Lock ? row.FirstDungeon : 0;
    }

    private static int FindUnclearedDungeon(int area) => area < 1 ? 0 : Data.Tables.GetRows<RowDungeon>()
        .Where(row => row.Area == area && !row.Lock && row.IsMainDungeon() && !Data.GetWorldMap().GetArea().IsDungeonCleared(row.Id))
        .OrderBy(row => row.Id)
        .FirstOrDefault().Id;

    private void Ask()
    {
        var target = GetTarget();
        if (!Data.Tables.FindDungeon(target).IsValid() || this.GetUIManager().FindPopup<UIPopupMessageBox>() is not { } box)
            return;
        box.ShowConfirmCancel("", () => Chosen?.Invoke(target), null)
            .ShowMessage(RowText.GetText("MoveTopDungeon", RowText.GetWorldMapName(target), RowText.GetDungeonName(target)));
    }
}
