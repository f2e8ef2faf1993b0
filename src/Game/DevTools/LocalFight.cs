/*
 * Sets up a campaign stage from the config tables and judges it in the client. The constructor
 * makes the player's fleet and skills, joins them with the stage in a CampaignFight, and lets a
 * CampaignReferee run it. Enter then loads the scene with the same campaign number, and Finish
 * supplies the result and rewards at the end. Deploy also serves LocalDuel.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Skills;

namespace Saltmere.Game.DevTools;

/// <summary>A campaign fight without a server, from the same data.</summary>
public sealed class LocalFight : LocalJudge
{
    private const int PlayerId = 1;

    public static readonly int[] AllSkills = [11100, 11200, 11400, 11500, 11600];

    private readonly int campaign;

    /// <param name="fleet">Given the yard, makes the player's ships with their places; null takes a new player's.</param>
    /// <param name="skills">The player's skills; null for a new player's.</param>
    public LocalFight(
        int campaign,
        Func<FightShips, List<JsonData>>? fleet = null,
        int[]? skills = null,
        int skillLevel = 1
    )
    {
        this.campaign = campaign;
        var tables = ConfigManager.GetInstance();
        var ships = new FightShips(tables);
        // The prologue always uses the lent ships, even when a fleet is passed in.
        var own = campaign == CampaignFight.Prologue ? ships.Lent() : (fleet ?? NewFleet)(ships);
        var deployed = Deploy(skills ?? [SkillType.SingleShipRepair], skillLevel);
        // Has to be set before the side is made, whose Extra reads Skills.List.
        Skills = new DeployedSkills(tables, deployed, ships);
        var side = new FightSide(isEnemy: false)
        {
            Id = PlayerId,
            Name = "Albatross",
            Level = 1,
            Extra = new JsonData { ["skill_list"] = Skills.List },
        };
        // An unknown campaign stops here with an exception, while a missing island row only means
        // start point 0 and rotation 0.
        var row =
            tables.Carbon().GetItem(campaign)
            ?? throw new ArgumentException($"There is no campaign {campaign}");
        var island = tables.CarbonIsland().GetItem(campaign);
        side.AddGroup(island?.MyPoint ?? 0, island?.Rotation ?? 0, own);
        var set = new CampaignFight(tables, row, ships, side);
        // Held in a local of its own type, because Begin is called on it after the property is
        // set.
        var referee = new CampaignReferee(set, Tell, Finish);
        Referee = referee;
        // The opening messages are received before the referee begins, so that whatever Begin
        // tells comes after the set-up.
        foreach (var message in set.Messages())
            Receive(message);
        referee.Begin();
    }

    protected override IReferee Referee { get; }

    protected override DeployedSkills Skills { get; }

    /// <summary>Loads the fight's scene.</summary>
    public void Enter(int sceneId = 1) =>
        Enter(
            sceneId,
            FightType.Carbon,
            new JsonData { ["carbon_id"] = campaign, ["stage_id"] = 1 }
        );

    /// <summary>The ships with which a player begins.</summary>
    public static List<JsonData> NewFleet(FightShips ships)
    {
        // The table is nested, groups of rows within the outer values, and all of them go into one
        // fleet.
        var fleet = new List<JsonData>();
        foreach (var rows in ConfigManager.GetInstance().InitShip().GetConfig().Values)
        foreach (var row in rows.Values)
        {
            var outfit = FightOutfit.OfTable(
                row.InitMainGun,
                row.InitSecondaryGun,
                row.InitTorpedo,
                row.InitPlane,
                row.InitEquip,
                row.InitTurbine,
                row.InitCaptain,
                row.InitSailor
            );
            // A type that the yard cannot make is left out. The others keep the position of their
            // row, so a gap may remain.
            if (ships.Make(row.ShipType, outfit) is not { } ship)
                continue;
            ship["position"] = row.Position;
            fleet.Add(ship);
        }
        return fleet;
    }

    /// <summary>
    /// The inner skill_list holds the details and select_skill the bare ids, in the same order.
    /// Deploy([11100], 2) gives one entry with lv 2 and use_count 12, and select_skill [11100]; an
    /// empty array gives two empty lists. One level applies to all skills.
    /// </summary>
    internal static JsonData Deploy(int[] skills, int level = 1) =>
        new()
        {
            ["skill_list"] = new JsonData
            {
                ["skill_list"] = JsonData.NewArray(
                    skills.Select(id => new JsonData
                    {
                        ["skill_id"] = id,
                        ["lv"] = level,
                        ["use_count"] = 12,
                    })
                ),
                ["select_skill"] = JsonData.NewArray(skills.Select(id => (JsonData)id)),
            },
        };

    /// <summary>
    /// Handed to the referee as a callback. A win is always paid as a first one, however often the
    /// stage is fought; a defeat returns an empty list, not a missing key.
    /// </summary>
    private JsonData Finish(bool won)
    {
        HasWon = won;
        var tables = ConfigManager.GetInstance();
        return new JsonData
        {
            ["reward_list"] = won
                ? CampaignRewards.Of(tables, campaign, isFirst: true)
                : JsonData.NewArray(),
        };
    }
}
