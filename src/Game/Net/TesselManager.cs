using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using TesselNet;

namespace Saltmere.Game.Net;

/// <summary>Owns the game connection of one login: each entry to the game server makes a new owner.</summary>
[KeptAtLogout]
public sealed class TesselManager : Singleton<TesselManager>
{
    private TesselManager() => LoginRefusal.Refused += cbGameClientSocket.OnLoginRefused;

    public CallBackGameClientSocket cbGameClientSocket { get; } = new();

    public TesselClient Pclient => TesselClient.Instance;

    /// <summary>Begins to connect; the callback runs with 500 when that fails, now or later.</summary>
    public void Connect(Action<int, JsonData?> callback)
    {
        cbGameClientSocket.OnConnectFailed = () => callback(ErrorCode.FAIL, null);
        if (!GameClient.Instance.InitGameClient(cbGameClientSocket))
            cbGameClientSocket.ReportConnectFailed();
    }

    public void Request(
        string route,
        JsonData? msg,
        Action<RequestData> onSuccess,
        Action onError
    ) => Pclient.Request(route, msg, onSuccess, onError);

    public void RequestByJsonString(
        string route,
        string json,
        Action<RequestData> onSuccess,
        Action onError
    ) => Pclient.RequestByJsonString(route, json, onSuccess, onError);

    /// <summary>Drops the requests that still wait.</summary>
    public void OnDestroy()
    {
        DebugHelp.LogApp("TesselManager OnDestroy.");
        LoginRefusal.Refused -= cbGameClientSocket.OnLoginRefused;
        Pclient.OnAppExit();
    }
}
