using Engine.UI;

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
}
