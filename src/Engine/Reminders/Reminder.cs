namespace Engine.Reminders;

/// <summary>What appears on the desktop at its time, whether or not the game runs. A later one of the same id takes its place.</summary>
public sealed record Reminder(int Id, string Title, string Text, DateTime DueUtc);
