/*
 * Fetches the server's news and runs it as a line of text over the home screen. OnRunLight starts
 * the request, whose reply comes back through OnNoticeHttp to ShowNotice, or through
 * OnErrorNoticeHttp to the log.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.UI;

/// <summary>The line of news on the home screen.</summary>
public sealed partial class UIManager
{
    /// <summary>Missing while the game updates itself.</summary>
    public SceneObject? RunLight;

    /// <summary>The server has news: fetches them.</summary>
    public void OnRunLight(object? data) =>
        new NoticeRequest(this).NoticeHttp(OnNoticeHttp, OnErrorNoticeHttp);

    public void OnNoticeHttp(WWWConnection conn) => ShowNotice(conn.Content);

    public void OnErrorNoticeHttp(WWWConnection conn) => DebugHelp.LogError(conn.GetWWW().Error);

    internal void ShowNotice(string reply)
    {
        DebugHelp.LogApp("[NoticeStep] OnNoticeHttp conn Content:{0}", reply);
        PerfGuard.Instance.GuardChainAdd("OnLoginHttp");
        // The line stays as it is unless the reply parses, its code is 0 (a missing one counts as
        // 0), it has a data object and the line exists.
        if (
            !JsonData.TryParse(reply, out var answer)
            || JsonUtil.GetInt32(answer, "code", 0) != 0
            || JsonUtil.GetJsonObject(answer, "data") is not { } notice
            || RunLight?.Get<UIMainRunLightControl>() is not { } line
        )
            return;
        var text =
            $"{JsonUtil.GetString(notice, "title", "")}:{JsonUtil.GetString(notice, "content", "")}";
        // News that comes while the line is showing goes behind the present text: "A:b" and then
        // "C:d" give "A:b  C:d".
        if (RunLight.IsActive)
            text = $"{line.NoticeText?.Text}  {text}";
        line.RegisterBroadcast(text);
        RunLight.SetActive(true);
    }
}
