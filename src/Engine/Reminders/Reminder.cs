namespace Engine.Reminders;

/// <summary>A notification that appears on the desktop at its time, whether or not the game runs. A later one with the same id replaces it.</summary>
public sealed record Reminder(int Id, string Title, string Text, DateTime DueUtc);
