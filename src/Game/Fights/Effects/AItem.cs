using System.Numerics;
using Engine.Drawing;
using Game.Sound;

namespace Game.Fights.Effects;

/// <summary>The picture and sound of an item that lies in the world.</summary>
public sealed class AItem : SceneObject
{
    public AAfxSound? pickupSound;
    public AAfxSound? dropSound;
    public AAfxSound? buySound;
    public AAfxSound? sellSound;
    public string pickupEffectPath = "";

    private readonly List<SpriteRenderer> renderers = [];

    protected override void Init() => Entity.GetAllInChildren(renderers, includeInactive: true);

    public void SetUp(ItemGrade grade)
    {
        if (Materials.Current.FindGrade(grade) is { material: var material })
            SetMaterial(material);
    }

    public void ResetGrade() => SetMaterial(Materials.Current.gradeNone.material);

    public void PlayPickupSound() => pickupSound?.PlaySound(true);

    public void PlayDropSound() => dropSound?.PlaySound(true);

    public void PlayBuySound() => buySound?.PlaySound(true);

    public void PlaySellSound() => sellSound?.PlaySound(true);

    public void PlayPickupEffect(Vector3 position) => AEffect.Show(this, pickupEffectPath, position);

    /// <summary>Draws the item above the floor while it jumps out of a chest or monster.</summary>
    public void SetSortingOrder(int order)
    {
        foreach (var renderer in renderers)
            renderer.Order = order;
    }

    private void SetMaterial(Material material)
    {
        foreach (var renderer in renderers)
            renderer.Material = material;
    }
}
