using System.Globalization;

namespace Game.Platform.Saves;

/// <summary>Moving an existing save into the document store was never answered.</summary>
public sealed class CloudSeedTimeoutException(long num, int attempts, float seconds)
    : Exception(string.Create(CultureInfo.InvariantCulture, $"seed 응답 없음 num({num}) {attempts}회 x {seconds}초"));
