using Game.UI.Common;

namespace Game.Rooms.Shop;

/// <summary>What the first thing of its kind is good for.</summary>
internal static class ShopLessons
{
    public static void Teach(IPoolable shop, int itemId)
    {
        var tutorialId = itemId switch
        {
            3001 => 12,
            9004 => 14,
            9005 => 15,
            9100 => 13,
            >= 9901 and <= 9905 => 16,
            _ => 0,
        };
        if (tutorialId > 0)
            shop.TeachOnce(tutorialId);
    }
}
