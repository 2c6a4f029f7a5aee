namespace Zantor.UI;

/// <summary>Base class of views that belong to the world and not to the menus. They are not registered with the UI manager.</summary>
public class UIGame : UIObject;
