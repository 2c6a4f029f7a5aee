namespace Game.Sound;

/// <summary>The sounds of a run that the code plays by name, such as that of a headshot. <see cref="Instance"/> is null outside of a dungeon.</summary>
public sealed class ADungeonSound : SceneObject
{
    public required AAfxSound headshot;
    public required AAfxSound perfectReload;
    public required AAfxSound enterDungeon;
    public required AAfxSound missionFailed;
    public required AAfxSound missionClear;
    public required AAfxSound die;
    public required AAfxSound combatStart;
    public required AAfxSound roomClear;
    public required AAfxSound grenade;
    public required AAfxSound dash;
    public required AAfxSound ghost;
    public required AAfxSound potion;
    public required AAfxSound getItem;
    public required AAfxSound fever;

    public static ADungeonSound? Instance { get; private set; }

    protected override void Init() => Instance = this;

    public void PlayHeadshot() => headshot.PlaySound(true);

    public void PlayPerfectReload() => perfectReload.PlaySound(true);

    public void EnterDungeon() => enterDungeon.PlaySound(true);

    public void PlayMissionFailed() => missionFailed.PlaySound(true);

    public void PlayMissionClear() => missionClear.PlaySound(true);

    public void PlayDie()
    {
        die.PlaySound(true);
        this.GetSoundManager()?.Hush();
    }

    public void PlayCombatStart()
    {
        combatStart.PlaySound(true);
        this.GetSoundManager()?.SetFighting(true);
    }

    public void PlayRoomClear()
    {
        roomClear.PlaySound(true);
        this.GetSoundManager()?.SetFighting(false);
    }

    public void PlayGrenade() => grenade.PlaySound(true);

    public void Dash() => dash.PlaySound(true);

    public void PlayGhost() => ghost.PlaySound(true);

    public void PlayPotion() => potion.PlaySound(true);

    public void PlayGetItem() => getItem.PlaySound(true);

    public void PlayFever() => fever.PlaySound(true);

    protected override void Release()
    {
        if (Instance == this)
            Instance = null;
        base.Release();
    }
}
