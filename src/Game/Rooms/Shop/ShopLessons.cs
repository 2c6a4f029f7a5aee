using Game.UI.Common;

namespace Game.Rooms.Shop;

/// <summary>Explains to a new player what the goods in shops are for, when he meets the first of each kind.</summary>
internal static class ShopLessons
{
    public static void Teach(IPoolable shop, int itemId)
    {
        var lesson = itemId switch
        {
            3001 => Lesson.Grenade,
            9004 => Lesson.OldCoins,
            9005 => Lesson.SkullKeys,
            >= ItemIds.Cash and <= ItemIds.CrystalKey => Lesson.Loot,
            _ => 0,
        };
        if (lesson > 0)
            shop.TeachOnce(lesson);
    }
}
