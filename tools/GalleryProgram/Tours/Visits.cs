using AutoPlayer;
using Game.Play;

namespace GalleryProgram.Tours;

/// <summary>
/// Shows what a player meets between two runs: a picture of each thing that he is given, told or asked for, and how often he had to press something for it.
/// </summary>
internal sealed class Visits
{
    private readonly Player player;
    private readonly Pictures pictures;
    private readonly HashSet<Sight> met = [];
    private bool isOpen;
    private int presses;

    public Visits(Player player, Pictures pictures)
    {
        (this.player, this.pictures) = (player, pictures);
        (player.Reads, player.IsLed) = (true, true);
        player.HasRead += Show;
    }

    /// <summary>To be called in each frame, as it tells when a visit is over.</summary>
    public void Watch()
    {
        var isInLobby = Framework.GetInstance().GetCurrentMode() is LobbyMode;
        if (isInLobby)
            presses = player.AskedPresses;
        if (isOpen && !isInLobby)
            Console.WriteLine($"{presses} presses: {string.Join(", ", met.Select(sight => sight.Name))}");
        if (isOpen == isInLobby)
            return;
        isOpen = isInLobby;
        met.Clear();
    }

    private void Show(Sight sight)
    {
        if (met.Add(sight))
            pictures.Take(sight.Name);
    }
}
