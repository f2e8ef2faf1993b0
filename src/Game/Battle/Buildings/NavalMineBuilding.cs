using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>A mine in the water: it takes the first enemy ship with it that comes near, or ends with any hit.</summary>
public sealed class NavalMineBuilding(
    BuildCommand buildCommand,
    IslandObject ownerIsland,
    BuildObject buildObject,
    JsonData buildData,
    float range,
    TechnologyAdditionManager manager,
    CommandContext context,
    int colorType,
    bool isEnemy,
    ushort replayID
)
    : BuildingBase(
        buildCommand,
        ownerIsland,
        buildObject,
        buildData,
        range,
        manager,
        context,
        colorType,
        isEnemy,
        replayID
    )
{
    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        StateChange(context);
        if (!IsBreakDown && IsExplode(context))
            BreakDown(context);
    }

    public override void InitGun(
        JsonData? gunList,
        float range,
        TechnologyAdditionManager manager,
        CommandContext context
    ) { }

    public override void InitPlane(JsonData? planeList, int type) { }

    /// <summary>Whoever hits it says what it has left.</summary>
    public override void ShowDamage(int damage, int hp, int iWeaponType, CommandBase? attacker)
    {
        BuildingData.Hp = hp;
        ShowBlood();
    }

    /// <summary>Hurts the first ship that is near enough.</summary>
    public bool IsExplode(CommandContext context)
    {
        foreach (var ship in context.dataSources.GetShips(!IsEnemy))
        {
            if (GetDistance(ship) > BuildingData.Radar)
                continue;
            ship.ShowMissType(
                MissType.Hit,
                BuildingData.Power,
                0,
                null,
                WeaponType.Unknown,
                context
            );
            return true;
        }
        return false;
    }

    public override void BreakDown(CommandContext context)
    {
        Explode(context);
        base.BreakDown(context);
    }

    public void Explode(CommandContext context) =>
        FightEffects.Play(
            context,
            "Fx_paojishuihua",
            Position with
            {
                Y = 0,
            },
            Quaternion.Identity,
            3,
            FightEffectType.WaterFlower
        );

    public override void AddRuins() { }
}

/// <summary>Makes what a building is in a fight.</summary>
public static class BuildingFactory
{
    public static BuildingBase GetBuilding(
        BuildCommand buildCommand,
        IslandObject ownerIsland,
        BuildObject buildObject,
        JsonData buildData,
        float range,
        TechnologyAdditionManager manager,
        CommandContext context,
        int colorType,
        bool isEnemy,
        ushort replayID
    ) =>
        buildObject.BuildType == BuildingBase.NavalMine
            ? new NavalMineBuilding(
                buildCommand,
                ownerIsland,
                buildObject,
                buildData,
                0,
                manager,
                context,
                colorType,
                isEnemy,
                replayID
            )
            : new BuildingBase(
                buildCommand,
                ownerIsland,
                buildObject,
                buildData,
                range,
                manager,
                context,
                colorType,
                isEnemy,
                replayID
            );
}
