namespace Zantor.UI;

/// <summary>Base of views that belong to the game's world rather than to its menus. The UI manager does not know them.</summary>
public class UIGame : UIObject;
