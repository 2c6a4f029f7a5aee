using Engine.UI;
using Game.UI.Items;

namespace Game.UI.Lobby.World;

/// <summary>
/// Shows the number of action points and the time until the player gets the next one. A tap tells what they are for. It is no button, at which the arrow keys
/// would stop on their way over the map.
/// </summary>
public sealed class UIActionPoint : UIObject, IPointerDown
{
    public required Text amount;
    public required Text remainSec;

    private (int Held, int Most) shownPoints = (-1, -1);   // what the text shows now: the points and their limit, which passes can raise
    private int shownSeconds = -1;

    public void OnPointerDown(in PointerEvent pointer) => this.ShowItemBubble(ItemIds.ActionPoint);

    protected override void Tick(float deltaTime)
    {
        if (!DataBase.HasLoaded)
            return;
        var points = DataBase.Current.GetLobby().GetActionPointData();
        var (held, most) = (points.GetActionPoint(), Configs.Current.GetMaxActionPoint());
        var seconds = points.IsFull() ? 0 : points.GetSecondsToNext();
        if ((held, most) != shownPoints)
            amount.Content = $"{held}/{most}";
        if (seconds != shownSeconds)
            remainSec.Content = seconds > 0 ? $"{seconds / 60:00}:{seconds % 60:00}" : "";
        (shownPoints, shownSeconds) = ((held, most), seconds);
    }
}
