using Engine.Animation;
using Engine.Tweens;

namespace Game.Fights.Weapons.Arsenal;

/// <summary>How weapons move in the hand. Events in the clip "Fire" say when each shot leaves: without an event nothing is fired.</summary>
internal static class WeaponClips
{
    private const float Unit = Engine.Drawing.SpriteRenderer.UnitSize;
    private const string Look = "Look";

    public static readonly AnimatorController Gun = Build(Recoil([0]));
    /// <summary>A recoil that throws up the holder's arms.</summary>
    public static readonly AnimatorController Cannon = Build(Recoil([0], units: 16, degrees: 16, seconds: 0.3f));

    public static readonly AnimatorController Drill = Build(new Clip(0.3f)
        .Move(Look, Channel.X, Curves.Points((0, 0), (0.2f, 10 * Unit), (0.8f, 10 * Unit), (1, 0)))
        .Move(Look, Channel.Angle, Curves.Wave(4, waves: 6))
        .Event("AniEventFire", 0, 0));

    public static readonly AnimatorController Blade = Build(Blow());

    /// <summary>A clip without the event that fires a shot. Grenades are thrown without it, so with an event they would be thrown twice.</summary>
    public static readonly AnimatorController Thrown = Build(new Clip(0.1f));

    public static AnimatorController Series(int shots, float pauseSec, float after = 0) =>
        Build(Recoil([.. Enumerable.Range(0, shots).Select(shot => after + (shot * pauseSec))]));

    /// <summary>A clip in which the shot leaves late, so that the player can see the attack coming.</summary>
    public static AnimatorController Late(float seconds) => Build(new Clip(seconds + 0.2f).Event("AniEventFire", 0, seconds));

    private static AnimatorController Build(Clip fire) => new AnimatorController()
        .Trigger("Equip", "Fire", "Reload", "LobbyAction")
        .Parameter("EquipSpeed", "FireSpeed", "ReloadSpeed")
        .State("Equip", Equip(), speedParameter: "EquipSpeed")
        .State("Idle", new Clip(1, loops: true))
        .State("Fire", fire)
        .State("Reload", Reload(), speedParameter: "ReloadSpeed")
        .State("LobbyAction", Equip())
        .When("", "Fire", "Fire")
        .When("", "Reload", "Reload")
        .When("", "Equip", "Equip")
        .When("", "LobbyAction", "LobbyAction")
        .Then("Equip", "Idle")
        .Then("Fire", "Idle")
        .Then("Reload", "Idle")
        .Then("LobbyAction", "Idle");

    private static Clip Equip() => new Clip(1)
        .Move(Look, Channel.Angle, Curves.Line(-70, 0, Ease.OutBack))
        .Move(Look, Channel.ScaleX, Curves.Line(0.5f, 1, Ease.OutBack))
        .Move(Look, Channel.ScaleY, Curves.Line(0.5f, 1, Ease.OutBack))
        .Event("AniEventEquip", atSecond: 0);

    private static Clip Recoil(float[] shots, float units = 8, float degrees = 6, float seconds = 0.13f)
    {
        var length = shots[^1] + seconds;
        var clip = new Clip(length)
            .Move(Look, Channel.X, time => Kick(time * length) * -units * Unit)
            .Move(Look, Channel.Angle, time => Kick(time * length) * degrees);
        foreach (var shot in shots)
            clip.Event("AniEventFire", 0, shot);
        return clip.Event("AniEventShellOut", 0, shots[0]);

        float Kick(float second)
        {
            var since = second;
            foreach (var shot in shots)
                since = shot <= second ? second - shot : since;
            return since < 0.03f ? since / 0.03f : MathF.Max(0, 1 - ((since - 0.03f) / (seconds - 0.03f)));
        }
    }

    private static Clip Blow() => new Clip(0.3f)
        .Move(Look, Channel.Angle, Curves.Points(Ease.OutQuad, (0, 0), (0.2f, 80), (0.6f, -70), (1, 0)))
        .Event("AniEventFire", 0, 0.08f);

    private static Clip Reload() => new Clip(1)
        .Move(Look, Channel.Angle, Curves.Points((0, 0), (0.15f, -40), (0.45f, -30), (0.55f, -46), (0.85f, -40), (1, 0)))
        .Event("AniEventReload", atSecond: 0);
}
