namespace Game.UI.Widgets;

/// <summary>The meadow around the camp, behind the pages that are opened there. It fills windows of any shape.</summary>
public sealed class UICampMeadow : UIObject;
