/*
 * Keeps one current set of data managers, which the rest of the game reaches through the
 * properties. OnInit builds the whole set and has to run before a property is read, as the
 * constructor makes none of them. A logout runs OnInit again, and ForgetGuild renews just the part
 * that hangs on the guild. Each OnInit also raises the login counter, by which ReadLater tells
 * that a reading begun earlier belongs to a former set.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Sdk;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>Owns the managers of the player's data. A logout replaces them all, so the next player starts clean.</summary>
public sealed class DataPool : Singleton<DataPool>
{
    private DataPool() { }

    /// <summary>
    /// Fetch managers from the pool at each use: a reference kept over a logout still points to the
    /// former player's object.
    /// </summary>
    public BagDataManager bagDataMgr { get; private set; } = null!;

    public BuildDataManager buildDataMgr { get; private set; } = null!;

    public CaptainDataManager captainDataMgr { get; private set; } = null!;

    public FleetDataManager fleetDataMgr { get; private set; } = null!;

    public RoleDataManager roleDataMgr { get; private set; } = null!;

    public ExpeditionDataManager expeditionDataMgr { get; private set; } = null!;

    public SailorDataManager sailorDataMgr { get; private set; } = null!;

    public ShipDataManager shipDataMgr { get; private set; } = null!;

    public ArenaDataManager arenaDataMgr { get; private set; } = null!;

    public ResIslandDataManager resIslandDataMgr { get; private set; } = null!;

    public PvpIslandDataManager pvpIslandDataMgr { get; private set; } = null!;

    public CarbonDataManager carbonDataMgr { get; private set; } = null!;

    public MailDataManager mailDataMgr { get; private set; } = null!;

    public SkillDataManager skillDataMgr { get; private set; } = null!;

    public DailyTaskDataManager dailyTaskDataMgr { get; private set; } = null!;

    /// <summary>
    /// Has a shorter life than most: ForgetGuild replaces it along with the guild's fleet, corps,
    /// shop and tech managers and the chat.
    /// </summary>
    public GuildDataManager guildDataMgr { get; private set; } = null!;

    public FriendDataManager friendDataMgr { get; private set; } = null!;

    public GuildFleetDataManager guildFleetDataMgr { get; private set; } = null!;

    public GuildCorpsDataManager guildCorpsDataMgr { get; private set; } = null!;

    public RoleShopDataManager roleShopDataMgr { get; private set; } = null!;

    public UnionShopDataManager unionShopDataMgr { get; private set; } = null!;

    public TechnologyDataManager technologyDataMgr { get; private set; } = null!;

    public AchievementDataManager achievementDataMgr { get; private set; } = null!;

    public ActivityDataManager activityDataMgr { get; private set; } = null!;

    public SignDataManager signDataMgr { get; private set; } = null!;

    public HellDogDataManager hellDogDataMgr { get; private set; } = null!;

    public ShopDataManager shopDataMgr { get; private set; } = null!;

    public UnionTechManager unionTechMgr { get; private set; } = null!;

    public ConditionManager ConditionManager { get; private set; } = null!;

    /// <summary>
    /// Goes with the guild as a whole, so a change of guild drops all chat data held here.
    /// </summary>
    public ChatDataManager ChatData { get; private set; } = null!;

    public AgreementController agreementController { get; private set; } = null!;

    /// <summary>
    /// Counts the runs of OnInit, not the logins themselves: 1 after the first run, 2 after the
    /// first logout.
    /// </summary>
    private int login;

    /// <summary>Seconds that the player has been online.</summary>
    public float Time_Online { get; private set; }

    public void OnInit()
    {
        // Marks readings still under way as outdated. A manager missing from the list below would
        // outlive the logout, and a constructor that looks into the pool finds the old manager, or
        // null, for those made after it.
        login++;
        agreementController = new AgreementController();
        bagDataMgr = new BagDataManager();
        buildDataMgr = new BuildDataManager();
        captainDataMgr = new CaptainDataManager();
        fleetDataMgr = new FleetDataManager();
        roleDataMgr = new RoleDataManager();
        expeditionDataMgr = new ExpeditionDataManager();
        sailorDataMgr = new SailorDataManager();
        shipDataMgr = new ShipDataManager();
        resIslandDataMgr = new ResIslandDataManager();
        carbonDataMgr = new CarbonDataManager();
        pvpIslandDataMgr = new PvpIslandDataManager();
        skillDataMgr = new SkillDataManager();
        mailDataMgr = new MailDataManager();
        dailyTaskDataMgr = new DailyTaskDataManager();
        friendDataMgr = new FriendDataManager();
        roleShopDataMgr = new RoleShopDataManager();
        technologyDataMgr = new TechnologyDataManager();
        achievementDataMgr = new AchievementDataManager();
        activityDataMgr = new ActivityDataManager();
        signDataMgr = new SignDataManager();
        hellDogDataMgr = new HellDogDataManager();
        shopDataMgr = new ShopDataManager();
        arenaDataMgr = new ArenaDataManager();
        ConditionManager = new ConditionManager();
        // Makes the remaining six, so that a logout and a change of guild share one list.
        ForgetGuild();
    }

    /// <summary>Who leaves a guild, or changes to another one, keeps nothing of the former one.</summary>
    public void ForgetGuild()
    {
        guildDataMgr = new GuildDataManager();
        guildFleetDataMgr = new GuildFleetDataManager();
        guildCorpsDataMgr = new GuildCorpsDataManager();
        unionShopDataMgr = new UnionShopDataManager();
        unionTechMgr = new UnionTechManager();
        ChatData = new ChatDataManager();
    }

    /// <summary>
    /// The next set is made at the logout already, so the properties are not null between two
    /// players.
    /// </summary>
    public override void OnPlayerLogout() => OnInit();

    /// <summary>Reads data over several frames; a logout ends it, so that nothing of it reaches the next player.</summary>
    public void ReadLater(string name, IEnumerator steps)
    {
        // The counter is handed over now because an iterator's body waits for its first MoveNext.
        // Read inside the body, it would miss a logout that comes before that.
        OrbekCore.Instance.AppStartRoutineEx(name, Steps(login));

        IEnumerator Steps(int own)
        {
            // The counter is compared before MoveNext, so no further step runs after a logout:
            // begun at 1, the reading stops once login is 2. The steps are just not advanced any
            // more, so no clean-up may depend on their reaching the end. Passing Current on keeps
            // the waits they ask for.
            while (own == login && steps.MoveNext())
                yield return steps.Current;
        }
    }

    public void OnPlayerLoginSucess() => shopDataMgr.OnPlayerLoginSucess();

    /// <summary>
    /// Stores the seconds as given; nothing here counts them up.
    /// </summary>
    public void SetOnlineTime(float online_sec) => Time_Online = online_sec;
}
