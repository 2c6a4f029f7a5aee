namespace Game.Data;

/// <summary>The names of stored settings by which one part of the game leaves a note for a later one, even after a restart.</summary>
public static class StoredNotes
{
    public const string StepNumber = "TrackingNo";             // the number with which reports of a new player's steps begin
    public const string Landing = "EnterDungeon";              // set when the player has just chosen the dungeon
    public const string WayBack = "RestoreDungeonId";          // the dungeon on the map where the hero stands again after a side run
    public const string GaveUp = "GiveUp";                     // set until the next run begins: a hero who gave up is not offered to get up again
    public const string BeatenBy = "BeatenBy";                 // the weapon that has knocked the hero out, which his result names
    public const string Rising = "Rising";                     // set when the hero gets up again, which the player sees in the room
    public const string Defeat = "FailedDungeon";
    public const string DefeatInWorld2 = "FailedDungeon2";     // in the second world, which has no stars to go back for
    public const string Defeats = "GrowthGuide";               // defeats in a row
    public const string DefeatsIn = "DungeonFailed";           // defeats in one dungeon, whose id follows
    public const string BetterGuns = "SuperWeaponRoulette";    // grade of the guns on the next run's wheel: 1 for A, 2 for S; nothing sets either yet
    public const string NoWheel = "NoRouletteWeapon";
    public const string NewDungeon = "NextDungeon";            // a dungeon whose way on the map has still to open before the player's eyes
    public const string Victory = "ClearedDungeon";            // the dungeon of the second world that the player has just cleared, until the hero flies on
    public const string NewStar = "NewStar";
    public const string BestTime = "BestTime";                 // the dungeon of the last run, if that was the fastest one through it
    public const string ToSummons = "GotoSummonWeapon";        // the player goes to the summons and not to the map
    public const string ToTower = "GotoTower";                 // the player comes back to the tower after a climb, to see his result
    public const string SideRun = "OpenSpecialMission";        // the kind of the last side run, of which the player may want another
    public const string ScrapOffer = "NutPackage";             // the offer of scrap: 1 when it is due, 2 when it was made
    public const string SeasonRest = "SeasonRest";             // what the player got when a season or week was over and has not seen yet: item and amount by turns
    public const string StepsCloser = "StepsCloser";           // how often the player has stepped closer after being told to
    public const string StoreReview = "AppleReview";           // an app store is reviewing the game: it shows no offers then
}
