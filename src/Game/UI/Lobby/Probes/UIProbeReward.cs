using Game.UI.Items;

namespace Game.UI.Lobby.Probes;

/// <summary>Shows what the heroes have brought back from an expedition.</summary>
[InLobby]
public sealed class UIProbeReward : DropParade;
