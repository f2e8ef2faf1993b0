/*
 * Keeps a list of requests for the player's data, sends them and hands each reply to the data
 * manager that registered for it. The constructor fills the list, scripts may add to it, and
 * ProcessLoginRequest starts the work. One by one, each reply sends the next request; in batch
 * mode a coroutine sends them in groups and BatchRequestInfo matches replies by route. Both ways
 * meet in Take, which advances currentRequestIndex, and that count decides when the mandatory part
 * and the whole are done. Subscribers should be set before the start, since each request copies
 * onError as it is sent.
 */
using System.Collections;
using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.Tech;
using TesselNet;

namespace Saltmere.Game;

/// <summary>One part of the player's data: who asks for it, and who takes which member of the reply.</summary>
/// <param name="RequestClassType">The class of the request, whose <c>Info</c> is sent.</param>
/// <param name="JsonKeyName">Empty for the whole reply.</param>
/// <param name="ProtocolRoute">The route of that <c>Info</c>.</param>
public sealed record LoginRequestItem(
    Type RequestClassType,
    Action<JsonData?> DataFunc,
    string JsonKeyName,
    string ProtocolRoute
);

/// <summary>
/// Fetches all that belongs to the player, one part after another or, if the settings say so, all over a few frames.
/// </summary>
public sealed class LoginData
{
    /// <summary>
    /// Gets the number of replies taken and the mandatory number, 5, not the length of the whole
    /// list.
    /// </summary>
    public Action<int, float>? onCurrentLoadIndexChanged;
    /// <summary>
    /// Raised at one of two moments, chosen by bLoginDataProfile: after the mandatory count, or
    /// after everything.
    /// </summary>
    public Action? onSuccess;
    public Action<string>? OnLoginDesEvent;
    public Action<string>? OnLoginDataSuccessDes;
    public Action<RequestData>? onError;

    private readonly List<LoginRequestItem> loginRequestList = [];
    /// <summary>
    /// Keyed by route, because a batch reply brings only its route to tell whose it is. The
    /// one-by-one way doesn't use it.
    /// </summary>
    private readonly Dictionary<string, LoginRequestItem> batchloginRequestList = [];

    /// <summary>With the setting, the game may begin after this many.</summary>
    private readonly int idxMandatoryLoginRequest;

    /// <summary>
    /// Replies taken so far. One by one it is also the position of the next item to send; in batch
    /// mode replies may come in another order, so there it is only a count.
    /// </summary>
    private int currentRequestIndex;

    public LoginData()
    {
        DebugHelp.WriteLogLoginStep("LoginData().");
        var pool = DataPool.Instance;
        Add<UserRoleRequest>(ProtocolRoute.USER_ROLE_INFO, "role", pool.roleDataMgr.Init);
        Add<CarbonRequest>(ProtocolRoute.USER_CARBON_INFO, "carbon", pool.carbonDataMgr.Init);
        Add<UserBuildRequest>(ProtocolRoute.USER_BUILD_INFO, "building", pool.buildDataMgr.Init);
        Add<MailRequest>(ProtocolRoute.MAIL_GETINFO, "mail", pool.mailDataMgr.Init);
        Add<RoleShopRequest>(ProtocolRoute.SHOP_GET_INFO, "role_shop", pool.roleShopDataMgr.Init);
        // Five items are in the list here, so the value is 5. It must be read before
        // InitRequestMore adds twelve more, and an item added above this line becomes mandatory.
        idxMandatoryLoginRequest = loginRequestList.Count;
        InitRequestMore();
    }

    private static bool IsBatch => ProfileSettingEx.Instance.bOnceSendAllRequest;

