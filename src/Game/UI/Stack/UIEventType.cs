/*
 * Numbers the events that UI code sends and listens for through the event emitter. The ids lie in
 * blocks of ten thousand, so a new one takes a free number within its block. They are constants,
 * which the compiler copies into the code that uses them: after a change of value, every assembly
 * that uses it has to be rebuilt.
 */
namespace Saltmere.Game.UI;

/// <summary>The events of the UI, see <see cref="Core.Events.EventEmitter"/>. Two of them share an id.</summary>
public static class UIEventType
{
    public const int ACHIEVEMENT_DATA_CHANGED = 10000;
    public const int ACHIEVEMENT_DATA_FINISH = 10001;
    public const int ACHIEVEMENT_GOT_REWARD = 10002;
    public const int ACHIEVEMENT_UPDATE = 10003;
    public const int ACTIVITY_CHANGED = 10004;
    public const int ACHIVEMENT_NOTIFICATION = 10005;
    /// <summary>
    /// UIManager.OnAwake registers OnRunLight for this, which fetches the news; in the update
    /// scene, or without a canvas, it doesn't listen.
    /// </summary>
    public const int ACTIVITY_NOTICE = 10006;

    public const int WAREHOUSE_SHIP_ITEM_SELECT = 20000;
    public const int WAREHOUSE_SHIP_ITEM_DetailMenu_Hide = 20001;
    public const int WAREHOUSE_SHIP_ITEM_Info = 20002;

    public const int ACTIVITY_GOT_REWARD = 30000;
    /// <summary>
    /// Equals ACTIVITY_GOT_REWARD, so the id alone doesn't tell the two apart, and one switch can't
    /// have both as cases.
    /// </summary>
    public const int FIGHT_DAMAGE = 30000;
    public const int FIGHT_EMERGENCY_REPAIR = 30001;
    public const int FIGHT_CALL_REINFORCEMENT = 30002;
    public const int FIGHT_FINISH = 30003;
    public const int FIGHT_DEBUFF = 30004;
    public const int FIGHT_STAGE_CHANGE = 30005;
    public const int FIGHT_EVENT_CHANGE = 30006;
    public const int FIGHT_ADD_BATTLE_DATA = 30007;
    public const int FIGHT_CREATER_MONSTER = 30010;

    public const int SHOP_GIFT_NOTI = 40000;

    public const int RefaeshIslandSelectPanel = 50000;

    public const int Guild_Get_NewLog = 60000;
    public const int GUILD_CHAT = 60001;

    public const int GainBtnChange = 70000;
    public const int CameraMoveGesture = 70001;
    public const int RequestMedalOver = 70002;
    public const int RequestShipPower = 70003;
    public const int RequestGetFightPowerRank = 70004;

    public const int Screen_Reverse = 80000;
    public const int UPDATE_SHOP = 80001;
    public const int CHANGE_NAME_OVER = 80002;
    public const int ARENA_RECORD_UPDATE = 80003;
    public const int ACCOUNTE_INFO_REFRESH = 80004;
    public const int ARENA_SECTION_RANKING_CHANGE = 80005;
    public const int ARENA_FLEET_DRAG_OK = 80006;
    public const int UPDATE_SHOP_SHOW_TARGET = 80007;
    public const int SHOP_GIFTTIME_REFRESH = 80008;
    /// <summary>
    /// Sent by PushWindow with the lower-case name of the new window, once that is on the stack.
    /// PushWindowWithBlueprint doesn't send it.
    /// </summary>
    public const int UIPUSH_EVENT = 80009;
    /// <summary>
    /// Sent by PopWindowEx with the name of the window that is on top again, not of the closed one;
    /// nothing is sent when the stack runs empty.
    /// </summary>
    public const int UIPOP_EVENT = 80010;

    public const int GUIDE_UNFROCE_TYPE = 90000;
    public const int UIMIAN_BATTLEPASS_TIP = 90100;

    public const int ORBEKSDK_LOAD_AGREEMENT_FINISH = 100000;
    public const int ORBEKSDK_LOAD_EVENT_EMIT = 100001;
    public const int ORBEKSDK_LOGIN_SUCCED_FINISH = 100002;
    public const int ORBEKSDK_LOGIN_FAIL_FINISH = 100003;
    public const int ORBEKSDK_BIND_SUCCED = 100004;
    public const int ORBEKSDK_BIND_FAIL = 100005;
    public const int ONPLAYER_LOGOOUT = 100006;

    public const int UIACTIVITY_ONLINE_REWARD = 110001;
    public const int UIACTIVITY_GTOUP_BUY = 110002;
    public const int DOWNLOAD_SUCCESS = 110003;
}
