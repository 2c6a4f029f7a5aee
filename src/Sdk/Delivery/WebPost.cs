using System.Net;
using System.Text;
using Engine;

namespace Sdk.Delivery;

/// <summary>Exchanges texts with servers in the background. It never throws: errors are part of the reply. One instance serves the whole process.</summary>
/// <param name="network">replaces the real network in tests</param>
/// <param name="timeoutSec">the time for a complete reply</param>
public sealed class WebPost(HttpMessageHandler? network = null, double timeoutSec = 15)
{
    private const int LongestReply = 16 * 1024 * 1024;   // more than the makers ever write, so that only a faulty server is cut off

    // Created by the first request on its own thread, because that takes longer than a frame.
    private readonly Lazy<HttpClient> http = new(() => new HttpClient(network ?? new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
    {
        Timeout = TimeSpan.FromSeconds(timeoutSec),
        MaxResponseContentBufferSize = LongestReply,
    });

    public static WebPost Current { get; set; } = new();

    /// <param name="address">the address of the server</param>
    /// <param name="contentType">such as "application/json"</param>
    /// <param name="write">builds the text on another thread, so that the frame does not wait for it</param>
    public Task<WebReply> Send(string address, string contentType, Func<string> write) => Ask(async () =>
    {
        using var content = new ByteArrayContent(Encoding.UTF8.GetBytes(write()));
        content.Headers.TryAddWithoutValidation("Content-Type", contentType);
        return await http.Value.PostAsync(address, content);
    });

    public Task<WebReply> Get(string address) => Ask(() => http.Value.GetAsync(address));

    private static Task<WebReply> Ask(Func<Task<HttpResponseMessage>> ask) =>
        Runtime.Current.Background.Run(async () =>
        {
            try
            {
                using var reply = await ask();
                reply.Content.Headers.ContentType = null;   // all answer in UTF-8, but some call it "utf8", which would count as an error
                var text = await reply.Content.ReadAsStringAsync();
                return new WebReply((int)reply.StatusCode, text, reply.IsSuccessStatusCode ? "" : reply.ReasonPhrase ?? "");
            }
            catch (Exception error)
            {
                return new WebReply(0, "", error is TaskCanceledException ? "no answer in time" : error.GetBaseException().Message);
            }
        });
}

/// <param name="Status">the HTTP status; 0 without a complete reply</param>
/// <param name="Text">the server's answer, also after an error</param>
/// <param name="Error">empty after success</param>
public readonly record struct WebReply(int Status, string Text, string Error)
{
    public bool IsSuccess => Status is >= 200 and < 300;

    /// <summary>Whether the same text may be accepted later, because the server or the connection has failed.</summary>
    public bool IsWorthRetrying => !IsSuccess
        && (Status is < 400 or >= 500 or (int)HttpStatusCode.TooManyRequests or (int)HttpStatusCode.RequestTimeout);
}
