namespace Game.Services.Tracking;

/// <summary>Reports to the network whose advertisements bring players.</summary>
public sealed class AFacebook : Tracker;
