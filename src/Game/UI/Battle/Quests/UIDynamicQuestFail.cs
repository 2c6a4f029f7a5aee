namespace Game.UI.Battle.Quests;

/// <summary>Too late.</summary>
public sealed class UIDynamicQuestFail : UIDynamicQuestNotice;
