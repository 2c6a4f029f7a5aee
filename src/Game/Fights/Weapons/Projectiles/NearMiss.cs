using System.Numerics;
using Game.Fights.Characters.Heroes;

namespace Game.Fights.Weapons.Projectiles;

internal struct NearMiss
{
    private const float Near = 0.85f;   // how close to the hero's middle a shot has to pass to count as a near miss

    private float nearest;
    private bool isOver;

    public void Begin() => (nearest, isOver) = (Near, false);

    /// <summary>Call this in each frame of the shot's flight. It reports a near miss as soon as the shot has passed the hero.</summary>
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
