using Engine.UI;

namespace Game.UI.Battle.Weapons;

/// <summary>The number of shots that are left, or the sign for infinity.</summary>
public sealed class UIAmmo : UIObject
{
    public required Text ammoText;
    public Entity? infinite;

    public void SetUp(int ammo)
    {
        if (ammo >= 0)
            ammoText.Content = Digits.Of(ammo);
        ammoText.Entity.SetActive(ammo >= 0);
        infinite?.SetActive(ammo < 0);
    }
}
