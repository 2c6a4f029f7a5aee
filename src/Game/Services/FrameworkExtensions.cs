using Game.Services.Ads;
using Game.Services.Device;
using Game.Services.Purchases;

namespace Game.Services;

public static class FrameworkExtensions
{
    public static ITracker? GetTracking(this IPoolable obj) => obj.GetFramework()?.GetService<ITracker>();

    public static AHaptic? GetHaptic(this IPoolable obj) => obj.GetFramework()?.GetService<AHaptic>();

    public static APush? GetPush(this IPoolable obj) => obj.GetFramework()?.GetService<APush>();

    public static AReview? GetReview(this IPoolable obj) => obj.GetFramework()?.GetService<AReview>();

    public static InApp? GetInApp(this IPoolable obj) => obj.GetFramework()?.GetService<InApp>();

    public static AdService? GetAdService(this IPoolable obj) => obj.GetFramework()?.GetService<AdService>();
}
