namespace Game.UI.Battle.Quests;

/// <summary>The notice that a timed quest was not finished in time.</summary>
public sealed class UIDynamicQuestFail : UIDynamicQuestNotice;
