using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Engine;
using Sdk.Delivery;

namespace Sdk.Logs;

/// <summary>Sends signed logs to the collector, a server of the game's maker, and reads its answer.</summary>
internal static class CommonLogTransport
{
    private const string Header = """{"typ":"JWT","alg":"HS256"}""";

    public static Task<QelCommonLogSendResult> SendSingle(string url, int gameCode, CommonLogEntry entry, bool isVerbose)
    {
        string Write() => JsonText.Write(entry.ToPayload(gameCode));
        if (isVerbose)
            Log.Info($"{QelCommonLog.Tag} POST {url} (단건 {entry.Code}) payload: {Write()}");
        return Post(url, Write, 1, (status, reply) => HandleSingleReply(status, reply, entry, isVerbose));
    }

    public static Task<QelCommonLogSendResult> SendBulk(string url, int gameCode, List<CommonLogEntry> batch, bool isVerbose)
    {
        string Write() => JsonText.Write(new Dictionary<string, object> { ["list"] = batch.Select(entry => entry.ToPayload(gameCode)) });
        if (isVerbose)
            Log.Info($"{QelCommonLog.Tag} POST {url} ({batch.Count}건) payload: {Write()}");
        return Post(url, Write, batch.Count, (status, reply) => HandleBulkReply(status, reply, batch, isVerbose));
    }

    /// <summary>Makes a JSON Web Token, by which the collector can check that the text comes from the game.</summary>
    public static string MakeToken(string payload, string key)
    {
        var signed = $"{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(Header))}.{Base64Url.EncodeToString(Encoding.UTF8.GetBytes(payload))}";
        return $"{signed}.{Base64Url.EncodeToString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(signed)))}";
    }

    /// <summary>Signs a text and sends it. The text is built on another thread. Without an address nothing is sent.</summary>
    public static async Task<WebReply> PostToken(string url, Func<string> writePayload)
    {
        if (url.Length == 0)
            return new WebReply(0, "", "no host is known");
        var token = "";
        var reply = await WebPost.Current.Send(url, "text/plain", () => token = MakeToken(writePayload(), LogSettings.Instance.signingKey));
        // Removes the token from the answer, because some servers quote it and it must not appear in a log.
        return token.Length == 0 ? reply : reply with { Text = reply.Text.Replace(token, "(token)", StringComparison.Ordinal) };
    }

    private static async Task<QelCommonLogSendResult> Post(string url, Func<string> writePayload, int count, Func<int, string, QelCommonLogSendResult> onHttpSuccess)
    {
        var reply = await PostToken(url, writePayload);
        if (reply.IsSuccess)
            return onHttpSuccess(reply.Status, reply.Text);
        if (reply.IsWorthRetrying)
        {
            Log.Warning($"{QelCommonLog.Tag} 전송 실패, 재시도 예정 (HTTP {reply.Status}, {reply.Error}): {reply.Text}");
            QelCommonLogStats.RecordFailure(reply.Status, reply.Error);
            return QelCommonLogSendResult.Retry;
        }
        Log.Error($"{QelCommonLog.Tag} 전송 거부, {count}건 폐기 (HTTP {reply.Status}, {reply.Error}): {reply.Text}");
        QelCommonLogStats.RecordRefused(reply.Status, count, reply.Text);
        return QelCommonLogSendResult.Drop;
    }

    private static QelCommonLogSendResult HandleSingleReply(int status, string reply, CommonLogEntry entry, bool isVerbose)
    {
        var isAccepted = Read(reply, "result") is { ValueKind: JsonValueKind.String } result && result.GetString() == "OK";
        QelCommonLogStats.RecordReply(status, isAccepted ? 1 : 0, isAccepted ? 0 : 1, reply);
        if (!isAccepted)
            Log.Error($"{QelCommonLog.Tag} 서버가 단건 거부 {entry.Code}/{entry.Message} (HTTP {status}): {reply}");
        else if (isVerbose)
            Log.Info($"{QelCommonLog.Tag} 단건 전송 성공 {entry.Code}/{entry.Message}: {reply}");
        return isAccepted ? QelCommonLogSendResult.Success : QelCommonLogSendResult.Drop;
    }

    // Logs that the collector has answered are finished, even refused ones: the answer would be the same the next time.
    private static QelCommonLogSendResult HandleBulkReply(int status, string reply, List<CommonLogEntry> batch, bool isVerbose)
    {
        var (accepted, refused) = (ReadCount("success"), ReadCount("error"));
        QelCommonLogStats.RecordReply(status, accepted, refused, reply);
        if (refused >= 1)
        {
            var kinds = string.Join(", ", batch.Select(entry => $"{entry.Code}/{entry.Message}").Distinct());
            Log.Error($"{QelCommonLog.Tag} 서버가 {batch.Count}건 중 {refused}건 거부 (수락 {accepted}건). 묶음 구성: {kinds} / 응답: {reply}");
        }
        else if (accepted < 0)
        {
            Log.Warning($"{QelCommonLog.Tag} 응답 형식을 해석하지 못함 (수락 여부 미확인): {reply}");
        }
        else if (isVerbose)
        {
            Log.Info($"{QelCommonLog.Tag} 전송 성공 {accepted}/{batch.Count}건: {reply}");
        }
        return QelCommonLogSendResult.Success;

        int ReadCount(string name) => Read(reply, name) is { ValueKind: JsonValueKind.Number } number && number.TryGetInt32(out var count) ? count : -1;
    }

    private static JsonElement? Read(string reply, string name) =>
        JsonText.ReadObject(reply) is { } map && map.TryGetProperty(name, out var value) ? value : null;
}

internal enum QelCommonLogSendResult
{
    /// <summary>The collector has answered, and the logs are removed from the queue.</summary>
    Success,

    /// <summary>The logs stay in the queue for another attempt.</summary>
    Retry,

    /// <summary>The whole request was refused for good, and the logs are removed from the queue.</summary>
    Drop,
}
