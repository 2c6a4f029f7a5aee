using Engine.UI;
using Game.Tests.Data;
using Game.UI;
using Game.UI.Common;

namespace Game.Tests.UI;

/// <summary>Checks that layouts and view classes still fit together.</summary>
public sealed class LayoutBindingTests
{
    [Test]
    public void Every_layout_gives_its_class_what_it_needs()
    {
        using var game = new TestGame();
        foreach (var name in game.Runtime.Layouts.Names.ToList())
        {
            var view = game.Runtime.Layouts.Build(name);
            if (view.Get<Canvas>() == null)
                view.SetParent(game.Place(new Canvas()).Entity, keepWorldPlace: false);
            else
                game.Runtime.Scenes.Persistent.Add(view);
            game.Step();
            view.Destroy();
        }
    }

    /// <summary>A view that is no part of another one needs its own canvas. Otherwise it opens and cannot be seen.</summary>
    [Test]
    public void Views_that_stand_alone_are_drawn()
    {
        using var game = new TestGame();
        var alone = typeof(InLobbyAttribute).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(InLobbyAttribute), inherit: false) || type.IsDefined(typeof(InRunAttribute), inherit: false));
        Assert.That(alone.Where(type => game.Runtime.Layouts.Build(type.Name).Get<Canvas>() == null), Is.Empty);
    }

    /// <summary>Players also press a button where its badge or stamp is.</summary>
    [Test]
    public void No_mark_keeps_a_press_from_the_control_below_it()
    {
        using var game = new TestGame();
        var canvas = game.Place(new Canvas()).Entity;
        var dead = new List<string>();
        foreach (var name in game.Runtime.Layouts.Names.ToList())
        {
            var view = game.Runtime.Layouts.Build(name);
            view.SetParent(canvas, keepWorldPlace: false);
            foreach (var control in view.GetAllInChildren<Control>(includeInactive: true).Where(control => control.Entity != view && BoxOf(control).Width < game.Runtime.Screen.Width * 0.8f))
            {
                var above = control.Entity.Parent!.GetAllInChildren<Element>(includeInactive: true).SkipWhile(part => part.Entity != control.Entity).ToList();
                dead.AddRange(above.Where((part, i) => KeepsPresses(part.Entity) && !KeepsPresses(part.Entity.Parent!) && IsMarkOn(BoxOf(control), BoxOf(part))
                        && !above.Skip(i).Any(other => other.Entity.Get<Control>() != null && BoxOf(other).Contains(BoxOf(part).Center)))
                    .Select(part => $"{name}: {part.Entity.Name} on {control.Entity.Parent!.Name}/{control.Entity.Name}"));
            }
            view.Destroy();
        }
        Assert.That(dead, Is.Empty);

        static Rect BoxOf(Component part) => part.Entity.Get<Element>()!.ScreenBox;

        static bool KeepsPresses(Entity part) => part.Get<Image>() is { TakesTouches: true } && part.GetInParents<Control>() == null;

        static bool IsMarkOn(Rect control, Rect mark) => control.Contains(mark.Center) && mark.Width * mark.Height < control.Width * control.Height * 0.9f;   // larger ones are locks
    }

    /// <summary>A view must listen to all its buttons as soon as it is created. The buttons of smaller views are left to those that contain them.</summary>
    [Test]
    public void Every_button_of_a_view_answers()
    {
        string[] neverShown = ["button_reset", "button_ap"];
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.Reward();   // some buttons are missing during the first lesson
        var runtime = player.Game.Runtime;
        var silent = new List<string>();
        foreach (var name in runtime.Layouts.Names.ToList())
        {
            var view = runtime.Layouts.Build(name);
            if (view.Get<UIObject>() is { } whole && (whole is UIPage or UIPopup || whole.GetType().IsDefined(typeof(InLobbyAttribute), inherit: false) || whole.GetType().IsDefined(typeof(InRunAttribute), inherit: false)))
            {
                runtime.Scenes.Persistent.Add(view);
                Show(view);
                silent.AddRange(view.GetAllInChildren<Button>(includeInactive: true)
                    .Where(button => !button.IsHeard && button.Entity.Get<UIButtonLongPress>() == null && !neverShown.Contains(button.Entity.Name))
                    .Select(button => $"{name}: {button.Entity.Parent?.Name}/{button.Entity.Name}"));
            }
            view.Destroy();
        }
        player.Game.ForgetErrors();   // views without the others log errors
        Assert.That(silent, Is.Empty);

        static void Show(Entity part)
        {
            part.SetActive(true);
            foreach (var child in part.Children.ToList())
                Show(child);
        }
    }
}
