/*
 * Shows a dungeon's name on a plate that fits the text, with the sign for the dungeon's type.
 * SetUp looks up the row, keeps the key of its name and switches the signs. ShowName turns the key
 * into text and refits the plate; it also runs on enabling and on TextsChanged while enabled, so
 * the name is refreshed after a time of being disabled.
 */
using System.Numerics;
using Engine.Drawing;

namespace Game.Places.WorldMap.Nodes;

/// <summary>One look of a dungeon's entrance: its picture, the dungeon's short name and a sign for its kind.</summary>
public sealed class AWorldMapDungeonIcon : SceneObject
{
    public required Entity iconBoss;
    public required Entity iconBridge;
    public required Entity iconScroll;
    public required Entity iconSub;
    public required Entity iconHelicopter;
    public required TextRenderer dungeonText;
    public required SpriteRenderer namePlate;

    private string? nameKey;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Runtime.Current.Interface.TextsChanged += ShowName;
        ShowName();
    }

    protected override void OnDisabled()
    {
        Runtime.Current.Interface.TextsChanged -= ShowName;
        base.OnDisabled();
    }

    public void SetUp(int dungeonId)
    {
        var row = DataBase.Current.Tables.FindDungeon(dungeonId);
        nameKey = row.WorldMapName;
        ShowName();
        // A type without a sign leaves all five signs as they were.
        if (IconOf(row.DungeonType) is not { } shown)
            return;
        foreach (var icon in (ReadOnlySpan<Entity>)[iconBoss, iconBridge, iconScroll, iconSub, iconHelicopter])
            icon.SetActive(icon == shown);
    }

    private void ShowName()
    {
        // The object can be enabled before SetUp has given it a key.
        if (nameKey == null)
            return;
        dungeonText.Text = RowText.GetText(nameKey);
        FitPlate();
    }

    private void FitPlate()
    {
        const float Margin = 0.3f;
        if (namePlate is not { Sprite: { } sprite, Size: { } size })
            return;
        size.X = dungeonText.Width + Margin;
        namePlate.Size = size;
        // The pivot as a fraction of the sprite lets the plate's centre lie on the text's position
        // whatever the pivot is. With a pivot at the left edge (0) and a width of 2, the plate
        // moves 1 to the left.
        var pivot = sprite.Pivot / sprite.Size;
        namePlate.Transform.LocalPosition = dungeonText.Transform.LocalPosition - new Vector3(size * (new Vector2(0.5f) - pivot), 0);
    }

    private Entity? IconOf(DungeonType type) => type switch
    {
        DungeonType.Bridge => iconBridge,
        DungeonType.Boss => iconBoss,
        DungeonType.Scroll => iconScroll,
        DungeonType.Sub => iconSub,
        DungeonType.Helicopter => iconHelicopter,
        _ => null,
    };
}
