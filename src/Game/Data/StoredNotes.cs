namespace Game.Data;

/// <summary>The stored settings by which one moment of the game leaves word for a later one, also past a restart.</summary>
public static class StoredNotes
{
    public const string Landing = "EnterDungeon";              // the player has just chosen the dungeon
    public const string WayBack = "RestoreDungeonId";          // where the hero stands again after a side run
    public const string GaveUp = "GiveUp";                     // until another run begins: nobody gets up again after that
    public const string Defeat = "FailedDungeon";
    public const string DefeatInWorld2 = "FailedDungeon2";     // there are no stars there to go back for
    public const string Defeats = "GrowthGuide";               // one after the other
    public const string DefeatsIn = "DungeonFailed";           // followed by the id of the dungeon
    public const string BetterGuns = "SuperWeaponRoulette";    // what the wheel of the next run has for whoever is stuck
    public const string NoWheel = "NoRouletteWeapon";
    public const string NewDungeon = "NextDungeon";            // its way opens before the player's eyes
    public const string NewStar = "NewStar";
    public const string ToSummons = "GotoSummonWeapon";        // there he goes on, and not on the map
    public const string ToTower = "GotoTower";                 // the same after a climb: it shows how far he got, and what that has earned
    public const string SideRun = "OpenSpecialMission";        // of which kind he may want another
    public const string ScrapOffer = "NutPackage";             // 1: due, 2: made
    public const string StoreReview = "AppleReview";           // whoever looks at the game for a store sees the game
}
