/*
 * Keeps the list of what goes on in the guild's war and tells its observers when it changes.
 * InitWarInfo stops the running countdowns and starts Ask, which empties the list and sends the
 * request; Read fills the list from the reply, registers the countdowns and calls the observers.
 * When a call's time is up, the countdown center has the server settle it and starts the round
 * again.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Game.Guild;

/// <summary>What goes on in the guild's war: own corps that call or attack, and those that come at the guild.</summary>
public sealed class UIUnionWarInfoManger : SingletonMono<UIUnionWarInfoManger>
{
    /// <summary>
    /// Emptied at logout, so a component has to register again after that. Those that are gone are
    /// swept out before each round of calls.
    /// </summary>
    private readonly List<Component> listComponent = [];

    /// <summary>Of several refreshes in a row only the last one's reply counts.</summary>
    private int asked;

    /// <summary>The own corps first.</summary>
    public List<WarInfoItemData> ListWarInfo { get; } = [];

    public bool IsDontDestroy() => true;

    public override void OnAwake()
    {
        base.OnAwake();
        Clear();
    }

    public override void OnPlayerLogout() => Clear();

    /// <summary>Asks the server anew.</summary>
    public void InitWarInfo()
    {
        if (DataPool.Instance.roleDataMgr.GuildID == 0)
            return;
        // The countdowns belong to the old entries, and Read registers them anew from the reply.
        GuildWarInfoCountDownCenter.Instance.StopAllEndTime();
        StartRoutine(Ask());
    }

    /// <summary>
    /// Looks by the corps' id, the own one's or the enemy's, whichever the entry has. These are
    /// also the ids under which the countdowns are registered.
    /// </summary>
    public WarInfoItemData? GetWarInfoData(int id) =>
        ListWarInfo.Find(info => (info.CorpsInfo?.ID ?? info.CorpsAtkInfo?.ID) == id);

    /// <summary>Has a component's method "OnWarInfoChange" called after each refresh.</summary>
    public void AddFontChangeObserver(Component? component)
    {
        if (component != null)
            listComponent.Add(component);
    }

    public void InitObserver()
    {
        listComponent.RemoveAll(component => component.IsGone());
        // Goes through a copy, since a called component may add an observer, and changing the list
        // during the loop would throw.
        foreach (var component in listComponent.ToList())
            component.Object.Send("OnWarInfoChange");
    }

    private void Clear()
    {
        // Raising the number makes a reply that is still on its way count as outdated, so it can't
        // fill the list after a logout.
        asked++;
        listComponent.Clear();
        ListWarInfo.Clear();
    }

    private IEnumerator Ask()
    {
        // Read only appends, so the list must be empty before the reply comes.
        ListWarInfo.Clear();
        var number = ++asked;
        new GuildWarInfoRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // With two requests out, numbered 4 and 5, asked is 5 and the reply to 4 is
                // dropped. Otherwise both would add their entries and each corps would appear
                // twice.
                if (number == asked)
                    Read(reply.JsonObject);
            },
        }.GetWarInfo(DataPool.Instance.roleDataMgr.GuildID);
        yield return null;
    }

    /// <summary>Takes over what the server says.</summary>
    internal void Read(JsonData? reply)
    {
        // Own corps are read first, which gives the list its order. Corps that neither call nor
        // attack are left out.
        foreach (var entry in JsonUtil.GetValues(reply, "corps_list"))
            if (
                new WarInfoItemData(entry, UnitStatus.CALL) is
                { CorpsInfo.MoveStatus: UnitStatus.CALL or UnitStatus.ATTACK } own
            )
                ListWarInfo.Add(own);
        foreach (var entry in JsonUtil.GetValues(reply, "attacked_corps_list"))
            if (
                new WarInfoItemData(entry, UnitStatus.DEF) is
                { CorpsAtkInfo.MoveStatus: UnitStatus.ATTACK } enemy
            )
                ListWarInfo.Add(enemy);
        var center = GuildWarInfoCountDownCenter.Instance;
        // Own calls and enemy attacks get a countdown; an own attack matches neither case.
        foreach (var info in ListWarInfo)
            if (info is { CorpsInfo.MoveStatus: UnitStatus.CALL, CorpsCall: { } call })
                center.RegistrationCountDown(info.CorpsInfo.ID, call.CallEndTime);
            else if (info is { CorpsAtkInfo: { } attacker, CorpsAtk: { } attack })
                center.RegistrationCountDown(attacker.ID, attack.EndTime);
        InitObserver();
    }
}

/// <summary>Has the server settle a muster whose time is over, and then looks again.</summary>
public sealed class GuildWarInfoCountDownCenter : BaseCounDownCenter<GuildWarInfoCountDownCenter>
{
    public override void OnEndTimeReach()
    {
        // Only a call is settled here. An enemy's attack whose time is up, or an id no longer in
        // the list, does nothing.
        if (
            UIUnionWarInfoManger.Instance.GetWarInfoData(MinEndTimeId) is
            { CorpsInfo: { MoveStatus: UnitStatus.CALL } corps }
        )
            new GuildCorpsRequest
            {
                OnSuccess = _ => UIUnionWarInfoManger.Instance.InitWarInfo(),
            }.RefreshCall(corps.ID);
    }
}

public sealed class GuildWarInfoRequest : BaseRequest
{
    public void GetWarInfo(int unionId) =>
        Request(ProtocolRoute.GUILD_CORPS_WAR_INFO, new JsonData { ["union_id"] = unionId });
}
