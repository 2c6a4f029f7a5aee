namespace Game.Tables.Settings;

/// <summary>The numbers that tune the game, such as prices and times.</summary>
public sealed class Configs : SettingsAsset<Configs>
{
    public float dropMaxDistance = 0.5f;
    public int maxActionPoint = 100;
    public int actionPointRegenSec = 300;
    public int freeRelicHour = 12;
    public int DungeonBonusHour = 12;
    public int DungeonRewardMulti = 10;
    public int EnterDungeonCash = 200;
    public int lobbyWeapon = 2101;
    public int defenceWeapon = 2206;
    public int quickDungeonWeapon = 214003;
    public int randomStoreRefreshCount = 5;
    public int retryCount = 1;
    public float exchangeRate = 0.5f;
    public int afxLimitCount = 5;
    public int adsDungeonChest = 5;
    public int adsSubDungeon = 1;
    public int[] relicSlotCost = [0, 0, 100, 500, 1000];
    public int killCumulateFever = 1000;
    public int adsIdleDungeon = 2;
    public bool revealsLobbyByRuns;   // whether new players see only part of the lobby

    // Settings files may still name these. The game does not read them, so changing them has no effect.
    public int DamageUpByTotalLevel = 50;
    public int DamageUpStep = 20;
    public int HeroDamageUpByTotalLevel = 50;
    public int HeroDamageUpStep = 5;
    public float perfectReloadChance = 0.1f;

    /// <summary>The scrap that the gold of a run is exchanged for: always at least 1.</summary>
    public int GetExchangeAmount(int amount)
    {
        var exchanged = exchangeRate * amount;
        return float.IsPositiveInfinity(exchanged) ? 1 : Math.Max(1, (int)exchanged);
    }

    public int GetRelicSlotCost(int index) => relicSlotCost[index];
}
