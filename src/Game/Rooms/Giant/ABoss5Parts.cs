using System.Numerics;

namespace Game.Rooms.Giant;

/// <summary>A piece of the giant that moves by itself. Nobody hits it: all blows are the giant's.</summary>
public abstract class ABoss5Parts : SceneObject
{
    /// <summary>Goes toward a place, but no further than so many units.</summary>
    protected static Vector3 Approach(Vector3 from, Vector3 to, float most)
    {
        var way = to - from;
        var distance = way.Length();
        return distance <= most || distance == 0 ? to : from + (way / distance * most);
    }

    protected static float Approach(float from, float to, float most) => from + Math.Clamp(to - from, -most, most);
}
