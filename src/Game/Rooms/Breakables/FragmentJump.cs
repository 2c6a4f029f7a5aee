using System.Numerics;
using Engine.Tweens;

namespace Game.Rooms.Breakables;

internal static class FragmentJump
{
    private const float ShortestSec = 0.3f;
    private const float LongestSec = 1;

    public static Tween Begin(SceneObject fragment, Vector3 landingOffset, float range, float power)
    {
        fragment.Entity.SetActive(true);
        fragment.Transform.ResetLocal();
        var random = fragment.GetRandom();
        var landing = landingOffset + new Vector3(random.InsideUnitCircle() * range, 0);
        return Tween.LocalJump(fragment.Transform, landing, power, 1, random.Range(ShortestSec, LongestSec));
    }
}
