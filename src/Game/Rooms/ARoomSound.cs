using Game.Sound;

namespace Game.Rooms;

/// <summary>Sets the music and the sound of steps for the look of the rooms.</summary>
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
