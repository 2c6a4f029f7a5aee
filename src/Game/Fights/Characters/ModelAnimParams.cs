namespace Game.Fights.Characters;

/// <summary>The parameters and states of figures that <see cref="AModel"/> uses. A controller declares only those that its figure needs.</summary>
public static class ModelAnimParams
{
    public const string MoveSpeed = "MoveSpeed";
    public const string Dash = "Dash";
    public const string DashSpeed = "DashSpeed";
    public const string Dead = "Dead";
    public const string Hit = "Hit";
    public const string Heal = "Heal";
    public const string Attack = "Attack";
    public const string AttackFinish = "AttackFinish";
    public const string AttackRush = "AttackRush";
    public const string AttackIndex = "AttackIndex";
    public const string Spawn = "Spawn";
    public const string TakeOff = "TakeOff";
    public const string NoSpawn = "NoSpawn";
    public const string Enrage = "Enrage";
    public const string Open = "Open";

    public const string Idle = "Idle";
    public const string Run = "Run";
}
