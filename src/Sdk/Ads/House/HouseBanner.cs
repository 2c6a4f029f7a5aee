using Engine;
using Engine.UI;

namespace Sdk.Ads.House;

/// <summary>The banner at the lower edge of the screen.</summary>
public sealed class HouseBanner : Component
{
    public required Button btnPicture;

    public event Action? Pressed;

    protected override void OnCreated() => btnPicture.Clicked += () => Pressed?.Invoke();
}
