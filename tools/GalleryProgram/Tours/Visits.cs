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
    private readonly List<string> led = [];
    private readonly List<string> own = [];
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
            presses = player.LedPresses;
        if (isOpen && !isInLobby)
            Console.WriteLine($"led with {presses} presses to {string.Join(", ", led)}; then by himself {string.Join(", ", own)}");
        if (isOpen == isInLobby)
            return;
        isOpen = isInLobby;
        met.Clear();
        led.Clear();
        own.Clear();
    }

    private void Show(Sight sight)
    {
        if (!met.Add(sight))
            return;
        (player.IsFree ? own : led).Add(sight.Name);
        pictures.Take(sight.Name);
    }
}
