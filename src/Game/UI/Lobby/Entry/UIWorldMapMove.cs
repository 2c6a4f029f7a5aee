using Engine.UI;

namespace Game.UI.Lobby.Entry;

/// <summary>Replaces the buttons for entering a dungeon when the hero is somewhere else and has to fly there first.</summary>
public sealed class UIWorldMapMove : UIObject
{
    public required Entity moveButtons;
    public required Entity noMoveButtons;
    public required Button btnMove;

    private int dungeonId;

    public event Action<int>? OnMove;

    protected override void Init() => btnMove.Clicked += Move;

    public void SetUp(int id)
    {
        dungeonId = id;
        var canMove = IsReached && DataBase.Current.GetRecord().GetRecord(RecordType.CurrentDungeon, 0) != id;
        moveButtons.SetActive(canMove);
        noMoveButtons.SetActive(!canMove);
    }

    private int Condition => DataBase.Current.Tables.FindDungeon(dungeonId).ConditionDungeon;

    private bool IsReached => DataBase.Current.GetRecord().GetRecord(RecordType.TopDungeon, 0) >= Condition;

    private void Move()
    {
        if (IsReached)
            OnMove?.Invoke(dungeonId);
        else
            MustClear.Tell(this, Condition);
    }
}
