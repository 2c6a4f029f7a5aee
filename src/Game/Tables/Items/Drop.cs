namespace Game.Tables.Items;

/// <summary>A reward: an item, its amount, and how many icons of it fly into the bag.</summary>
public readonly record struct Drop(int Id, int Amount, int RewardSplit, bool isNew);
