using static Game.Tables.Growth.EquipCategory;
using static Game.Tables.Items.ItemGrade;

namespace Balance.World;

/// <summary>A piece of armour. Five equal pieces make the next one for the same slot.</summary>
internal sealed record Armour(int Id, string Sprite, EquipCategory Slot, ItemGrade Grade)
{
    public static readonly Armour[] All =
    [
        new(5101, "helmet-colander", Helmet, C),
        new(5102, "helmet-miner", Helmet, B),
        new(5103, "helmet-knight", Helmet, A),
        new(5104, "helmet-lion", Helmet, S),
        new(5105, "helmet-dragon", Helmet, SS),
        new(5201, "armour-barrel", Armor, C),
        new(5202, "armour-life-jacket", Armor, B),
        new(5203, "armour-knight", Armor, A),
        new(5204, "armour-sun", Armor, S),
        new(5205, "armour-dragon", Armor, SS),
        new(5301, "gloves-oven-mitt", Gloves, C),
        new(5302, "gloves-boxing", Gloves, B),
        new(5303, "gloves-knight", Gloves, A),
        new(5304, "gloves-tiger-claws", Gloves, S),
        new(5305, "gloves-dragon", Gloves, SS),
        new(5401, "shoes-bunny", Shoes, C),
        new(5402, "shoes-frog", Shoes, B),
        new(5403, "shoes-skates", Shoes, A),
        new(5404, "shoes-winged", Shoes, S),
        new(5405, "shoes-rocket", Shoes, SS),
    ];

    /// <summary>The piece of grade C of the same slot.</summary>
    public int First => Id / 100 * 100 + 1;

    public int Next => Grade == SS ? 0 : Id + 1;

    public static int[] Of(ItemGrade grade) => [.. All.Where(piece => piece.Grade == grade).Select(piece => piece.Id)];
}
