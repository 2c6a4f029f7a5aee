namespace Game.UI.Quest;

/// <summary>Too late.</summary>
public sealed class UIDynamicQuestFail : UIDynamicQuestNotice;
