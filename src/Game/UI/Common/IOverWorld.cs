namespace Game.UI.Common;

/// <summary>A page from which the player watches the world: what is only told keeps away from its middle.</summary>
public interface IOverWorld;
