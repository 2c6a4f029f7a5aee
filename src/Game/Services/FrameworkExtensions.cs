using Game.Services.Ads;
using Game.Services.Device;
using Game.Services.Purchases;

namespace Game.Services;

public static class FrameworkExtensions
{
    public static ITracker? GetTracking(this IPoolable obj) => obj.GetService<ITracker>();

    public static AHaptic? GetHaptic(this IPoolable obj) => obj.GetService<AHaptic>();

    public static APush? GetPush(this IPoolable obj) => obj.GetService<APush>();

    public static AReview? GetReview(this IPoolable obj) => obj.GetService<AReview>();

    public static InApp? GetInApp(this IPoolable obj) => obj.GetService<InApp>();

    /// <summary>Whether products can be sold for real money. Where they cannot, no view shows a price.</summary>
    public static bool HasStore(this IPoolable obj) => obj.GetInApp()?.IsReady() == true;

    public static AdService? GetAdService(this IPoolable obj) => obj.GetService<AdService>();
}
