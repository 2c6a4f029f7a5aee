using Game.UI.Items;

namespace Game.UI.Lobby.Probes;

/// <summary>Shows what the heroes of a probe have brought back.</summary>
[InLobby]
public sealed class UIProbeReward : DropParade;
