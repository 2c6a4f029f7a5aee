namespace Tests.Runner;

internal static class Program
{
    private static void Main(string[] arguments) => TestShare.Run(arguments);
}