    /// <summary>Adds what the game can begin without.</summary>
    public void InitRequestMore()
    {
        var pool = DataPool.Instance;
        Add<UserShipRequest>(ProtocolRoute.USER_SHIP_INFO, "ship", pool.shipDataMgr.Init);
        Add<UserFleetRequest>(ProtocolRoute.USER_FLEET_INFO, "fleet", pool.fleetDataMgr.Init);
        Add<UserBagRequest>(ProtocolRoute.USER_BAG_INFO, "bag", pool.bagDataMgr.Init);
        Add<UserCaptainRequest>(
            ProtocolRoute.USER_CAPTAIN_INFO,
            "captain",
            pool.captainDataMgr.Init
        );
        Add<UserSailorRequest>(ProtocolRoute.USER_SAILOR_INFO, "sailor", pool.sailorDataMgr.Init);
        Add<SkillRequest>(ProtocolRoute.SKILL_GET_INFO, "skill_list", pool.skillDataMgr.Init);
        Add<UserDailyTaskRequest>(
            ProtocolRoute.USER_DAILY_TASK,
            "daily_task",
            pool.dailyTaskDataMgr.Init
        );
        Add<TechnologyRequest>(
            ProtocolRoute.TECHNOLOGY_GET_INFO,
            "technology_info",
            pool.technologyDataMgr.Init
        );
        // The battle pass has its own request and member, but its data goes to the role's manager.
        Add<BattlePassRequest>(
            ProtocolRoute.BATTLE_PASS_GETINFO,
            "battle_pass_info",
            pool.roleDataMgr.InitBattlePassInfo
        );
        Add<ResIslandRequest>(
            ProtocolRoute.RES_ISLAND_GET_INFO,
            "res_island",
            pool.resIslandDataMgr.Init
        );
        Add<PvpIslandRequest>(ProtocolRoute.PVP_ISLAND, "pvp_island", pool.pvpIslandDataMgr.Init);
        Add<ExpeditionRequest>(
            ProtocolRoute.USER_EXPEDITION_GETINFO,
            "expedition_base_list",
            pool.expeditionDataMgr.Init
        );
    }

    /// <summary>For scripts that fetch more at the login.</summary>
    /// <inheritdoc cref="LoginRequestItem"/>
    public void AddRequestItem(
        Type kind,
        Action<JsonData?> dataFunc,
        string jsonKeyName,
        string protocolRoute
    )
    {
        // A repeated route still makes a second list entry, so it is sent and counted as well.
        var item = new LoginRequestItem(kind, dataFunc, jsonKeyName, protocolRoute);
        loginRequestList.Add(item);
        // A script may ask for something a second time; the game's own part needs its reply in any case.
        batchloginRequestList.TryAdd(protocolRoute, item);
    }

    public void AddRequestItemEx(
        Type kind,
        Action<JsonData?> dataFunc,
        string jsonKeyName,
        string protocolRoute
    ) => AddRequestItem(kind, dataFunc, jsonKeyName, protocolRoute);

    /// <summary>Begins, and after each reply goes on; false when a request was sent and its reply is awaited.</summary>
    public bool ProcessLoginRequest()
    {
        Mark();
        if (currentRequestIndex < loginRequestList.Count)
        {
            // Called before each send: after the fifth reply the index is 5, so the game can begin
            // here while the sixth request goes out.
            Deal_EntryLoginInfoSuccessAction();
            if (IsBatch)
            {
                // From here BatchRequestInfo takes the replies and finds the end; they don't come
                // back to this method.
                Deal_BatchRequest();
                return true;
            }
            Send(loginRequestList[currentRequestIndex]).OnSuccess = data =>
            {
                // The index is read when the reply comes, but only Take moves it, so this is still
                // the item that was sent. Take must run before the call below, or the same request
                // would go out again.
                Take(loginRequestList[currentRequestIndex], data);
                DebugHelp.WriteLogLoginStep("ProcessLoginRequest");
                ProcessLoginRequest();
            };
            return false;
        }
        // Reached when the index equals the list's length, after the last reply, or at once if
        // everything was taken before.
        ProcessAfterAllLoginDataReady();
        return true;
    }

    /// <summary>
    /// The type parameter makes sure that the game's own items are BaseRequest classes;
    /// AddRequestItem takes any Type, and a wrong one fails only at the cast in Send.
    /// </summary>
    private void Add<T>(string route, string member, Action<JsonData?> take)
        where T : BaseRequest => AddRequestItem(typeof(T), take, member, route);

    private void Mark() =>
        PerfGuard.Instance.GuardChainAdd(
            "LoginData Receive currentRequestIndex:{0} ",
            currentRequestIndex
        );

    /// <summary>Sends a request; the caller says what a good reply does, which can't come before the next frame.</summary>
    private BaseRequest Send(LoginRequestItem item)
    {
        DebugHelp.LogDebug(
            " loginData request sending:{0} currentRequestIndex:{1}",
            item.JsonKeyName,
            currentRequestIndex
        );
        OnLoginDesEvent?.Invoke($"request [{item.JsonKeyName}]");
        var request = (BaseRequest)Activator.CreateInstance(item.RequestClassType)!;
        request.OnError = onError;
        // Info is found by name and must be public and without parameters; if there is none,
        // nothing is sent here and no reply moves the login on. DoNotWrapExceptions lets an
        // exception from Info through as it is, not inside a TargetInvocationException.
        item.RequestClassType.GetMethod("Info", Type.EmptyTypes)
            ?.Invoke(request, BindingFlags.DoNotWrapExceptions, null, null, null);
        return request;
    }

