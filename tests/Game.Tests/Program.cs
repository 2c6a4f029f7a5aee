using System.Globalization;
using Game.Tests.Data;

namespace Game.Tests;

internal static class Program
{
    private static void Main(string[] arguments)
    {
        if (arguments is [KilledPlayer.Order, var folder, var seed])
            KilledPlayer.Play(folder, int.Parse(seed, CultureInfo.InvariantCulture));
        else
            TestShare.Run(arguments);
    }
}
