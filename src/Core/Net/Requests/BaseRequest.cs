using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;
using TesselNet;

namespace Saltmere.Core.Net;

/// <summary>
/// Base of every feature's requests. Code 200 runs the success callbacks, another code the error callbacks and a
/// tip, no reply at all the failure callbacks; each exists as a field and as a script function of the call.
/// </summary>
public class BaseRequest
{
    public delegate void PFN_ShowRpcCodeTip(RequestData data);

    public static readonly JsonData empty_JO = new();
    private static PFN_ShowRpcCodeTip? s_pfnShowRpcCodeTip;

    public Action<RequestData>? OnSuccess;
    public Action<string, RequestData>? OnSuccessEx;
    public Action<RequestData>? OnError;
    public Action? OnFail;

    /// <summary>Whether a refusal shows the text of its code.</summary>
    public bool IsShowTip = true;

    private bool isDoneOnce;

    public static void SetPFN_ShowRpcCodeTip(PFN_ShowRpcCodeTip show) => s_pfnShowRpcCodeTip = show;

    public static JsonData ToJsonArray(IEnumerable<int> list) =>
        JsonData.NewArray(list.Select(each => (JsonData)each));

    public void Request(
        string route,
        JsonData? msg,
        IScriptFunction? fncOK = null,
        IScriptFunction? fncError = null,
        IScriptFunction? fncFail = null
    ) =>
        TesselClient.Instance.Request(
            route,
            msg,
            data => OnResponse(route, data, fncOK, fncError, fncFail),
            () => Fail(fncFail)
        );

    /// <summary>
    /// The same for what costs the player something. Until the server has answered, he sees prices and stores of
    /// before: what he would pay meanwhile isn't sent, and fails. Payments of one frame belong together.
    /// </summary>
    protected void Pay(string route, JsonData msg)
    {
        var (session, requests) = (GameClient.Instance.session, TesselClient.Instance.eventManager);
        if (
            session?.Payment is { } last
            && last.Frame != Clock.Frame
            && requests.IsAwaited(last.Request)
        )
        {
            DebugHelp.LogApp("{0} isn't sent: the last payment isn't answered yet.", route);
            World.Current.PostLater(() => OnFail?.Invoke());
            return;
        }
        Request(route, msg);
        session?.Payment = (EventManager.LastReqId, Clock.Frame);
    }

    /// <summary>
    /// The same for what the player may take once. A second tap before the answer isn't sent, and fails: beside his goods he
    /// would read that there are none.
    /// </summary>
    protected void Claim(string route, JsonData msg)
    {
        var claim = route + msg.ToJson();
        var claims = GameClient.Instance.session?.Claims;
        claims?.RemoveAll(each => !TesselClient.Instance.eventManager.IsAwaited(each.Request));
        if (claims?.Exists(each => each.Claim == claim) == true)
        {
            World.Current.PostLater(() => OnFail?.Invoke());
            return;
        }
        Request(route, msg);
        claims?.Add((EventManager.LastReqId, claim));
    }

    /// <summary>
    /// The same for an order whose button stays, though it finds nothing more to do: a second tap right after the answer is left
    /// out, too.
    /// </summary>
    protected void DoOnce(string route, JsonData msg)
    {
        isDoneOnce = true;
        Claim(route, msg);
    }

    public void RequestByTable(
        string route,
        LuaTable? tbl,
        IScriptFunction? fncOK = null,
        IScriptFunction? fncError = null,
        IScriptFunction? fncFail = null
    ) => Request(route, LuaTableJson.ToObject(tbl), fncOK, fncError, fncFail);

    public void RequestByJsonString(
        string route,
        string strJson,
        IScriptFunction? fncOK = null,
        IScriptFunction? fncError = null,
        IScriptFunction? fncFail = null
    ) =>
        TesselClient.Instance.RequestByJsonString(
            route,
            strJson,
            data => OnResponeseRequestByJsonString(route, data, strJson, fncOK, fncError, fncFail),
            () => Fail(fncFail)
        );

    public void OnResponse(
        string route,
        RequestData data,
        IScriptFunction? fncOK,
        IScriptFunction? fncError,
        IScriptFunction? fncFail
    )
    {
        if (data.Code != ErrorCode.OK)
        {
            fncError?.Call(this, data.ToString(), data);
            Refuse(data);
            return;
        }
        if (isDoneOnce)
            World.Current.Pointers.NoteEffect();
        fncOK?.Call(this, data.ToString(), data);
        Succeed(route, data);
        try
        {
            OnSuccessEx?.Invoke(route, data);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "ex request route=" + route);
        }
    }

    public void OnResponeseRequestByJsonString(
        string route,
        RequestData data,
        string strJson,
        IScriptFunction? fncOK,
        IScriptFunction? fncError,
        IScriptFunction? fncFail
    )
    {
        if (data.Code != ErrorCode.OK)
        {
            fncError?.Call(this, data.ToString());
            Refuse(data);
            return;
        }
        fncOK?.Call(this, data.ToString());
        Succeed(route, data);
    }

    private void Succeed(string route, RequestData data)
    {
        try
        {
            OnSuccess?.Invoke(data);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "request route=" + route);
        }
    }

    private void Refuse(RequestData data)
    {
        OnError?.Invoke(data);
        if (IsShowTip)
            s_pfnShowRpcCodeTip?.Invoke(data);
    }

    private void Fail(IScriptFunction? fncFail)
    {
        fncFail?.Call(this);
        OnFail?.Invoke();
    }
}

/// <summary>Codes of replies, and of local steps that answer like one.</summary>
public static class ErrorCode
{
    public const int OK = 200;
    public const int FAIL = 500;
}
