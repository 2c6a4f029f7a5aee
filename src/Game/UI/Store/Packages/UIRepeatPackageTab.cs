using Game.UI.Common;

namespace Game.UI.Store.Packages;

/// <summary>Shows the packages of a <see cref="RepeatPackageType"/>, which is its id.</summary>
public sealed class UIRepeatPackageTab : UITab;
