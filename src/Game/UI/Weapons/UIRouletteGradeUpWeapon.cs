using Game.UI.Items;
using Game.UI.Widgets;

namespace Game.UI.Weapons;

/// <summary>The wheel on which a gun can reach a higher grade. The caller decides where it stops.</summary>
public sealed class UIRouletteGradeUpWeapon : UIObject
{
    public int randomCount = 3;   // the number of turns varies by this much
    public required Transform disc;
    public UIIcon[] fields = [];
    public required UIItem item;
    public required UIItem item2;

    private WheelTurn turn = null!;

    protected override void Init() => turn = new WheelTurn(disc, fields, Entity);

    protected override void Tick(float deltaTime)
    {
        if (!turn.IsTurning)
            return;
        turn.Tick(deltaTime);
        if (!turn.IsTurning)
            this.GetUIManager().FindPopup<UIPopupGradeUpWeapon>()?.AniEventCompleted();
    }

    /// <param name="weaponId">the gun</param>
    /// <param name="result">the field on which the wheel stops</param>
    public void SetUp(int weaponId, int result)
    {
        var level = DataBase.Current.GetLobby().GetInventory().GetLevel(weaponId);
        item.SetUp(weaponId, level, 1, able: true);
        item2.SetUp(weaponId, level, 1, able: true);
        turn.Start(Math.Clamp(result, 0, fields.Length - 1), this.GetRandom().Range(0, randomCount));
    }
}
