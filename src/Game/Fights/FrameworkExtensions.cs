using Game.Fights.Characters.Heroes;

namespace Game.Fights;

public static class FrameworkExtensions
{
    public static APlayer? GetPlayer(this IPoolable obj) => obj.GetMode<IHeroMode>()?.Player;
}
