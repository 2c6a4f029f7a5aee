using Game.Tests.Play;
using Game.UI.Lobby.Camp;
using Game.UI.Pages;

namespace Game.Tests.Places;

/// <summary>Looks at the lobby in a window that is higher than wide.</summary>
public sealed class UprightWindowTests : LobbyTest
{
    [TestCase(160)]
    [TestCase(210)]
    public void Map_camp_and_hall_go_on_to_the_edges(int height)
    {
        Game.Runtime.Screen.SetWindow(90, height);

        Assert.That(CountBlackLines(), Is.Zero, "on the map");
        Lobby.OpenBaseCampPage();
        WaitFor<PageLobbyBaseCamp>(Game.Views.FindPage<UIPageLobbyBaseCamp>()!);
        Assert.That(CountBlackLines(), Is.Zero, "in the camp");
        Lobby.OpenSummonPage();
        Game.RunUntil(() => Lobby.GetCurrentPage() is PageSummonWeapon { Hero: not null });
        Assert.That(CountBlackLines(), Is.Zero, "in the hall of summons");
    }

    private int CountBlackLines()
    {
        Game.Runtime.Painter.TakePicture();   // sprites that had no time to be drawn in the first picture are there in the next
        Game.Step(1);
        var picture = Game.Runtime.Painter.TakePicture();
        return Enumerable.Range(0, picture.Height).Count(y => picture.Bytes.AsSpan(y * picture.Width * 4, 4).StartsWith<byte>([0, 0, 0]));
    }
}
