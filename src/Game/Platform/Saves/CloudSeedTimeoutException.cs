using System.Globalization;

namespace Game.Platform.Saves;

/// <summary>Thrown when moving an existing save into the account's documents gets no answer.</summary>
public sealed class CloudSeedTimeoutException(long num, int attempts, float seconds)
    : Exception(string.Create(CultureInfo.InvariantCulture, $"seed 응답 없음 num({num}) {attempts}회 x {seconds}초"));
