using System.Numerics;
using Engine.UI;
using Game.Stats;
using Game.UI.Widgets;

namespace Game.UI.Battle.Minimap;

/// <summary>The map of the stage, with rooms as large as the window allows. The hero's room is always the middle cell of the grid.</summary>
public sealed class UIMinimap : UIObject
{
    private const float Largest = 2;
    private const float Margin = 5;
    private const float TitleHeight = 60;

    public required Entity player;
    public required UITrialIcon iconTrial;
    public required Text textStage;
    public required Text textWorld;
    public required Element panel;
    public required Entity rooms;
    public required Element window;
    public required Transform map;
    public required GridLayout grid;
    public required UIMinimapCell prefabCell;
    public required Entity move;
    public required Entity focusEffect;
    public required Entity hard;
    public required Entity combatHard;
    public required Entity combatVeryHard;

    private int gridSize = 8;
    private Vector2 largest;   // the largest size of the map's window
    private float frame;       // height of the panel around the map's window
    private Vector3 moveOrigin;
    private Entity? home;

    private Cells<UIMinimapCell> Cells => field ??= new(prefabCell);

    protected override void Init()
    {
        hard.SetActive(false);
        combatHard.SetActive(false);
        combatVeryHard.SetActive(false);
        focusEffect.SetActive(false);
        prefabCell.Close();
        (moveOrigin, home) = (move.Transform.LocalPosition, move.Parent);
        (largest, frame) = (window.Size, panel.Height - window.Height);
    }

    /// <summary>Draws the map around the room that the hero has entered.</summary>
    public void SetUp()
    {
        var data = DataBase.Current;
        if (data.IsTutorialDungeon() && !data.GetTutorial().IsCompleted(Lesson.Minimap))
        {
            Entity.SetActive(false);
            return;
        }
        if (move.Parent == home)   // while a lesson introduces the map, the map has another parent and flies to its place by itself
            move.Transform.LocalPosition = moveOrigin;
        focusEffect.SetActive(false);
        var stage = data.GetDungeon().GetStage();
        var dungeon = data.Tables.FindDungeon(stage.GetDungeon());
        WriteTitle(dungeon, stage);
        ShowDifficulty(dungeon, stage);
        ClearCells(data.Tables.FindStage(stage.GetStage()));
        var hasOtherRooms = stage.GetCurrentRoom().GetRoomType() != RoomType.Ready && !dungeon.IsRoguelike();
        rooms.SetActive(hasOtherRooms);
        if (hasOtherRooms)
        {
            PlaceRooms(stage);
            grid.Columns = gridSize;
            grid.Entity.SetActive(stage.HasMap());
            Entity.SetActive(true);
        }
        else
        {
            panel.GrowFromCorner(panel.Size with { Y = TitleHeight });
        }
        if (dungeon.IsSubDungeon())
            Entity.SetActive(false);
    }

    /// <summary>Draws the player's attention to the map with an effect that lasts until the next room.</summary>
    public void Effect() => focusEffect.SetActive(true);

    public UIMinimapCell? GetCell(int x, int y) => x + (y * gridSize) is >= 0 and var index && index < Cells.Count ? Cells[index] : null;

    private void WriteTitle(in RowDungeon dungeon, in StageDataWrapper stage)
    {
        var number = DungeonQueries.GetStageNumber(dungeon, stage.GetStage());
        var isLesson = DataBase.Current.IsTutorialDungeon();   // the tutorial comes before the first dungeon but uses that dungeon's name, so the name stays hidden
        var count = isLesson ? 1 : dungeon.EndStage - dungeon.StartStage + 1;
        textStage.Content = RowText.GetText("Stage_Short", $"{number}", $"{count}");
        textWorld.Content = isLesson || dungeon.IsRoguelike() ? "" : RowText.GetWorldMapName(dungeon.Id);
        iconTrial.Close();
        if (!dungeon.IsRoguelike() || !stage.HasMap() || DataBase.Current.GetDungeon().GetRoguelike().GetSelectedTrials() is not [.., var trial])
            return;
        iconTrial.Open();
        iconTrial.SetUp(trial);
    }

    private void ShowDifficulty(in RowDungeon dungeon, in StageDataWrapper stage)
    {
        hard.SetActive(stage.IsHard());
        var combat = DataBase.Current.Tables.FindDungeonCombat(dungeon.Id)
            .GetCombatDifficult(this.GetCombatRate()?.CurrentCombatRate ?? 0);
        combatHard.SetActive(combat == CombatDifficult.Hard);
        combatVeryHard.SetActive(combat == CombatDifficult.VeryHard);
    }

    private void ClearCells(in RowStage row)
    {
        gridSize = Math.Max(row.GetGridWidth(), row.GetGridHeight()) | 1;   // the grid has an odd size, so that one cell is in the middle
        Cells.Clear();
        for (var i = 0; i < gridSize * gridSize; i++)
            Cells.Add().Clear();
    }

    private void PlaceRooms(in StageDataWrapper stage)
    {
        var middle = gridSize / 2;
        var (least, most) = (Vector2.Zero, Vector2.Zero);   // the corners of the area with known rooms, relative to the hero's room
        for (var i = 0; i < Cells.Count; i++)
        {
            var (mapX, mapY) = (i % gridSize, i / gridSize);
            var (x, y) = (mapX + middle - stage.GetPosX(), mapY + middle - stage.GetPosY());
            if (x < 0 || x >= gridSize || y < 0 || y >= gridSize || GetCell(x, y) is not { } cell)
                continue;
            cell.SetUp(mapX, mapY);
            if (cell.IsShown)
                (least, most) = (Vector2.Min(least, new(x - middle, y - middle)), Vector2.Max(most, new(x - middle, y - middle)));
        }
        Fit(least, most);
    }

    /// <summary>Makes the window just large enough for the cells between two corners, so that it hides little of the fight.</summary>
    private void Fit(Vector2 least, Vector2 most)
    {
        var step = grid.CellSize + grid.Gap;
        var needed = (most - least + Vector2.One) * step;
        var room = (largest - new Vector2(2 * Margin)) / needed;
        var scale = MathF.Min(Largest, MathF.Min(room.X, room.Y));
        panel.GrowFromCorner(panel.Size with { Y = frame + (needed.Y * scale) + (2 * Margin) });
        var center = (least + most) / 2 * step * scale;
        map.LocalScale = new Vector3(scale, scale, 1);
        map.LocalPosition = new Vector3(-center.X, center.Y, 0);   // rows are counted from top to bottom, but positions on the screen from bottom to top
    }
}
