using Engine.UI;
using Game.Tests.Data;
using Game.UI;
using Game.UI.Common;

namespace Game.Tests.UI;

/// <summary>Holds layouts and view classes together, however each of them changes.</summary>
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

    /// <summary>A view that no other one holds needs a canvas of its own, or it opens and nobody sees it.</summary>
    [Test]
    public void Views_that_stand_alone_are_drawn()
    {
        using var game = new TestGame();
        var alone = typeof(InLobbyAttribute).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(InLobbyAttribute), inherit: false) || type.IsDefined(typeof(InRunAttribute), inherit: false));
        Assert.That(alone.Where(type => game.Runtime.Layouts.Build(type.Name).Get<Canvas>() == null), Is.Empty);
    }

    /// <summary>Whatever a view has to do with a press, it says when it comes to life; the buttons of smaller parts belong to whoever uses them.</summary>
    [Test]
    public void Every_button_of_a_view_answers()
    {
        string[] neverShown = ["button_reset", "button_ap"];
        using var folder = new TemporaryFolder();
        using var player = new SavedPlayer(folder.Path);
        player.Login();
        player.DataBase.Reward();   // in the first lesson some are missing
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
        player.Game.ForgetErrors();   // alone they miss each other
        Assert.That(silent, Is.Empty);

        static void Show(Entity part)
        {
            part.SetActive(true);
            foreach (var child in part.Children.ToList())
                Show(child);
        }
    }
}
