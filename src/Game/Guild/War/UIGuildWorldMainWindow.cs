/*
 * Shows the guild war over the map and sends the player's orders. Replies and pushes update the
 * strongholds, the war's state, the shared fleet and corps managers or the list of news, and then
 * Refresh redraws all four areas from these. A tap on the map reaches Choose, and OrdersFor turns
 * the chosen stronghold and fleet into the orders that Offer puts on buttons. Orders go out
 * through Send for a fleet and Lead for the corps, and both ask for the map again on success.
 * Nothing is changed here ahead of the server's answer.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// Over the war's map: how it stands, what goes on, and for the tapped stronghold who lies there and what the player's fleets and corps
/// can do about it.
/// </summary>
public sealed class UIGuildWorldMainWindow : UIWindow
{
    public Button? BtnBack;
    public Button? BtnFleets;
    public Label? Title;
    public Label? Score;
    public Label? Time;

    /// <summary>What goes on.</summary>
    public UICSList? News;
    public SceneObject? NewsPanel;

    /// <summary>The chosen stronghold.</summary>
    public SceneObject? Place;
    public Engine.Rect? PlaceInfo;
    public Label? PlaceName;
    public Label? PlaceOwner;
    public Label? PlacePower;
    public Label? PlaceGuards;

    /// <summary>Tells what comes first where there is nothing to order.</summary>
    public Label? PlaceHint;

    /// <summary>The player's fleets, of which one gets the orders.</summary>
    public List<UIGuildWarFleetButton> FleetButtons = [];
    /// <summary>
    /// Offer fills these from the first on and hides the rest. Each needs a child named "Text" with
    /// a Label, and there must be as many as the longest list of orders, which is three while a
    /// call's length is asked.
    /// </summary>
    public List<Button> Orders = [];

    /// <summary>The corps that the player leads or has joined.</summary>
    public SceneObject? Corps;
    public Label? CorpsText;
    public Label? CorpsTime;
    public List<Button> CorpsOrders = [];

    /// <summary>Ends the corps' way or wait, for diamonds.</summary>
    public Button? BtnHasten;
    public Label? HastenPrice;

    /// <summary>What tells of a stronghold, each order below that, or a hint in their place.</summary>
    private const float InfoHeight = 112;
    private const float OrderHeight = 50;
    private const float HintHeight = 90;

    /// <summary>Lines of the log among which a fight is that has just ended.</summary>
    private const int RecentLines = 5;

    /// <summary>
    /// By stronghold id. Read replaces the entries that a reply holds and leaves the others as they
    /// are.
    /// </summary>
    private readonly Dictionary<int, GuildStrongholdData> strongholds = [];
    private GuildWarState state = new(null);
    /// <summary>
    /// False until the first reply to Ask, so that the time label stays blank instead of announcing
    /// the next war while nothing is known.
    /// </summary>
    private bool isKnown;
    private GuildWarMap? map;
    /// <summary>
    /// Id of the stronghold that was tapped; 0 for none, which hides its panel.
    /// </summary>
    private int chosen;
    /// <summary>
    /// Counts from 1, as the fleet manager and the requests do, while FleetButtons counts from 0.
    /// </summary>
    private int fleet = 1;

    /// <summary>The player is about to say how long his call lasts.</summary>
    private bool isCalling;

    /// <summary>The stronghold at which the own corps is about to fight; 0 for none.</summary>
    private int attacked;

    private static GuildFleetDataManager Fleets => DataPool.Instance.guildFleetDataMgr;
    private static GuildCorpsDataManager OwnCorps => DataPool.Instance.guildCorpsDataMgr;
    private static int GuildId => DataPool.Instance.roleDataMgr.GuildID;
    private static UIUnionWarInfoManger WarInfo => UIUnionWarInfoManger.Instance;

    /// <summary>
    /// Looked up anew on each use, so that it follows both the chosen number and the manager's
    /// latest data. Null if there is no such fleet.
    /// </summary>
    private GuildFleetItemData? Fleet => Fleets.GettUnionFleetByIndex(fleet);

    /// <summary>
    /// Free means in no corps, not under way and with at least one ship. A missing fleet fails the
    /// pattern too, so code behind this check may use Fleet without a null test.
    /// </summary>
    private bool IsFleetFree => Fleet is { CorpsId: 0, MoveEndTime: 0, ListFleetShip.Count: > 0 };

    private bool IsLeader =>
        OwnCorps.HasCorps && OwnCorps.UId == (int)DataPool.Instance.roleDataMgr.Cid;

    public override bool IsCollide() => false;

    /// <summary>Something has begun or ended.</summary>
    public void OnAttackInfo()
    {
        // The news and the strongholds come from separate requests, so both have to be asked for.
        WarInfo.InitWarInfo();
        Ask();
    }

    public void OnCorps() => RefreshSoon(Refresh);

    public void OnCorpsOwnFleet() => RefreshSoon(Refresh);

    public void OnGuildFleet() => RefreshSoon(Refresh);

    /// <summary>Sent by the list of all that goes on.</summary>
    public void OnWarInfoChange() => RefreshSoon(Refresh);

    public override void OnResume()
    {
        base.OnResume();
        Refresh();
    }

    /// <summary>Takes over what the server says of the map.</summary>
    public void Read(JsonData? reply)
    {
        foreach (var entry in JsonUtil.GetValues(reply, "stronghold_list"))
        {
            var hold = new GuildStrongholdData();
            hold.Init(entry);
            strongholds[hold.Id] = hold;
        }
        (state, isKnown) = (new GuildWarState(JsonUtil.GetJsonObject(reply, "war")), true);
        // The map is handed all known strongholds, not just those in this reply.
        map?.Show(strongholds.Values);
        Refresh();
    }

    public void Choose(int stronghold)
    {
        (chosen, isCalling) = (stronghold, false);
        // A new choice also drops an open question about a call's length, since that belonged to
        // the stronghold chosen before.
        map?.Choose(stronghold);
        Refresh();
    }

    /// <summary>Takes back a question, lets go of the chosen stronghold, or leads back.</summary>
    public override bool StepBack()
    {
        // Choosing the same stronghold again clears isCalling but keeps the panel open. From an
        // open question it thus takes three steps back to leave: question, stronghold, window.
        if (isCalling)
            Choose(chosen);
        else if (chosen != 0)
            Choose(0);
        else
            WayBack.Back();
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnBack.onClickAddListener(() => WayBack.Back(), Effects.AudioType.UI_back);
        BtnFleets.onClickAddListener(UIGuildMyFleetWindow.Open);
        HastenPrice!.Text = Const.UNION_SPEEDUP_END_NOW.ToCurrencyFormat();
        BtnHasten.onClickAddListener(() => Lead().SpeedUpAattack(1));
        // The closure keeps the button's own position: the third button has at = 2 and picks fleet
        // 3. An open question is dropped, since it was put for the fleet chosen before.
        foreach (var (at, button) in FleetButtons.Index())
            button.Button.onClickAddListener(() =>
            {
                (fleet, isCalling) = (at + 1, false);
                Refresh();
            });
        map = Object.World.FindFirst<GuildWarMap>();
        map?.Chosen = Choose;
        foreach (
            var feature in (string[])
                [
                    ProtocolFeature.OnAttackInfo,
                    ProtocolFeature.OnCorps,
                    ProtocolFeature.OnCorpsOwnFleet,
                    ProtocolFeature.OnGuildFleet,
                ]
        )
            PushEventNotifyCenter.Instance.AddNotification(feature, this);
        // Leads to OnWarInfoChange once the manager has read a reply. The manager itself drops
        // observers that are gone.
        WarInfo.AddFontChangeObserver(this);
        // Draws what is already in memory, so the window isn't left unfilled until the replies
        // come, or when offline, where nothing is asked.
        Refresh();
        if (!Island.MapLoader.IsOnline)
            return;
        WarInfo.InitWarInfo();
        // These requests may be answered in any order. Each redraws when its own data is there, so
        // Refresh has to cope with the rest still missing.
        UIGuildMyFleetWindow.Load(this.WhileHere(Refresh));
        new GuildCorpsRequest
        {
            Owner = this,
            Always = reply => OwnCorps.Init(reply.JsonObject),
            OnSuccess = _ => Refresh(),
        }.Info();
        Ask();
    }

    /// <summary>Asks the server how the map looks now.</summary>
    public void Ask() =>
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply => Read(reply.JsonObject),
        }.GetStrongholdList(JsonData.NewArray());

    private void Refresh()
    {
        // ShowPlace reads what the other steps don't prepare, but ShowCorps has a side effect:
        // through FollowAttack it may ask for the report of a fight that has ended.
        ShowState();
        ShowNews();
        ShowCorps();
        ShowPlace();
    }

    private void ShowState()
    {
        var now = TimeSync.Instance.GetServerTime();
        var own = strongholds.Values.Count(hold => hold.GuildId == GuildId);
        // In peace EnemyId is 0 and this counts the strongholds that belong to nobody. The score
        // is hidden then, so the number isn't seen.
        var theirs = strongholds.Values.Count(hold => hold.GuildId == state.EnemyId);
        Title!.Text =
            state.EnemyId == 0 ? Text(Language.WAR_PEACE)
            : state.IsOn ? Text(Language.WAR_AGAINST, state.EnemyName)
            : Text(state.Winner == GuildId ? Language.WAR_WON : Language.WAR_LOST, state.EnemyName);
        Score!.Object.SetActive(state.EnemyId != 0);
        Score.Text = $"{own} : {theirs}";
        if (!state.IsOn)
        {
            // A countdown left running would write over the text that is set next.
            UITimeCountDownCommon.Remove(Time!);
            Time!.Text =
                !isKnown ? ""
                : state.EnemyId == 0 ? Text(Language.WAR_NEXT)
                : $"{Text(Language.WAR_COINS, state.Coin)}\n{Text(Language.WAR_NEXT)}";
            return;
        }
        // The same label first counts to the beginning and then to the end. When either is
        // reached, Ask brings a new state, and the refresh after it picks the next text and time.
        var isBegun = now >= state.BeginTime;
        UITimeCountDownCommon.Count(
            Time!,
            isBegun ? state.EndTime : state.BeginTime,
            // The server's clock may be a little behind.
            () => CallLater(nameof(Ask), 2),
            Text(isBegun ? Language.WAR_ENDS_IN : Language.WAR_BEGINS_IN, "{0}")
        );
    }

    private void ShowNews()
    {
        NewsPanel!.SetActive(WarInfo.ListWarInfo.Count > 0);
        News!.Init(WarInfo.ListWarInfo.Count, FillNews);
    }

    private void FillNews(UICSListItem cell, int index)
    {
        var info = WarInfo.ListWarInfo[index];
        // Besides the status this wants the call's own data; an entry without it is not offered as
        // a call to join.
        var isCall = info is { NowDataStatus: UnitStatus.CALL, CorpsCall: not null };
        // Only a free fleet can help, either by joining a call or by sailing to a stronghold under
        // attack. With the fleet at stronghold 4, an attack on 4 gets no button, but one on 6
        // does. An own corps' attack gets none.
        var canHelp =
            IsFleetFree
            && (
                isCall
                || info.NowDataStatus == UnitStatus.DEF
                    && Fleet!.StrongholdNow != info.CorpsAtk?.EndPos
            );
        cell.Object.GetInChildren<UIGuildWarNewsCell>(true)!
            .Show(
                info,
                !canHelp ? null
                    : isCall ? () => Send().BeginCall(fleet, info.CorpsInfo!.ID)
                    : () => Send().Support(fleet, info.CorpsAtk!.EndPos)
            );
    }

    /// <summary>Tells of the own corps' fight once it is over.</summary>
    private void FollowAttack()
    {
        // The old target is kept before the field is overwritten. If attacked was 7 and the corps
        // has no attack now, target is 7 and attacked 0, and the report on 7 is asked for. The
        // next refresh finds 0 in both and does nothing, so a fight is asked about once.
        var target = attacked;
        // Until the server says how it ended, whatever the clock says.
        attacked = OwnCorps.HasCorps ? OwnCorps.AttackData?.AttackStrongholdId ?? 0 : 0;
        if (target == 0 || attacked != 0)
            return;
        new GuildReportRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // Takes the first line that has a report and is about the same stronghold; a log
                // line about something else, or without a replay, is passed over.
                var line = JsonUtil
                    .GetValues(reply.JsonObject, "log_list")
                    .Select(GuildLogItemData.Read)
                    .FirstOrDefault(line => line.Report != 0 && line.Stronghold == target);
                // The log may not hold the fight among the lines asked for; then no message
                // appears, and it isn't asked for again.
                if (line == null)
                    return;
                var box = UIMessageUtil.ShowMsgBoxEx(Title!.Text, line.LogInfo);
                box?.SetBtnConfirmTitle(Text(Language.SHARE_BTN_BATTLE_REPLAY));
                box?.SetBtnCancelTitle(Text(Language.RAIDED_STAY));
                box?.OnConfirmCallBack = _ => GuildFightReplay.Play(line.Report, WayBack.Here());
            },
        }.GetGuildDomainLog(1, RecentLines);
    }

    private void ShowCorps()
    {
        // Must run before the check for a corps below, since the corps may be gone after its fight
        // and the player should still hear how it ended.
        FollowAttack();
        Corps!.SetActive(OwnCorps.HasCorps);
        if (!OwnCorps.HasCorps)
            return;
        var status = OwnCorps.GetCorpsUnitStatus();
        // An end of 0 stands for no known time and hides the countdown below.
        var (text, end) = status switch
        {
            UnitStatus.CALL => (Language.WAR_CORPS_CALLS, OwnCorps.CallData?.CallEndTime ?? 0),
            UnitStatus.ATTACK => (Language.WAR_CORPS_ATTACKS, OwnCorps.AttackData?.EndTime ?? 0),
            UnitStatus.MOVE or UnitStatus.BACK => (
                Language.WAR_CORPS_SAILS,
                OwnCorps.MoveData?.EndTime ?? 0
            ),
            _ => (Language.WAR_CORPS_WAITS, 0),
        };
        // A corps on its way is shown with the place it heads for, any other with the place where
        // it lies. 0 gives an empty name.
        var place = status switch
        {
            UnitStatus.ATTACK => OwnCorps.AttackData!.AttackStrongholdId,
            UnitStatus.MOVE or UnitStatus.BACK => OwnCorps.MoveData?.EndPos ?? 0,
            _ => OwnCorps.Stronghold,
        };
        CorpsText!.Text = Text(
            text,
            place == 0 ? "" : GuildWarMap.NameOf(place),
            OwnCorps.FleetItems.Count
        );
        CorpsTime!.Object.SetActive(end != 0);
        if (end != 0)
            UITimeCountDownCommon.Count(
                CorpsTime,
                end,
                () => new GuildCorpsRequest { IsShowTip = false }.RefreshAttack(OwnCorps.ID)
            );
        // A member can leave whatever the corps is doing. The leader gets orders only while it
        // calls or stands; while it sails or attacks the list is empty and the buttons are hidden.
        Offer(
            CorpsOrders,
            !IsLeader
                ? [(Language.WAR_LEAVE, () => Send().QuitCorps(FleetInCorps))]
                : status switch
                {
                    UnitStatus.CALL => [(Language.WAR_CALL_OFF, () => Lead().CancelCall())],
                    UnitStatus.STAND =>
                    [
                        (Language.WAR_CALL_AGAIN, () => Lead().Convene(1)),
                        (Language.WAR_DISMISS, () => Lead().Dismiss()),
                    ],
                    _ => [],
                }
        );
        // Offered to the leader alone, and not while the corps calls or stands, as there is no
        // voyage or attack to shorten.
        BtnHasten!.Object.SetActive(
            IsLeader && status is not (UnitStatus.CALL or UnitStatus.STAND)
        );
    }

    /// <summary>
    /// Number of the player's fleet that sails with the corps, found by the corps' id; 0 if none is
    /// found.
    /// </summary>
    private static int FleetInCorps => Fleets.GetUnionFleetItemData(OwnCorps.ID)?.FleetIndex ?? 0;

    private void ShowPlace()
    {
        // Null both for no choice and for a stronghold that no reply has brought yet. The panel
        // then stays hidden, and appears with the refresh after the reply.
        var hold = strongholds.GetValueOrDefault(chosen);
        Place!.SetActive(hold != null);
        if (hold == null)
            return;
        var isOwn = hold.GuildId == GuildId;
        PlaceName!.Text = GuildWarMap.NameOf(hold.Id);
        PlaceOwner!.Text =
            hold.GuildId == 0 ? Text(Language.WAR_FREE)
            : isOwn ? DataPool.Instance.guildDataMgr.Name
            : state.EnemyName;
        PlacePower!.Text = hold.Power.ToCurrencyFormat();
        // Several fleets can belong to one corps, so each owner's name is listed once.
        var names = hold
            .DefFleetItemList.Concat(hold.FleetIdleItemList)
            .Select(fleet => fleet.CorpsOwnerName)
            .Distinct()
            .ToList();
        // The corps counts as lying here only while it stands or calls. Under way or attacking it
        // is left out, even if its Stronghold still names this place.
        var hasOwnCorps =
            isOwn
            && OwnCorps.HasCorps
            && OwnCorps.Stronghold == hold.Id
            && OwnCorps.GetCorpsUnitStatus() is UnitStatus.STAND or UnitStatus.CALL;
        if (hasOwnCorps)
            names.Insert(0, Text(Language.WAR_OWN_CORPS));
        // While a call's length is asked, the question takes the place of the list of guards.
        PlaceGuards!.Text =
            isCalling ? Text(Language.WAR_HINT_CALL)
            : names.Count == 0 ? Text(Language.WAR_GARRISON_ALONE)
            : Text(Language.WAR_LIE_HERE, string.Join(", ", names));
        foreach (var (at, button) in FleetButtons.Index())
            button.Show(at + 1, Fleets.GettUnionFleetByIndex(at + 1), at + 1 == fleet);
        var orders = OrdersFor(hold, isOwn);
        Offer(Orders, orders);
        // A hint is looked for only where there is no order to give. HintFor checks from the most
        // basic lack on: ships, then a corps, then its lead, then where it lies. The first one
        // missing is told.
        var hint = orders.Count == 0 ? HintFor(hold, isOwn) : 0;
        PlaceHint!.Text = hint == 0 ? "" : Text(hint);
        // The panel grows with what it holds: two orders give 112 + 2 * 50 = 212, a hint gives 112
        // + 90 = 202, and neither leaves 112.
        PlaceInfo!.Height = InfoHeight + (hint == 0 ? orders.Count * OrderHeight : HintHeight);
    }

    /// <summary>Whether the player's corps can attack something from where it lies.</summary>
    private bool HasTarget =>
        strongholds.Values.Any(hold =>
            hold.GuildId != GuildId && WarMap.AreBeside(OwnCorps.Stronghold, hold.Id)
        );

    /// <summary>What the player lacks to do anything about a stronghold; 0 for nothing.</summary>
    private int HintFor(GuildStrongholdData hold, bool isOwn) =>
        !state.IsOn ? 0
        : Fleets.HasNoShips ? Language.WAR_HINT_SHIPS
        : isOwn
            ? IsLeader && OwnCorps.GetCorpsUnitStatus() == UnitStatus.STAND
                    ? HasTarget ? Language.WAR_HINT_TARGET
                        : Language.WAR_HINT_LEAD_ON
                : 0
        : !OwnCorps.HasCorps ? Language.WAR_HINT_CORPS
        : !IsLeader ? Language.WAR_HINT_LEADER
        : OwnCorps.GetCorpsUnitStatus() switch
        {
            UnitStatus.STAND => Language.WAR_HINT_BESIDE,
            UnitStatus.CALL => WarMap.AreBeside(OwnCorps.Stronghold, hold.Id)
                ? Language.WAR_HINT_GATHERS
                : Language.WAR_HINT_FAR,
            _ => 0,
        };

    /// <summary>What the chosen fleet or the player's corps can do about a stronghold.</summary>
    private List<(int Text, Action Do)> OrdersFor(GuildStrongholdData hold, bool isOwn)
    {
        var orders = new List<(int, Action)>();
        // Without a war there are no orders, and HintFor gives no hint either.
        if (!state.IsOn)
            return orders;
        // The corps takes orders to attack or move only from its leader and only while it stands.
        var waits = IsLeader && OwnCorps.GetCorpsUnitStatus() == UnitStatus.STAND;
        if (!isOwn)
        {
            // An attack needs the corps in a neighbouring stronghold. In any other case the list
            // stays empty and a hint may say why.
            if (waits && WarMap.AreBeside(OwnCorps.Stronghold, hold.Id))
                orders.Add((Language.SHARE_BTN_ATTACK, () => Lead().Attack(hold.Id)));
            return orders;
        }
        // The three lengths replace the usual orders until one is picked, another fleet or
        // stronghold is chosen, or the player steps back. The numbers 1 to 3 are what the server
        // gets as the type.
        if (isCalling)
        {
            orders.Add((Language.WAR_FIVE_MINUTES, () => Call(1)));
            orders.Add((Language.WAR_FIFTEEN_MINUTES, () => Call(2)));
            orders.Add((Language.WAR_THIRTY_MINUTES, () => Call(3)));
            return orders;
        }
        // Sailing here and calling here exclude each other, as the first needs the fleet elsewhere
        // and the second needs it at this stronghold.
        if (IsFleetFree && Fleet!.StrongholdNow != hold.Id)
            orders.Add((Language.WAR_SAIL_HERE, () => Send().Move(fleet, hold.Id)));
        if (IsFleetFree && Fleet!.StrongholdNow == hold.Id && !OwnCorps.HasCorps)
            orders.Add(
                (
                    Language.WAR_CALL,
                    () =>
                    {
                        isCalling = true;
                        Refresh();
                    }
                )
            );
        // Unlike an attack, a move isn't limited here to neighbouring strongholds.
        if (waits && OwnCorps.Stronghold != hold.Id)
            orders.Add((Language.WAR_LEAD_HERE, () => Lead().Move(hold.Id)));
        return orders;
    }

    private void Call(int type)
    {
        // Cleared before the request goes out, so that the next refresh shows the usual orders
        // again, even if the server refuses.
        isCalling = false;
        Lead().Create(fleet, type);
    }

    private static void Offer(List<Button> buttons, List<(int Text, Action Do)> orders)
    {
        foreach (var (at, button) in buttons.Index())
        {
            // Buttons beyond the last order are hidden but keep their old text and action until
            // they are used again.
            button.Object.SetActive(at < orders.Count);
            if (at >= orders.Count)
                continue;
            var (text, give) = orders[at];
            button.Object.Find("Text")!.Get<Label>()!.Text = Text(text);
            // The buttons are reused at each refresh; without this, a tap would also give the
            // orders of earlier refreshes.
            button.Clicked.Clear();
            button.onClickAddListener(give);
        }
    }

    /// <summary>Its push brings most of what it changes; the map is asked for anew.</summary>
    private GuildFleetRequest Send() => new() { Owner = this, OnSuccess = _ => Ask() };

    private GuildCorpsRequest Lead() => new() { Owner = this, OnSuccess = _ => Ask() };

    /// <summary>
    /// Without values the text is fetched as it stands and not run through formatting, so braces in
    /// it do no harm.
    /// </summary>
    private static string Text(int id, params object[] values) =>
        values.Length == 0
            ? Localization.Instance.GetString(id)
            : Localization.Instance.GetStringFormat(id, values);
}
