using Game.Sound;
using Game.Tests.Rooms;
using ListenProgram;

namespace Game.Tests.Sound;

/// <summary>What threatens somebody is heard from where it is. From anywhere else it would be too far away to be heard at all.</summary>
public sealed class PlacedSoundTests
{
    private const int Dynamite = 3007;

    [TestCase("mine-bowling", 9, "warning", Description = "bombs that roll")]
    [TestCase("heights-boss", 0, "warning", Description = "the hands of the giant")]
    [TestCase("crypts-chest", 0, "fuse", Description = "dynamite that the hero has thrown")]
    public void What_threatens_is_heard_from_its_place(string map, int dungeon, string sound)
    {
        using var folder = new TemporaryFolder();
        using var room = new PlayedRoom(map, dungeon);
        var path = Path.Combine(folder.Path, "fight.wav");
        room.Game.Runtime.Scenes.Persistent.Add(room.Game.Framework.SetService(SoundKit.BuildManager()).Entity);
        room.Game.Runtime.Scenes.Persistent.Add(SoundKit.BuildDungeonSound().Entity);
        using (new Recorder(room.Game.Runtime.Sound, path))
        {
            room.Restart();   // so that everything in the room has its sounds
            room.Hero.NoDamage = true;
            room.Game.Run(room.Mode.ChangeThrowWeapon(Dynamite, 3));
            room.Mode.StartRoom();
            room.Hero.Throw();
            room.Game.Step(15);
        }
        Assert.That(new Recording(path, 400).Plays.Where(play => play.Sound == sound).Select(play => play.IsSilent), Is.Not.Empty.And.All.False);
    }
}
