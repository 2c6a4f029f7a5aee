using Game.UI.Items;

namespace Game.UI.Lobby.Probes;

/// <summary>Shows what the heroes of a probe have brought home.</summary>
[InLobby]
public sealed class UIProbeReward : DropParade;
