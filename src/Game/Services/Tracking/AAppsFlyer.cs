namespace Game.Services.Tracking;

/// <summary>Reports to the service that tells where players come from.</summary>
public sealed class AAppsFlyer : Tracker;
