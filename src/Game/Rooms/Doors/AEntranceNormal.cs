using Engine.Drawing;
using Game.Play;

namespace Game.Rooms.Doors;

public sealed class AEntranceNormal : AEntrance
{
    public required TextRenderer title;
    public string localizeKey = "";

    public override bool IsWayOut => !AEntranceHard.IsAsked;

    protected override void ShowInfo() => title.Text = RowText.GetText(localizeKey);

    protected override void OnSelect() => this.GetMode<DungeonMode>()?.EnterNormal();
}