    private void Take(LoginRequestItem item, RequestData data)
    {
        PerfGuard.Instance.GuardChainAdd("LoginData OnInfo");
        DebugHelp.LogDebug(
            " loginData return:{0} currentRequestIndex:{1}",
            item.JsonKeyName,
            currentRequestIndex
        );
        OnLoginDataSuccessDes?.Invoke($"{item.JsonKeyName}\n    {data.JsonObject}");
        // The index moves only after this returns, so listeners hear of progress when the data is
        // already in place. If it throws, the reply isn't counted.
        item.DataFunc(
            item.JsonKeyName == ""
                ? data.JsonObject
                : JsonUtil.GetJsonObject(data.JsonObject, item.JsonKeyName)
        );
        currentRequestIndex++;
        onCurrentLoadIndexChanged?.Invoke(currentRequestIndex, idxMandatoryLoginRequest);
    }

    private void Deal_BatchRequest()
    {
        Mark();
        // Measures only the call that starts the routine, not the wait for replies.
        var begin = Clock.RealNow;
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(SendRequestEnumerator());
        DebugHelp.LogApp(
            " Deal_BatchRequest SendAllRequest Cost Time :{0}",
            (Clock.RealNow - begin) * 1000
        );
    }

    /// <summary>Sends all, as many a frame as the settings allow; 0 is no limit.</summary>
    private IEnumerator SendRequestEnumerator()
    {
        var limit = ProfileSettingEx.Instance.iLimitSendRequestNumber;
        // With 17 items and a limit of 5 the groups are 5, 5, 5 and 2, one a frame. Chunk refuses
        // a size of 0, but the routine starts only while an item is left, so the list's length is
        // at least 1.
        foreach (var group in loginRequestList.Chunk(limit > 0 ? limit : loginRequestList.Count))
        {
            foreach (var item in group)
                Send(item).OnSuccessEx = BatchRequestInfo;
            yield return null;
        }
    }

    private void BatchRequestInfo(string route, RequestData data)
    {
        // A reply with an unregistered route is logged and dropped without being counted.
        if (!batchloginRequestList.TryGetValue(route, out var item))
        {
            DebugHelp.LogError(
                "BatchRequestInfo batchloginRequestList not cantains  jsonKeyName:{0} ",
                route
            );
            return;
        }
        Take(item, data);
        // Holds once, at the last reply, because each known reply adds exactly one.
        if (currentRequestIndex == loginRequestList.Count)
            ProcessAfterAllLoginDataReady();
        Deal_EntryLoginInfoSuccessAction();
    }

    /// <summary>The game may begin already, if the settings say so.</summary>
    private void Deal_EntryLoginInfoSuccessAction()
    {
        // Equality, not "at least", so that later replies don't begin the game a second time.
        if (currentRequestIndex != idxMandatoryLoginRequest)
            return;
        DebugHelp.WriteLogLoginStep("LoginRequest Mandatory reuestes finish.");
        if (ProfileSettingEx.Instance.bLoginDataProfile)
            onSuccess?.Invoke();
    }

    private void ProcessAfterAllLoginDataReady()
    {
        // Each step runs in its own Try, so a failure in one is logged and neither stops the next
        // nor keeps onSuccess from being raised.
        Try(RequestAchievement, "RequestAchievement");
        DebugHelp.WriteLogLoginStep("InitBlockWordMgr begin.");
        Try(BlockWordManager.Instance.InitBlockWordMgr, "InitBlockWordMgr");
        Try(BuffDataManager.Instance.InitBuffData, "InitBuffData");
        DebugHelp.WriteLogLoginStep("InitBlockWordMgr end.");
        DebugHelp.WriteLogLoginStep("LoginRequest all finish.");
        // The opposite condition to the one in Deal_EntryLoginInfoSuccessAction: with the setting
        // on, onSuccess was raised at the mandatory count already.
        if (!ProfileSettingEx.Instance.bLoginDataProfile)
            onSuccess?.Invoke();
    }

    private static void RequestAchievement()
    {
        // These queries stand outside the list: no handler is set here, and the login doesn't
        // count their replies.
        var achievements = new AchievementRequest();
        achievements.QueryNotFinishList();
        achievements.QueryFinishedList();
        var activities = new ActivityRequest();
        activities.GetInfo();
        activities.QueryNotFinishList();
        activities.QueryFinishedList();
    }

    private static void Try(Action step, string name)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, name);
        }
    }
}
