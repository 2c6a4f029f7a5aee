namespace Game.Services.Tracking;

/// <summary>The names that outside services use for events that show how well players like the game. Other events are added by each tracker itself.</summary>
internal static class GameEvents
{
    private static readonly Dictionary<string, string> names = new()
    {
        ["Review"] = "af_rate",
        ["FirstLobby"] = "af_first_lobby",
        ["FirstBaseCamp"] = "af_first_basecamp",
        ["FirstPig"] = "af_first_sub-pig",
        ["FirstTreasure"] = "af_first_sub-treasure",
        ["FirstHelicopter"] = "af_first_sub-airstrike",
        ["FirstEquipRelic"] = "af_first_artifact-mount",
        ["QuestDaily"] = "af_quest_daily",
        ["QuestWeekly"] = "af_quest_weekly",
        ["Attendance1"] = "af_attendance_1d",
        ["Attendance3"] = "af_attendance_3d",
        ["Attendance7"] = "af_attendance_7d",
        ["Attendance14"] = "af_attendance_14d",
        ["MarrowTower"] = "af_sub-tower_achived",
        ["RelicLevelup"] = "af_artifact_basecamp",
        ["BaseCampTraining"] = "af_training_basecamp",
    };

    /// <summary>The services' name for an event; null if they do not want it.</summary>
    public static string? FindName(string name) => names.GetValueOrDefault(name);

    /// <summary>The details that the services want with an event. Most events have none.</summary>
    public static (string Key, object? Value)[] GetDetails(in EventParam param) => param.Name switch
    {
        "MarrowTower" => [("towerlevel", param.Param1)],
        "RelicLevelup" => [("type", param.Param1), ("acting", "levelup"), ("levelup_triyng", param.Param2), ("using_count", param.Param3)],
        "BaseCampTraining" => [("type", param.Param1), ("levelup_triyng", param.Param2), ("using_goods", param.Param3), ("using_count", param.Param4)],
        _ => [],
    };

    /// <summary>The event for a cleared dungeon, such as "af_level_achieved_0012".</summary>
    public static string GetLevelName(int dungeon) => $"af_level_achieved_{dungeon:D4}";
}
