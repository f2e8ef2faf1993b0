/*
 * Ties each kind of push from the game server to the static handler of the feature that keeps the
 * matching data. Init runs through the whole table once, and each entry goes through Register,
 * which hands the name and the handler to the connection's client. The class stores nothing
 * itself: the bindings live in that client, which then calls the handlers directly with the
 * payload. A new kind of push therefore needs only a handler and one more entry in Init.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Net;

/// <summary>Binds the server's pushes to the features that own their data.</summary>
public sealed class PushManager
{
    /// <summary>
    /// Made once by the static initializer, not through the Singleton base that TesselManager uses.
    /// </summary>
    public static PushManager Instance { get; } = new();

    /// <summary>
    /// Each event name occurs once here, so the order of the entries doesn't matter.
    /// </summary>
    public void Init()
    {
        DebugHelp.LogApp("PushManager Init");
        Register(ProtocolEvent.ON_BAG_CHANGE, BagPush.OnBag);
        Register(ProtocolEvent.ON_ROLE_CHANGE, RolePush.OnRole);
        Register(ProtocolEvent.ON_SHIP_CHANGE, ShipPush.OnShip);
        Register(ProtocolEvent.ON_FLEET_CHANGE, FleetPush.OnFleet);
        Register(ProtocolEvent.ON_BUILD_CHANGE, BuildPush.OnBuild);
        Register(ProtocolEvent.ON_SAILOR_CHANGE, SailorPush.OnSailor);
        Register(ProtocolEvent.ON_CAPTAIN_CHANGE, CaptainPush.OnCaptain);
        Register(ProtocolEvent.ON_CARBON_CHANGE, CarbonPush.OnCarbon);
        Register(ProtocolEvent.ON_SKILL_CHANGE, SkillPush.OnSkill);
        Register(ProtocolEvent.ON_MAIL_CHANGE, MailPush.OnMail);
        Register(ProtocolEvent.ON_RES_ISLAND_CHANGE, ResIslandPush.OnResIsland);
        Register(ProtocolEvent.ON_GUILD_CHANGED, GuildPush.OnGuildChanged);
        Register(ProtocolEvent.ON_GUILD_GROUP_CHANGED, GuildPush.OnGuildGroupChanged);
        Register(ProtocolEvent.ON_GUILD_BUILD_CHANGED, GuildPush.OnGuildBuildChanged);
        Register(ProtocolEvent.ON_UNION_FLEET_CHANGE, GuildPush.OnUnionFleetChange);
        // The names differ on the two sides: the battle info event goes to the handler for attack
        // info.
        Register(ProtocolEvent.ON_GUILD_BATTLEINFO_CHANGED, GuildPush.OnGuildAttackInfoChanged);
        Register(ProtocolEvent.ON_DAILY_TASK_CHANGE, DailyTaskPush.OnDailyTask);
        Register(ProtocolEvent.ON_ROLE_SHOP_CHANGE, RoleShopPust.OnRoleShop);
        Register(ProtocolEvent.ON_MONTH_CARD_CHANGE, RolePush.OnMonthCard);
        Register(ProtocolEvent.ON_GUILD_CORPS_CHANGE, CorpsPush.OnCorps);
        Register(ProtocolEvent.ON_UNION_CORPS_OWN_FLEET_CHANGE, CorpsPush.OnCorpsOwnFleet);
        Register(
            ProtocolEvent.ON_UNION_CORPS_MOVE_STATUS_CHANGE,
            CorpsPush.OnUnionCorpsMoveStatusChange
        );
        Register(ProtocolEvent.ON_SIGN_CHANGE, SignPush.OnSignPush);
        Register(ProtocolEvent.ON_TECHNOLOGY_CHANGE, TechnologyPush.OnTechnology);
        Register(ProtocolEvent.ON_HELLDOG_CHANGE, HellDogPush.OnHellDog);
        Register(ProtocolEvent.ON_UNION_SHOP_CHANGE, GuildPush.OnUnionShopChange);
        Register(ProtocolEvent.ON_UNION_TECH_CHANGE, UnionTechPush.OnUnionTechPush);
        Register(ProtocolEvent.ON_BATTLE_PASS_CHANGE, BattlePassPush.OnBattlePassInfo);
    }

    /// <summary>
    /// The client is looked up at each call and not kept. The handler must accept null, as its
    /// parameter is nullable.
    /// </summary>
    public void Register(string eventName, Action<JsonData?> handler) =>
        TesselManager.Instance.Pclient.On(eventName, handler);
}
