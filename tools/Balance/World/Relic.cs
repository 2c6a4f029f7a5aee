using static Game.Tables.Items.ItemGrade;

namespace Balance.World;

/// <summary>A relic: its effect at level 1 and what each further level adds, as fractions or, for stats that are counted, as amounts.</summary>
internal sealed record Relic(int Id, string Sprite, ItemGrade Grade, RelicActionType Effect, float Value, float LevelUp, bool IsAmount = false)
{
    public static readonly Relic[] All =
    [
        new(6001, "angry-chili", S, RelicActionType.Damage, 0.1f, 0.02f),
        new(6002, "toothy-bullet", B, RelicActionType.DamagePoint, 0.15f, 0.03f),
        new(6003, "powder-keg", B, RelicActionType.DamageArea, 0.15f, 0.03f),
        new(6004, "apple-and-arrow", B, RelicActionType.DamageBow, 0.15f, 0.03f),
        new(6005, "rubber-chicken", B, RelicActionType.DamageEtc, 0.15f, 0.03f),
        new(6006, "toy-tank", C, RelicActionType.DamageMovingWeapon, 0.15f, 0.03f),
        new(6007, "baseball-mitt", C, RelicActionType.DamageThrowWeapon, 0.25f, 0.05f),
        new(6008, "fly-swatter", C, RelicActionType.DamageNormalMonster, 0.1f, 0.02f),
        new(6009, "hunting-trophy", B, RelicActionType.DamageEliteMonster, 0.2f, 0.04f),
        new(6010, "toppled-king", A, RelicActionType.DamageBossMonster, 0.2f, 0.04f),
        new(6011, "burning-banknote", A, RelicActionType.DamageSpendGold, 0.2f, 0.04f),
        new(6012, "strong-purse", A, RelicActionType.DamageHasGold, 0.1f, 0.02f),
        new(6013, "brimful-glass", A, RelicActionType.DamageFullHp, 0.15f, 0.03f),
        new(6014, "cracked-mask", A, RelicActionType.DamageWeakHp, 0.25f, 0.05f),
        new(6015, "shy-turtle", B, RelicActionType.ReduceAbsoluteDamage, 5, 1, true),
        new(6016, "spring-frog", C, RelicActionType.DashSpeed, 0.15f, 0.03f),
        new(6017, "jittery-coffee", B, RelicActionType.DashCooldown, 0.2f, 0.04f),
        new(6018, "racing-snail", B, RelicActionType.MoveSpeed, 0.05f, 0.01f),
        new(6019, "heart-in-a-jar", B, RelicActionType.MaxHealth, 0.1f, 0.02f),
        new(6020, "chicken-soup", C, RelicActionType.RecoveryHp, 0.2f, 0.05f),
        new(6021, "phoenix-egg", SS, RelicActionType.Revival, 0.3f, 0.05f),
        new(6022, "tough-nut", A, RelicActionType.HardReward, 0.5f, 0.1f),
        new(6023, "price-scissors", C, RelicActionType.ShopDiscount, 0.1f, 0.02f),
        new(6024, "piggy-bank", C, RelicActionType.EnterGold, 100, 50, true),
        new(6025, "bubble-pipe", C, RelicActionType.EnterShield, 0.2f, 0.03f),
        new(6026, "red-button", SS, RelicActionType.Nuclear, 0.05f, 0.01f),
        new(6027, "pig-whistle", B, RelicActionType.TreasurePig, 0.03f, 0.01f),
        new(6028, "loaded-dice", S, RelicActionType.RouletteUpgrade, 0.15f, 0.03f),
        new(6029, "yo-yo", S, RelicActionType.RouletteRetry, 0.2f, 0.04f),
        new(6030, "bony-key", B, RelicActionType.LockPick, 0.15f, 0.03f),
        new(6031, "golden-broom", C, RelicActionType.StageClearGold, 0.1f, 0.02f),
        new(6032, "picnic-basket", C, RelicActionType.StageClearHealth, 0.1f, 0.02f),
        new(6033, "sleepy-hourglass", C, RelicActionType.IncreaseTime, 5, 1, true),
        new(6034, "golden-goose", A, RelicActionType.IncreaseGold, 0.15f, 0.03f),
        new(6035, "baby-mimic", B, RelicActionType.BonusChest, 0.2f, 0.04f),
        new(6036, "pinata", C, RelicActionType.HitGold, 0.1f, 0.02f),
        new(6037, "hot-thermometer", S, RelicActionType.FeverDamage, 0.2f, 0.04f),
        new(6038, "hamster-wheel", C, RelicActionType.FeverAttackSpeed, 0.1f, 0.02f),
        new(6039, "matchbox", C, RelicActionType.FeverCumulate, 0.15f, 0.03f),
        new(6040, "endless-candle", B, RelicActionType.FeverDuration, 1, 0.2f, true),
        new(6041, "whistling-kettle", S, RelicActionType.FeverPerfectReloadChance, 0.1f, 0.02f),
        new(6042, "metronome", A, RelicActionType.PerfectReloadChance, 0.05f, 0.01f),
        new(6043, "breakfast-bomb", S, RelicActionType.PerfectReloadGrenadeChance, 0.1f, 0.03f),
        new(6044, "ghost-costume", SS, RelicActionType.GhostChance, 0.05f, 0.01f),
        new(6045, "soul-lantern", S, RelicActionType.GhostDuration, 1, 0.2f, true),
        new(6046, "lucky-clover", A, RelicActionType.CriticalChance, 0.2f, 0.05f),
        new(6047, "voodoo-doll", A, RelicActionType.CriticalDamage, 0.25f, 0.05f),
    ];
}
