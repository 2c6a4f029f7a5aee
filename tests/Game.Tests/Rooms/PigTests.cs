using System.Numerics;
using Game.Fights.Characters;
using Game.Rooms;
using Game.Rooms.Goals;
using Game.Rooms.Pigs;

namespace Game.Tests.Rooms;

public sealed class PigTests
{
    [Test]
    public void A_small_pig_runs_loses_gold_and_digs_itself_in()
    {
        using var room = new PlayedRoom("practice-range", dungeonId: 1);
        var pig = Spawn();
        Assert.That(pig.IsTargetable(), Is.False, "it is not out of the ground yet");
        room.Game.RunUntil(() => pig.State == ATreasurePig.PigState.Running, 3);
        room.Game.RunUntil(() => pig.State == ATreasurePig.PigState.Portal, 10);
        room.Game.RunUntil(() => DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) > 0, 5);   // the pig loses gold on its way
        DataBase.Current.GetDungeon().GetInventory().RemoveItem(ItemIds.Gold, 1000);

        Strike(pig, 450);   // enough damage for two drops, each of which takes 200
        Assert.That(pig.State, Is.EqualTo(ATreasurePig.PigState.Running), "whoever hits it drives it on");
        room.Game.RunUntil(() => DataBase.Current.GetDungeon().GetInventory().GetAmount(ItemIds.Gold) > 0, 10);
        room.Game.RunUntil(() => !pig.IsActive(), 30);
        Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.KillPig, 0), Is.Zero);

        pig = Spawn();
        room.Game.RunUntil(() => pig.State == ATreasurePig.PigState.Running, 3);
        Strike(pig, 1e9f);
        Assert.That(DataBase.Current.GetRecord().GetRecord(RecordType.KillPig, 0), Is.EqualTo(1));

        ATreasurePig Spawn()
        {
            var pig = room.Game.Run(room.Game.Framework.GetSceneObjectFactory().Allocate<ATreasurePig>("Monster/treasure-pig"))!;
            pig.SetUp(1, 1, room.Mode.GetRoomRoot()!.GetStartPosition() + new Vector3(1, 0, 0));
            pig.Spawn();
            return pig;
        }
    }

    [Test]
    public void One_pig_at_most_comes_into_a_room()
    {
        using var room = new PlayedRoom("practice-range", dungeonId: 1);
        var visit = new TreasurePigEvent();
        var start = room.Mode.GetRoomRoot()!.GetStartPosition();
        for (var i = 0; i < 2000 && room.Game.FindAll<ATreasurePig>().Count == 0; i++)
        {
            visit.SetUp(start);   // the visit comes with a chance of three in a hundred
            room.Game.Step();
            visit.TrySpawnPig();
        }
        room.Game.RunUntil(() =>
        {
            visit.TrySpawnPig();
            return room.Game.FindAll<ATreasurePig>().Count > 0;
        }, 10);
        visit.TrySpawnPig();
        room.Game.Step(0.5);
        Assert.That(room.Game.FindAll<ATreasurePig>(), Has.Count.EqualTo(1));
        Assert.That(room.Stage.GetCurrentRoom().IsAblePig(), Is.False);
        visit.OnRestore();
        Assert.That(room.Game.FindAll<ATreasurePig>(), Is.Empty);
    }

    [Test]
    public void The_big_pig_guards_the_way_out_until_it_is_done_for()
    {
        using var room = new PlayedRoom("runs-pig");
        var exit = room.Game.FindAll<AClear>(includeInactive: true).Single();
        room.Mode.StartRoom();
        var pig = room.Game.FindAll<ATreasureBigPig>().Single();
        Assert.That(pig.GetHp(), Is.EqualTo(DataBase.Current.Tables.FindTreasurePig(room.Stage.GetDungeon(), 1).Health));
        var start = pig.Transform.Position;
        room.Game.RunUntil(() => pig.State == ATreasureBigPig.PigState.Running, 5);
        room.Game.Step(3);
        Assert.That(Vector3.Distance(pig.Transform.Position, start), Is.GreaterThan(1.5f));
        Assert.That(exit.Entity.ActiveSelf, Is.False);
        var place = pig.Transform.Position + new Vector3(pig.GetRadius(), 0, 0);
        room.PlaceHero(place);
        room.Game.Step(0.4);
        Assert.That(room.Hero.Transform.Position.X - place.X, Is.GreaterThan(0.4f), "nobody walks through it");
        Strike(pig, 1e9f);
        Assert.That(pig.GetHp(), Is.Zero);
        Assert.That(exit.Entity.ActiveSelf);
        Assert.That(room.Mode.GetLiveMonsterCount(), Is.Zero);
    }

    private static void Strike(ACharacter pig, float damage) => pig.Hit(new HitInfo { Damage = damage, Direction = Vector3.UnitX });
}
