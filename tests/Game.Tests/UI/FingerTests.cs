using System.Numerics;
using Engine.UI;
using Game.Play;
using Game.Tests.Play;
using Game.UI.Pages;
using Game.UI.Start;

namespace Game.Tests.UI;

/// <summary>Presses the middle of everything that looks like a control. Nothing without a function may lie above it.</summary>
public sealed class FingerTests : LobbyTest
{
    private readonly List<string> dead = [];

    [Test]
    public void Nothing_dead_lies_over_a_control_of_the_lobby()
    {
        while (Data.GetOperationRank().GetLevel() < 20)
            Data.GetOperationRank().LevelUp();
        Data.GetStore().Refresh();
        Game.LearnEverything();
        foreach (var open in (Action[])[Lobby.OpenStorePage, Lobby.OpenGearPage, Lobby.OpenBaseCampPage, Lobby.OpenWorldMapPage])
        {
            open();
            Game.Step(3);
            Look(Lobby.GetCurrentPage()!.GetType().Name, Runtime.Current.Scenes.FindAll<Control>());
        }
        LookAtPopups();
    }

    [Test]
    public void Nothing_dead_lies_over_a_control_of_a_run()
    {
        Game.LearnEverything();
        Game.Framework.EnterDungeon();
        Game.RunUntil(() => Game.Mode is DungeonMode { Player: not null } mode && mode.GetCurrentPage() is PageDungeon);
        Game.Step(3);
        Look(nameof(PageDungeon), Runtime.Current.Scenes.FindAll<Control>());
        LookAtPopups();
    }

    private void LookAtPopups()
    {
        foreach (var popup in Game.Views.FindViews<UIPopup>().Where(popup => popup is not UIPopupConflictData).ToList())   // this popup needs two saves
        {
            popup.Open();
            Game.Runtime.Run(Wait.RealSeconds(4));   // until the animation at the opening of some views is over
            Look(popup.Entity.Name, popup.Entity.GetAllInChildren<Control>());
            popup.Close();
            Game.Views.CloseAllPopups();
        }
        Game.ForgetErrors();   // some popups log errors when nobody has told them what to show
        Assert.That(dead, Is.Empty);
    }

    private void Look(string view, IEnumerable<Control> controls)
    {
        foreach (var control in controls)
        {
            if (control.IsLive && control.Entity.Get<Element>() is { } element && element.ScreenBox.Width < Runtime.Current.Screen.Width
                && IsSeen(control.Entity, element.ScreenBox.Center) && !Answers(element.ScreenBox.Center))
                dead.Add($"{view}: {control.Entity.Parent?.Parent?.Name}/{control.Entity.Parent?.Name}/{control.Entity.Name}");
        }
    }

    private static bool IsSeen(Entity? part, Vector2 place) => part == null || (part.Get<CanvasGroup>()?.Opacity != 0
        && (part.Get<Mask>() == null || part.Get<Element>()!.ScreenBox.Contains(place)) && IsSeen(part.Parent, place));

    // Whether a control takes a press at this place. It may be another one, such as the button of a whole row.
    private static bool Answers(Vector2 place)
    {
        var hit = Runtime.Current.Interface.FindAt(place);
        while (hit != null && hit.Get<Control>() == null)
            hit = hit.Parent;
        return hit != null;
    }
}
