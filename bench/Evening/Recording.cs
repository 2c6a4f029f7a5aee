using System.Diagnostics.Tracing;
using System.Reflection;

namespace Evening;

/// <summary>Notes all generic code that has to be compiled from now on, and writes it into a profile for the compiler that works ahead.</summary>
internal sealed class Recording : EventListener
{
    private const EventKeywords Compiling = (EventKeywords)0x10;
    private const uint Dynamic = 1;       // the flag of methods that the program makes while it runs, so they cannot be compiled ahead
    private const uint QuickTier = 3;     // methods of a higher tier were compiled before, and are compiled again because they are used a lot

    private readonly HashSet<nint> handles = [];

    /// <summary>Writes the profile of all that was compiled until now, for the one of our libraries that knows all others.</summary>
    public void Save(string library)
    {
        nint[] compiled;
        lock (handles)
            compiled = [.. handles];
        var profile = new Profile(library);
        foreach (var method in compiled.Select(Find).Where(method => method.IsGenericMethod || method.DeclaringType is { IsGenericType: true }))
            profile.Add(method);
        profile.Save(library + ".mibc");
        Console.WriteLine($"{profile.Count} methods written to {library}.mibc");
    }

    protected override void OnEventSourceCreated(EventSource eventSource)
    {
        if (eventSource.Name == "Microsoft-Windows-DotNETRuntime")
            EnableEvents(eventSource, EventLevel.Verbose, Compiling);
    }

    protected override void OnEventWritten(EventWrittenEventArgs eventData)
    {
        if (eventData.EventName?.StartsWith("MethodLoadVerbose", StringComparison.Ordinal) != true || eventData.Payload is not { } details)
            return;
        var flags = (uint)details[eventData.PayloadNames!.IndexOf("MethodFlags")]!;
        if ((flags & Dynamic) != 0 || (flags >> 7 & 7) > QuickTier)
            return;
        lock (handles)
            handles.Add((nint)(ulong)details[eventData.PayloadNames.IndexOf("MethodID")]!);
    }

    // Finds a method by its handle. The public way needs the type as well, which is not known here.
    private static MethodBase Find(nint handle)
    {
        const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic;
        var info = typeof(RuntimeMethodHandle).GetMethod("GetMethodInfo", Hidden)!.Invoke(RuntimeMethodHandle.FromIntPtr(handle), null)!;
        var find = typeof(object).Assembly.GetType("System.RuntimeType")!.GetMethods(Hidden)
            .Single(method => method.Name == "GetMethodBase" && method.GetParameters() is [var only] && only.ParameterType.IsInstanceOfType(info));
        return (MethodBase)find.Invoke(null, [info])!;
    }
}
