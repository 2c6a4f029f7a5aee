/*
 * Shows a companion's icon and stars; SetUp must run before the window opens, because OnOpen shows
 * the star count that SetUp stored.
 */
using Engine.UI;

namespace Game.UI.Gear.Companions;

[InLobby]
public sealed class UIUpgradeMovingWeaponResult : UIStarResult
{
    public required Image picture;

    private int count;

    public void SetUp(ItemDataWrapper companion)
    {
        picture.Sprite = Icons.GetIcon(this.GetTableStore().FindItem(companion.GetId()).Icon);
        count = companion.GetStar();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowStars(count);
    }
}
