namespace Game.UI.Battle.Quests;

public sealed class UIDynamicQuestFail : UIDynamicQuestNotice;
