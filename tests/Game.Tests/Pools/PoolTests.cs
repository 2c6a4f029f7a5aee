namespace Game.Tests.Pools;

public sealed class PoolTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = new TestGame();

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void Plain_objects_come_back_last_in_first_out_and_only_once()
    {
        var pools = new ObjectPoolSet();
        var (first, second) = (pools.Allocate<Plain>(), pools.Allocate<Plain>());
        var token = first.Token;
        pools.Restore(first);
        pools.Restore(second);
        pools.Restore(second);
        pools.Restore<Plain>(null);
        Assert.That(pools.Allocate<Plain>(), Is.SameAs(second));
        Assert.That(pools.Allocate<Plain>(), Is.SameAs(first));
        Assert.That(pools.Allocate<Plain>(), Is.Not.SameAs(second).And.Not.SameAs(first));
        Assert.That((token.IsCancellationRequested, first.Token.IsCancellationRequested), Is.EqualTo((true, false)), "what it waited for has ended");
    }

    [Test]
    public void A_scene_object_is_switched_and_renamed_as_it_goes_out_and_back()
    {
        game.AddTemplate("Monster/slime", () => new Thing());
        var parent = game.Runtime.Scenes.Persistent.Add(new Entity("room"));
        var thing = Take<Thing>("Monster/slime")!;
        Assert.That(thing.Entity.Name, Does.Match(@"^Monster/slime_Allocated\d+$"));
        Assert.That((thing.GetName(), thing.IsActive(), thing.InitNumber), Is.EqualTo(("Monster/slime", true, 1)));

        thing.Entity.SetParent(parent);
        var token = thing.Token;
        game.Framework.SceneObjectFactory.Restore(thing);
        Assert.That(thing.Entity.Name, Is.EqualTo("Monster/slime_Restored"));
        Assert.That((thing.Entity.Parent, thing.Entity.ActiveSelf, thing.IsActive()), Is.EqualTo(((Entity?)null, false, false)));
        Assert.That((token.IsCancellationRequested, thing.Token.IsCancellationRequested), Is.EqualTo((true, false)));

        Assert.That(Take<Thing>("Monster/slime"), Is.SameAs(thing));
        Assert.That((thing.Entity.ActiveInHierarchy, thing.InitNumber), Is.EqualTo((true, 1)));
    }

    [Test]
    public void What_went_down_with_its_room_is_not_lent_out_again()
    {
        game.AddTemplate("Thing", () => new Thing());
        var room = game.Runtime.Scenes.Persistent.Add(new Entity("room"));
        var thing = Take<Thing>("Thing")!;
        thing.Entity.SetParent(room);
        room.Destroy();
        game.Framework.SceneObjectFactory.Restore(thing);
        Assert.That(Take<Thing>("Thing").Exists(), Is.True);
    }

    [Test]
    public void Clearing_ends_objects_in_use_and_the_key_still_works()
    {
        game.AddTemplate("Thing", () => new Thing());
        var thing = Take<Thing>("Thing");
        game.Framework.SceneObjectFactory.Clear();
        Assert.That(thing.Exists(), Is.False);
        Assert.That(Take<Thing>("Thing").Exists(), Is.True);
    }

    [Test]
    public void What_is_reserved_is_there_before_anybody_takes_it()
    {
        var made = 0;
        game.AddTemplate("Thing", () =>
        {
            made++;
            return new Thing();
        });
        var pools = game.Framework.SceneObjectFactory;
        pools.Reserve<Thing>("Thing", 2);
        pools.Reserve<Thing>("Thing", 2);
        pools.Reserve<Thing>("None", 2);
        var before = made;
        var (first, second) = (Take<Thing>("Thing"), Take<Thing>("Thing"));
        Assert.That((made, first?.IsActive(), ReferenceEquals(first, second)), Is.EqualTo((before, (bool?)true, false)));
        Take<Thing>("Thing");
        Assert.That(made, Is.GreaterThan(before));
    }

    [Test]
    public void What_is_reserved_finds_as_much_as_it_takes_along()
    {
        var made = 0;
        game.AddTemplate("Thing", () =>
        {
            made++;
            return new Thing();
        });
        game.AddTemplate("Carrier", () => new Carrier());
        game.Framework.SceneObjectFactory.Reserve<Carrier>("Carrier", 3);
        var before = made;
        var loads = Enumerable.Range(0, 3).Select(_ => Take<Carrier>("Carrier")!.Load).ToHashSet();
        Assert.That((loads.Count, made), Is.EqualTo((3, before)));
    }

    [TestCase("")]
    [TestCase("None")]
    [TestCase("NONE")]
    public void No_template_gives_no_object(string key) => Assert.That(Take<Thing>(key), Is.Null);

    [Test]
    public void A_key_that_failed_once_can_be_loaded_later()
    {
        Assert.That((Take<Thing>("Late"), Take<Thing>("Late"), game.Errors.Count), Is.EqualTo(((Thing?)null, (Thing?)null, 1)));
        game.ExpectError("There is no template 'Late'");
        game.AddTemplate("Late", () => new Thing());
        Thing? received = null;
        game.Framework.SceneObjectFactory.AllocateThen<Thing>("Late", thing => received = thing);
        Assert.That(received, Is.Not.Null);
    }

    [Test]
    public void The_distance_to_what_is_gone_is_the_largest_number()
    {
        var (here, there) = (game.Place(new Thing()), game.Place(new Thing()));
        there.Transform.LocalPosition = new(3, 4, 0);
        Assert.That(here.DistanceTo(there), Is.EqualTo(5));
        there.Dispose();
        there.Dispose();
        Assert.That((here.DistanceTo(there), here.DistanceTo(null)), Is.EqualTo((3.4028235E+38f, 3.4028235E+38f)));
    }

    private T? Take<T>(string key)
        where T : SceneObject => game.Run(game.Framework.SceneObjectFactory.Allocate<T>(key));

    private sealed class Plain : FrameworkObject
    {
        public CancellationToken Token => GetCancellationToken();
    }

    private sealed class Carrier : SceneObject
    {
        public Thing? Load { get; private set; }

        public override void OnAllocate()
        {
            base.OnAllocate();
            Load = this.Take<Thing>("Thing");
        }

        public override void OnRestore()
        {
            GetFramework().SceneObjectFactory.Restore(Load);
            base.OnRestore();
        }
    }

    private sealed class Thing : SceneObject
    {
        public int InitNumber { get; private set; }

        public CancellationToken Token => GetCancellationToken();

        protected override void Init() => InitNumber++;
    }
}
