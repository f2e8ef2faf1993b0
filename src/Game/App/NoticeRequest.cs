/*
 * Builds the notice request from the profile's address and the current notice id, and runs it as a
 * routine of the given component.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>Fetches the text of the service's latest notice; the component given runs the request.</summary>
public sealed class NoticeRequest(Component behaviour)
{
    private string? notice_http;

    public string GetNoticeHttp()
    {
        // The address is read and logged once per instance; a later change of the setting does not
        // reach it.
        if (notice_http == null)
        {
            notice_http = ProfileSetting.Instance.notice_url;
            DebugHelp.LogApp("notice_url:{0}", notice_http);
        }
        return notice_http;
    }

    public void NoticeHttp(WWWConnection.Callback onNotice, WWWConnection.Callback onNoticeError)
    {
        DebugHelp.LogApp("NoticeHttps:{0}", GetNoticeHttp());
        var id = DataPool.Instance.activityDataMgr.GetNoticeId();
        var connection = new WWWConnection(
            $"{GetNoticeHttp()}?language=cn&id={id}",
            new Dictionary<string, string>()
        );
        // Both handlers are attached before the routine starts, so they are in place whatever the
        // request reports.
        connection.ConnectionEvent += onNotice;
        connection.ConnectionEventTimeout += onNoticeError;
        behaviour.StartRoutine(connection.Get());
    }
}
