using System.Numerics;
using Game.Fights.Effects;
using Game.Sound;

namespace Game.Fights.Characters.Monsters;

/// <summary>Shows how a boss appears and how it becomes angry.</summary>
internal sealed class BossShow(AMonster boss)
{
    private const float Middle = 1.6f;   // how far above the boss's middle the camera is held, since it looks a little lower

    private const float Shake = 0.3f;

    public async Task Enter()
    {
        boss.Model?.CalmDown();   // a boss that comes from the pool may still look angry from its last fight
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

    /// <summary>Called when the boss has gone. Ends the music of bosses if it was the last one.</summary>
    public void Leave()
    {
        if (!Runtime.Current.Scenes.FindAll<AMonster>().Exists(static one => one.IsBoss() && one.GetHp() > 0))
            boss.GetSoundManager()?.PlayDungeonBgm();
    }

    /// <summary>While guards protect the boss, it sits in a bubble with a cord to each of them. The bubble bursts with the last guard.</summary>
    public void ShowGuards(IReadOnlyList<AMonster> guards)
    {
        if (boss.Model?.SetGuards(guards) == true && guards.Count == 0)
            AEffect.Show(boss, "Effect/Bubble_Burst", boss.GetCenterPosition());
    }
}
