using System.Numerics;
using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class FigureTests
{
    [Test]
    public void A_part_is_a_sprite_that_turns_at_its_joint()
    {
        using var runtime = new Runtime();
        var head = runtime.Sprites.PartsOf("monster/toadstool").Single(part => part.Name == "head");
        Assert.That(head.Joint, Is.EqualTo(new Vector2(0, 40)));
        var whole = runtime.Sprites.Find("monster/toadstool")!;
        Assert.That(runtime.Sprites.Find("monster/toadstool#head")!.Pivot, Is.EqualTo(whole.Pivot + head.Joint));
        Assert.That(runtime.Sprites.PartsOf("monster/toadstool#head"), Is.Empty);
    }

    [Test]
    public void Particles_fly_and_say_when_the_last_is_gone()
    {
        using var runtime = new Runtime(new RuntimeOptions { RandomSeed = 1 });
        var entity = new Entity("Sparks");
        var ending = entity.Add(new Ending());
        var particles = entity.Add(new ParticleSystem { Frames = [null], Burst = 5, Life = (0.2f, 0.4f), Speed = 2, Drag = 0 });
        runtime.Scenes.Persistent.Add(entity);

        runtime.Step(0.15);
        Assert.That(particles.FindBounds().Width, Is.GreaterThan(2), "they fly apart");
        runtime.Step(0.3);
        Assert.That((particles.HasEnded, ending.Count), Is.EqualTo((true, 1)));
    }

    [TestCase(true, 3)]
    [TestCase(false, 0)]
    public void Particles_go_along_with_what_carries_them_if_they_shall(bool follows, float expected)
    {
        using var runtime = new Runtime();
        var entity = new Entity("Flame");
        var particles = entity.Add(new ParticleSystem { Frames = [null], Burst = 1, Life = 1, Speed = 0, Follows = follows });
        runtime.Scenes.Persistent.Add(entity);
        runtime.Step(0.1);
        entity.Transform.Position += new Vector3(3, 0, 0);
        runtime.Step(0.1);
        Assert.That(particles.FindBounds().Center.X, Is.EqualTo(expected).Within(0.01));
    }

    private sealed class Ending : Component
    {
        public int Count { get; private set; }

        public void OnParticleSystemStopped() => Count++;
    }

    [Test]
    public void Its_file_may_lie_in_a_folder_as_browsers_name_them()
    {
        const string Name = "Meine%20Spiele für zwei/toad.svg";
        using var folder = new TemporaryFolder();
        folder.Write(Name, """<svg xmlns="http://www.w3.org/2000/svg"><g id="head" transform="translate(3 4)"/></svg>""");
        Assert.That(FigurePart.Read(Path.Combine(folder.Path, Name)), Is.EqualTo(new[] { new FigurePart("head", new Vector2(3, -4)) }));
    }
}
