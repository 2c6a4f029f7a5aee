namespace Game.UI.Common;

/// <summary>Marks pages on which the player watches the world, or what a run has brought. Messages are not shown in the middle of such pages.</summary>
public interface IOverWorld;
