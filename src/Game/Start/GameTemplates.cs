using Game.Fights.Characters.Heroes;
using Game.Fights.Characters.Monsters;
using Game.Fights.Effects;
using Game.Fights.Weapons.Aims;
using Game.Fights.Weapons.Arsenal;
using Game.Places.BaseCamp;
using Game.Places.Summons;
using Game.Places.WorldMap.Building;
using Game.Rooms;
using Game.Rooms.Building;
using Game.UI.Summons;

namespace Game.Start;

/// <summary>Tells the engine how to build everything that tables and code name by a key.</summary>
public static class GameTemplates
{
    public static void Register(Func<RunPlace>? findPlace = null)
    {
        var assets = Runtime.Current.Assets;
        assets.AddKit("Hero/", HeroKit.BuildHero);
        assets.AddKit(HeroKit.GhostKey, HeroKit.BuildGhost);
        assets.AddTemplate("Aim/Targeting", HeroKit.BuildTargeting);
        assets.AddKit("Aim/", AimKit.Build);
        assets.AddKit("Monster/", MonsterKit.BuildMonster);
        assets.AddKit("Boss/", MonsterKit.BuildBoss);
        assets.AddKit("Weapon/", HeroArsenal.BuildWeapon);
        assets.AddKit("Damage/", HeroArsenal.BuildShot);
        assets.AddKit("Pool/", ShotKit.Pool);
        assets.AddKit("MonsterWeapon/", MonsterArsenal.BuildWeapon);
        assets.AddKit("MonsterDamage/", MonsterArsenal.BuildShot);
        assets.AddTemplate("Effect/Shell", EffectKit.BuildShell);
        FeverEffects.Register(assets);
        assets.AddTemplate("Effect/Fx_Shield", EffectKit.BuildShield);
        assets.AddKit("Effect/", EffectKit.Build);
        RoomTemplates.Register(assets);
        RoomScenes.Register(findPlace ?? RunPlace.Current);
        SceneryMoves.Register(Runtime.Current.Stirring);
        WorldMapScenes.Register();
        BaseCampScene.Register();
        SummonScene.Register(FrameworkScene.AddView<UIPageSummonRelic>);
        LobbyScenes.Register();
        DungeonScenes.Register();
    }
}
