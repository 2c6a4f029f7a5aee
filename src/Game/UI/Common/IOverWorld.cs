namespace Game.UI.Common;

/// <summary>A page on which the player watches the world, so messages keep away from its middle.</summary>
public interface IOverWorld;
