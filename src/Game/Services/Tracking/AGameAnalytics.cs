namespace Game.Services.Tracking;

/// <summary>Reports how far players come and what they earn and spend.</summary>
public sealed class AGameAnalytics : Tracker;
