namespace Game.Tables.Items;

/// <summary>A reward: so much of an item, and how many of its icons fly into the bag.</summary>
public readonly record struct Drop(int Id, int Amount, int RewardSplit, bool isNew);
