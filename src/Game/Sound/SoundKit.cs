using Engine.Sound;
using Engine.UI;

namespace Game.Sound;

/// <summary>Gives templates and views the sounds that <see cref="SoundCues"/> assigns to them.</summary>
public static class SoundKit
{
    /// <summary>How many plays of the same sound may overlap, since each should be heard to its end.</summary>
    private const int MostSources = 4;

    /// <summary>Adds a sound effect of an object in the world. Returns null if the object has none for this moment.</summary>
    /// <param name="parent">the template's entity</param>
    /// <param name="owner">the template's key, or another name in the sound cues</param>
    /// <param name="moment">usually the name of the field that will hold the sound, such as "fireSound"</param>
    /// <param name="off3d">equally loud at any distance</param>
    public static AAfxSound? AddAfx(Entity parent, string owner, string moment, bool off3d = false)
    {
        if (SoundCues.Load().Find(owner, moment) is not { } sound)
            return null;
        var entity = new Entity(moment, parent);
        var sources = Enumerable.Range(0, Math.Min(Runtime.Current.Sound.Find(sound).TakeCount, MostSources))
            .Select(_ => new Entity(sound, entity).Add(new SoundSource { Clip = sound }));
        return entity.Add(new AAfxSound { audioSourceList = [.. sources], off3d = off3d });
    }

    /// <summary>Adds the sounds of steps on all kinds of floor.</summary>
    public static Dictionary<string, AAfxSound> AddSteps(Entity parent) => SoundCues.Load().MomentsOf("Steps")
        .ToDictionary(floor => floor, floor => AddAfx(parent, "Steps", floor)!);

    /// <summary>Adds a child entity that plays a sound of a view, or a loop of an object in the world.</summary>
    public static ASound AddSound(Entity parent, string owner, string moment, bool isPlaced = false)
    {
        var entity = new Entity(moment, parent);
        entity.Add(new SoundSource { Clip = Name(owner, moment), IsPlaced = isPlaced });
        return entity.Add(new ASound());
    }

    /// <summary>Replaces the sound by that of another object.</summary>
    public static void SoundLike(this ASound sound, string owner, string moment) => sound.Entity.Get<SoundSource>()!.Clip = Name(owner, moment);

    /// <summary>Replaces the click of a control by that of another kind, such as "tab".</summary>
    public static void ClickLike(this Control control, string kind) => control.Entity.Get<AButtonClickSound>()?.sound = Name("UIButton", kind);

    /// <summary>Lets every control of a view make a sound when it is pressed. Called once, at the start of the game.</summary>
    public static void AddClickSounds() => Runtime.Current.Layouts.ControlBuilt += static (control, press) =>
    {
        var name = press ?? control.Entity.Name;
        var leadsBack = name.Contains("Close", StringComparison.OrdinalIgnoreCase) || name.StartsWith("Back", StringComparison.Ordinal);
        var moment = control is Toggle toggle ? toggle.GroupName == null ? "toggle" : "tab" : leadsBack ? "back" : "click";
        // A finger that scrolls a list also touches its cells, so cells make their sound only when they are clicked.
        var isScrolled = control.Entity.GetInParents<ScrollView>() != null;
        control.Entity.Add(new AButtonClickSound { sound = Name("UIButton", moment), isDownEvent = !isScrolled });
    };

    /// <summary>Builds the sound manager in the scene that is never unloaded.</summary>
    public static ASoundManager BuildManager()
    {
        var manager = new Entity("Sounds");
        return manager.Add(new ASoundManager
        {
            title = Tune("title"),
            lobby = Tune("lobby"),
            dungeon = Tune("dungeon"),
            boss = Tune("boss"),
            dungeonClear = Tune("dungeonClear"),
            dungeonFail = Tune("dungeonFail"),
            defence = Tune("defence"),
            baseCamp = Tune("baseCamp"),
        });

        SoundSource Tune(string moment) =>
            new Entity(moment, manager).Add(new SoundSource { Clip = Name(nameof(ASoundManager), moment) });
    }

    public static ADungeonSound BuildDungeonSound()
    {
        var cues = new Entity("DungeonSound");
        BuildHitSound(cues);
        return cues.Add(new ADungeonSound
        {
            headshot = Cue("headshot"),
            perfectReload = Cue("perfectReload"),
            enterDungeon = Cue("enterDungeon"),
            missionFailed = Cue("missionFailed"),
            missionClear = Cue("missionClear"),
            die = Cue("die"),
            combatStart = Cue("combatStart"),
            roomClear = Cue("roomClear"),
            grenade = Cue("grenade"),
            dash = Cue("dash"),
            ghost = Cue("ghost"),
            potion = Cue("potion"),
            getItem = Cue("getItem"),
            fever = Cue("fever"),
        });

        AAfxSound Cue(string moment) => AddAfx(cues, nameof(ADungeonSound), moment, off3d: true)
            ?? throw new InvalidOperationException($"The cues name no sound for {nameof(ADungeonSound)}.{moment}");
    }

    private static void BuildHitSound(Entity parent)
    {
        var hits = new Entity("HitSound", parent);
        hits.Add(new AHitSound
        {
            critical = Of("ADamage", "critical"),
            shield = Of("ADamage", "shield"),
            miss = Of("ADamage", "miss"),
            wall = Of("ADamage", "wall"),
            warning = Of("AAim", "warning"),
        });

        AAfxSound Of(string owner, string moment) => AddAfx(hits, owner, moment)
            ?? throw new InvalidOperationException($"The cues name no sound for {owner}.{moment}");
    }

    private static string Name(string owner, string moment) => SoundCues.Load().Find(owner, moment)
        ?? throw new InvalidOperationException($"The cues name no sound for {owner}.{moment}");
}
