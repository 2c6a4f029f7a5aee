namespace Game.UI.Common;

/// <summary>Marks pages on which the player watches the world. Messages are not shown in the middle of such pages.</summary>
public interface IOverWorld;
