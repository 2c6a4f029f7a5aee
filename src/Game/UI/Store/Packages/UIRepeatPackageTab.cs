using Game.UI.Common;

namespace Game.UI.Store.Packages;

/// <summary>The tab for packages of one <see cref="RepeatPackageType"/>, whose number is the tab's id.</summary>
public sealed class UIRepeatPackageTab : UITab;
