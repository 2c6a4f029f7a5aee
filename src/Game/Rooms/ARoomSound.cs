using Game.Sound;

namespace Game.Rooms;

/// <summary>Gives a run the music and the steps that go with the look of its rooms.</summary>
public sealed class ARoomSound : SceneObject, IRoomSetupable
{
    public required string theme;
    public required string tune;

    public Task RoomSetup()
    {
        this.GetSoundManager()?.SetDungeonTheme(theme, tune);
        return Task.CompletedTask;
    }
}
