using System.Numerics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>Lets everybody see how a boss comes, and later how it loses its temper.</summary>
internal sealed class BossShow(AMonster boss)
{
    private const float Middle = 1.6f;   // above its chest, since the camera looks a little lower

    private const float Shake = 0.3f;

    public async Task Enter()
    {
        boss.Model?.CalmDown();   // it may come from the pool
        boss.GetSoundManager()?.PlayBossBgm();
        await boss.HoldCamera(boss.GetCenterPosition() + new Vector3(0, Middle, 0));
        boss.Model?.Spawn();
    }

    public void LoseTemper()
    {
        boss.Model?.Enrage();
        AEffect.Show(boss, "Effect/Rage", boss.GetCenterPosition());
        boss.voiceSound?.PlaySound(true);
        boss.GetSoundManager()?.RaiseBossBgm();
        boss.GetCamera()?.ShakeAt(boss.GetCenterPosition(), Shake);
    }

    /// <summary>The music of bosses ends with the last of them.</summary>
    public void Leave()
    {
        if (!Runtime.Current.Scenes.FindAll<AMonster>().Exists(static one => one.IsBoss() && one.GetHp() > 0))
            boss.GetSoundManager()?.PlayDungeonBgm();
    }

    /// <summary>As long as others fight for him he sits in a bubble, tied to each of them, and it bursts with the last.</summary>
    public void ShowGuards(IReadOnlyList<AMonster> guards)
    {
        if (boss.Model?.SetGuards(guards) == true && guards.Count == 0)
            AEffect.Show(boss, "Effect/Bubble_Burst", boss.GetCenterPosition());
    }
}
