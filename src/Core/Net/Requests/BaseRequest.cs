using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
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

    /// <summary>
    /// Whom the answers are for. Once that one is gone, or goes with this frame, they are left out: all of the above, and the
    /// script functions of the call.
    /// </summary>
    public Component? Owner;

    /// <summary>Comes first on code 200, whether the owner is still there or not: what is to be kept or told all the same.</summary>
    public Action<RequestData>? Always;

    /// <summary>Whether a refusal shows the text of its code.</summary>
    public bool IsShowTip = true;

    private bool isDoneOnce;

    private bool IsHeard => Owner?.IsLeaving() != true;

    public static void SetPFN_ShowRpcCodeTip(PFN_ShowRpcCodeTip show) => s_pfnShowRpcCodeTip = show;

    public static JsonData ToJsonArray(IEnumerable<int> list) =>
        JsonData.NewArray(list.Select(each => (JsonData)each));

    /// <returns>The request's number; 0 when it couldn't be sent.</returns>
    public long Request(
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
    /// before: what he would pay meanwhile isn't sent, and fails. Payments of one frame belong together. Nor does he pay for a
    /// ship that he has just sold.
    /// </summary>
    protected void Pay(string route, JsonData msg) =>
        SendInTurn(nameof(Pay), route, msg, () => RequestUnless(IsForSoldShip(msg), route, msg));

    /// <summary>
    /// The same for what puts to use things that lie free, of which another order meanwhile could choose the same; for the rest
    /// as <see cref="DoOnce"/>.
    /// </summary>
    protected void UseOnce(string route, JsonData msg) =>
        SendInTurn(nameof(UseOnce), route, msg, () => DoOnce(route, msg));

    private void SendInTurn(string kind, string route, JsonData msg, Func<long> send)
    {
        var order = route + msg.ToJson();
        var turns = GameClient.Instance.session?.Turns;
        var last = turns?.GetValueOrDefault(kind);
        var isSameFrame = last?.Frame == Clock.Frame;
        if (last != null && !isSameFrame && IsAwaited(last.Request))
        {
            DebugHelp.LogApp("{0} isn't sent: the last order isn't answered yet.", route);
            // Who has only tapped twice needn't hear of it.
            if (!last.Orders.Contains(order))
                ShowTip(new RequestData(ErrorCode.AWAITS_PAYMENT, null, null));
            FailLater();
            return;
        }
        string[] orders = isSameFrame ? [.. last!.Orders, order] : [order];
        var number = send();
        // What was left out holds up nothing.
        if (number != 0)
            turns?[kind] = new(number, Clock.Frame, orders);
    }

    /// <summary>
    /// The same for what the player may take once, or for what opens a window. A second tap before the answer isn't sent, and
    /// fails: beside his goods he would read that there are none, or one window would lie over the other. So does an order for a
    /// ship that he has just sold.
    /// </summary>
    /// <returns>The request's number; 0 when it isn't sent.</returns>
    protected long Claim(string route, JsonData msg)
    {
        var claim = route + msg.ToJson();
        var number = RequestUnless(IsClaimed(claim) || IsForSoldShip(msg), route, msg);
        if (number != 0)
            GameClient.Instance.session?.Claims.Add((number, claim));
        return number;
    }

    /// <summary>
    /// The same for an order whose button stays, though it finds nothing more to do: a second tap right after the answer is left
    /// out, too.
    /// </summary>
    protected long DoOnce(string route, JsonData msg)
    {
        isDoneOnce = true;
        return Claim(route, msg);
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
            Refuse(data, () => fncError?.Call(this, data.ToString(), data));
            return;
        }
        if (isDoneOnce)
            World.Current.Pointers.NoteEffect();
        Succeed(route, data, () => fncOK?.Call(this, data.ToString(), data));
        if (IsHeard)
            Guard(() => OnSuccessEx?.Invoke(route, data), "ex request route=" + route);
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
            Refuse(data, () => fncError?.Call(this, data.ToString()));
        else
            Succeed(route, data, () => fncOK?.Call(this, data.ToString()));
    }

    private static bool IsForSoldShip(JsonData msg)
    {
        var ship = new JsonData { ["ship_id"] = JsonUtil.GetInt32(msg, "ship_id", 0) };
        return IsClaimed(ProtocolRoute.SHIP_SELL + ship.ToJson());
    }

    private static bool IsClaimed(string claim)
    {
        var claims = GameClient.Instance.session?.Claims;
        claims?.RemoveAll(each => !IsAwaited(each.Request));
        return claims?.Exists(each => each.Claim == claim) == true;
    }

    private static bool IsAwaited(long request) =>
        TesselClient.Instance.eventManager.IsAwaited(request);

    /// <returns>The request's number; 0 when it isn't sent, and fails.</returns>
    private long RequestUnless(bool isVain, string route, JsonData msg)
    {
        if (!isVain)
            return Request(route, msg);
        FailLater();
        return 0;
    }

    private static void Guard(Action answer, string name)
    {
        try
        {
            answer();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, name);
        }
    }

    private void Succeed(string route, RequestData data, Action tellScript)
    {
        Guard(() => Always?.Invoke(data), "request route=" + route);
        if (!IsHeard)
            return;
        tellScript();
        Guard(() => OnSuccess?.Invoke(data), "request route=" + route);
    }

    private void Refuse(RequestData data, Action tellScript)
    {
        if (IsHeard)
        {
            tellScript();
            OnError?.Invoke(data);
        }
        ShowTip(data);
    }

    private void ShowTip(RequestData data)
    {
        if (IsShowTip)
            s_pfnShowRpcCodeTip?.Invoke(data);
    }

    private void Fail(IScriptFunction? fncFail = null)
    {
        if (!IsHeard)
            return;
        fncFail?.Call(this);
        OnFail?.Invoke();
    }

    /// <summary>In the next frame, as a lost reply would: callers still set themselves up when they send.</summary>
    private void FailLater() => World.Current.PostLater(() => Fail());
}

/// <summary>Codes of replies, and of local steps that answer like one.</summary>
public static class ErrorCode
{
    public const int OK = 200;
    public const int FAIL = 500;

    /// <summary>Nothing was sent: another order of its kind isn't answered yet.</summary>
    public const int AWAITS_PAYMENT = 501;
}
