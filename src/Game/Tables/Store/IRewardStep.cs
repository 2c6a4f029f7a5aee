namespace Game.Tables.Store;

/// <summary>A reward at a step of a fund or of the season pass.</summary>
public interface IRewardStep
{
    int Id { get; }

    string Pid { get; }

    int Step { get; }

    int Exp { get; }

    int ItemId { get; }

    int Amount { get; }

    int RewardSplit { get; }

    bool IsFree { get; }

    bool IsLast { get; }
}
