using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Net;

namespace Saltmere.Game.DevTools;

/// <summary>
/// A campaign fight without a server: the same data, judged by the same referee in this process. What it answers
/// arrives behind the step in which the fight told it, so the fight is the same at any frame rate.
/// </summary>
public sealed class LocalFight : IFightJudge
{
    private const int PlayerId = 1;

    public static readonly int[] AllSkills = [11100, 11200, 11400, 11500, 11600];

    private readonly Queue<FightMessage> answers = [];
    private readonly CampaignReferee referee;
    private readonly DeployedSkills skills;
    private readonly int campaign;
    private Fight? fight;

    /// <param name="fleet">Given the yard, makes the player's ships with their places; null takes a new player's.</param>
    /// <param name="skills">The player's skills; null for a new player's.</param>
    public LocalFight(
        int campaign,
        Func<FightShips, List<JsonData>>? fleet = null,
        int[]? skills = null
    )
    {
        this.campaign = campaign;
        InitGame_Proto.InitGameProto();
        var tables = ConfigManager.GetInstance();
        var ships = new FightShips(tables);
        var own = campaign == CampaignFight.Prologue ? ships.Lent() : (fleet ?? NewFleet)(ships);
        this.skills = new DeployedSkills(
            tables,
            Deploy(skills ?? [SkillType.SingleShipRepair]),
            ships
        );
        var side = new FightSide(isEnemy: false)
        {
            Id = PlayerId,
            Name = "Albatross",
            Level = 1,
            Extra = new JsonData { ["skill_list"] = this.skills.List },
        };
        var row =
            tables.Carbon().GetItem(campaign)
            ?? throw new ArgumentException($"There is no campaign {campaign}");
        var set = new CampaignFight(tables, row, ships, side, own);
        referee = new CampaignReferee(set, answers.Enqueue, Finish);
        foreach (var message in set.Messages())
            Receive(message);
        referee.Begin();
    }

    /// <summary>Called when the player leaves the result.</summary>
    public Action? Left { get; init; }

    /// <summary>Null until the fight is decided.</summary>
    public bool? HasWon { get; private set; }

    /// <summary>Loads the fight's scene.</summary>
    public void Enter(int sceneId = 1)
    {
        FightRoad.Judge = this;
        FightSceneParams.Instance.Init(
            new JsonData
            {
                ["carbon_id"] = campaign,
                ["stage_id"] = 1,
                ["scene_id"] = sceneId,
            },
            FightType.Carbon
        );
    }

    public void Hear(enumLuaOpCodeGame opcode, JsonData body)
    {
        if (opcode == enumLuaOpCodeGame.C2M_FIGHT_DEATH)
            referee.Die(Int(body, "target_id"), Int(body, "target_type"));
        else if (opcode == enumLuaOpCodeGame.C2M_BATTLE_CARBON_EVENT_TRIGGER)
            referee.Trigger(Int(body, "event_id"));
        else if (opcode == enumLuaOpCodeGame.C2M_BATTLE_CARBON_CREATOR_STATE)
            referee.GoOn();
        Answer();
    }

    public void Hear(string route, JsonData body)
    {
        if (route == ProtocolRoute.BATTLE_CARBON_FINISH_ARRIVE)
            referee.Arrive(Int(body, "ship_uid"));
        else if (route == ProtocolRoute.CARBON_FINISH)
            referee.TimeOut();
        else if (route == ProtocolRoute.CARBON_EXIT)
            referee.Exit();
        else if (
            route == ProtocolRoute.BATTLE_SKILL_CALL_REINFORCEMENT
            && skills.Call(body["skill_pos"]) is { } ship
        )
            answers.Enqueue(ship);
        Answer();
    }

    public void LeadHome()
    {
        FightRoad.Judge = null;
        Left?.Invoke();
    }

    /// <summary>The ships with which a player begins.</summary>
    public static List<JsonData> NewFleet(FightShips ships)
    {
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
            if (ships.Make(row.ShipType, outfit) is not { } ship)
                continue;
            ship["position"] = row.Position;
            fleet.Add(ship);
        }
        return fleet;
    }

    internal static JsonData Deploy(int[] skills) =>
        new()
        {
            ["skill_list"] = new JsonData
            {
                ["skill_list"] = JsonData.NewArray(
                    skills.Select(id => new JsonData { ["skill_id"] = id, ["lv"] = 1 })
                ),
                ["select_skill"] = JsonData.NewArray(skills.Select(id => (JsonData)id)),
            },
        };

    private static int Int(JsonData body, string name) => JsonUtil.GetInt32(body, name, 0);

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

    /// <summary>Whatever tells something may be in the middle of a step.</summary>
    private void Answer()
    {
        if (Fight.Current != fight)
        {
            fight = Fight.Current;
            fight?.Stepped.Add(_ => Deliver());
        }
        // A fight that stands still makes no steps.
        if (fight is not { IsStepping: true })
            Deliver();
    }

    private void Deliver()
    {
        while (answers.TryDequeue(out var message))
            Receive(message);
    }

    private static void Receive(FightMessage message)
    {
        var id = (int)message.Opcode;
        var body = ProtoMapping.Instance.unpackFrom(id, message.Body, [], out _);
        MessageHdlrMgr.Instance.GetHdlrById(id)?.processMessage(null!, body);
    }
}
