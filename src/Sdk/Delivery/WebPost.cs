using System.Net;
using System.Text;
using Engine;

namespace Sdk.Delivery;

/// <summary>
/// Sends texts to servers, beside the game. It never fails: what went wrong is part of the reply. One of them serves the
/// whole process.
/// </summary>
/// <param name="network">Stands in for the network in tests.</param>
/// <param name="timeoutSec">After that a server counts as gone, also one that has begun to answer.</param>
public sealed class WebPost(HttpMessageHandler? network = null, double timeoutSec = 15)
{
    private const int LongestReply = 64 * 1024;

    // Made by the first text, on its thread: it takes longer than a frame may.
    private readonly Lazy<HttpClient> http = new(() => new HttpClient(network ?? new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
    {
        Timeout = TimeSpan.FromSeconds(timeoutSec),
        MaxResponseContentBufferSize = LongestReply,
    });

    public static WebPost Current { get; set; } = new();

    /// <param name="address">Where to.</param>
    /// <param name="contentType">Such as "application/json".</param>
    /// <param name="write">Makes the text. It runs on another thread, so that signing and writing cost the frame nothing.</param>
    public Task<WebReply> Send(string address, string contentType, Func<string> write) =>
        Runtime.Current.Background.Run(async () =>
        {
            try
            {
                using var content = new ByteArrayContent(Encoding.UTF8.GetBytes(write()));
                content.Headers.TryAddWithoutValidation("Content-Type", contentType);
                using var reply = await http.Value.PostAsync(address, content);
                var text = await reply.Content.ReadAsStringAsync();
                return new WebReply((int)reply.StatusCode, text, reply.IsSuccessStatusCode ? "" : reply.ReasonPhrase ?? "");
            }
            catch (Exception error)
            {
                return new WebReply(0, "", error is TaskCanceledException ? "no answer in time" : error.GetBaseException().Message);
            }
        });
}

/// <param name="Status">As HTTP numbers it; 0 when no whole reply came.</param>
/// <param name="Text">What the server wrote, also after an error.</param>
/// <param name="Error">Empty when all went well.</param>
public readonly record struct WebReply(int Status, string Text, string Error)
{
    public bool IsSuccess => Status is >= 200 and < 300;

    /// <summary>True when the same text may well be taken later: the fault lies with the server or the way to it.</summary>
    public bool IsWorthRetrying => !IsSuccess
        && (Status is < 400 or >= 500 or (int)HttpStatusCode.TooManyRequests or (int)HttpStatusCode.RequestTimeout);
}
