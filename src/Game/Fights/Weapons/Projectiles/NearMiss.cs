using System.Numerics;
using Game.Fights.Characters.Heroes;

namespace Game.Fights.Weapons.Projectiles;

internal struct NearMiss
{
    private const float Near = 0.85f;   // from the middle of the hero

    private float nearest;
    private bool isOver;

    public void Begin() => (nearest, isOver) = (Near, false);

    /// <summary>Has to be called in each frame of the flight.</summary>
    public void Follow(APlayer hero, Vector3 place, Vector3 way)
    {
        if (isOver)
            return;
        var distance = Vector3.Distance(hero.GetCenterPosition(), place);
        if (distance < nearest)
        {
            nearest = distance;
            return;
        }
        if (nearest >= Near)
            return;
        isOver = true;
        hero.Graze(place, way);
    }
}
