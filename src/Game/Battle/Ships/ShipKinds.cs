using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Ships;

public sealed class BattleShip(
    ShipTeamCommand team,
    JsonData json,
    JsonData? fixBuff,
    bool isEnemy,
    CommandContext context,
    int condition,
    SceneObject? teamTransform,
    int type
) : ShipBase(team, json, fixBuff, isEnemy, context, condition, teamTransform, type)
{
    public override void InitMoveCommand(float speed, float currentSpeed) =>
        Steer(new BattleShipMoveCommand(this, speed), currentSpeed);
}

public sealed class Cruiser(
    ShipTeamCommand team,
    JsonData json,
    JsonData? fixBuff,
    bool isEnemy,
    CommandContext context,
    int condition,
    SceneObject? teamTransform,
    int type
) : ShipBase(team, json, fixBuff, isEnemy, context, condition, teamTransform, type)
{
    public override void InitMoveCommand(float speed, float currentSpeed) =>
        Steer(new CruiserShipMoveCommand(this, speed), currentSpeed);
}

/// <summary>A destroyer: she closes in on what she attacks.</summary>
public sealed class Chaser(
    ShipTeamCommand team,
    JsonData json,
    JsonData? fixBuff,
    bool isEnemy,
    CommandContext context,
    int condition,
    SceneObject? teamTransform,
    int type
) : ShipBase(team, json, fixBuff, isEnemy, context, condition, teamTransform, type);

/// <summary>Makes ships of what the server sent.</summary>
public static class ShipFactory
{
    /// <summary>None without data or for an unknown kind.</summary>
    public static ShipBase? CreateShip(
        ShipTeamCommand team,
        JsonData? json,
        JsonData? fixBuff,
        bool isEnemy,
        CommandContext context,
        SceneObject? node,
        int type
    )
    {
        if (json == null)
            return null;
        return JsonUtil.GetInt32(json, "kind", 0) switch
        {
            ShipType.AircraftCarrier => new AircraftCarrier(
                team,
                json,
                fixBuff,
                isEnemy,
                context,
                BuffTriggerCondition.Ship_HangMu,
                node,
                type
            ),
            ShipType.BattleShip => new BattleShip(
                team,
                json,
                fixBuff,
                isEnemy,
                context,
                BuffTriggerCondition.Ship_ZhanLieJian,
                node,
                type
            ),
            ShipType.Cruiser => new Cruiser(
                team,
                json,
                fixBuff,
                isEnemy,
                context,
                BuffTriggerCondition.Ship_XuYangJian,
                node,
                type
            ),
            ShipType.Chaser => new Chaser(
                team,
                json,
                fixBuff,
                isEnemy,
                context,
                BuffTriggerCondition.Ship_QuZouJian,
                node,
                type
            ),
            _ => null,
        };
    }

    public static NeutralShip? GetNeutralShip(
        ShipTeamCommand team,
        JsonData? json,
        JsonData? fixBuff,
        CommandContext context,
        SceneObject? node,
        JsonData path,
        bool isEnemy,
        int type
    ) =>
        json == null
            ? null
            : new NeutralShip(team, json, fixBuff, context, node, path, isEnemy, type);
}
