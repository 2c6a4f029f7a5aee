using System.Numerics;

namespace Game.Sound;

/// <summary>The sounds of attacks that do not come from a character, such as a hit on a wall. Each dungeon has one object for them.</summary>
public sealed class AHitSound : SceneObject
{
    public required AAfxSound critical;
    public required AAfxSound shield;
    public required AAfxSound miss;
    public required AAfxSound wall;
    public required AAfxSound warning;

    public static AHitSound? Instance { get; private set; }

    protected override void Init() => Instance = this;

    public void PlayCritical(Vector3 place) => Play(critical, place);

    public void PlayShield(Vector3 place) => Play(shield, place);

    public void PlayMiss(Vector3 place) => Play(miss, place);

    public void PlayWall(Vector3 place) => Play(wall, place);

    /// <summary>Warns of an attack whose mark has appeared on the floor.</summary>
    public void PlayWarning(Vector3 place) => Play(warning, place);

    protected override void Release()
    {
        if (Instance == this)
            Instance = null;
        base.Release();
    }

    private static void Play(AAfxSound sound, Vector3 place)
    {
        sound.Transform.Position = place;
        sound.PlaySound(true);
    }
}
