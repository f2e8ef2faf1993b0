using Saltmere.Core.Ships;

namespace Saltmere.Game.Tech;

public sealed class GovernmentAddition : TechnologyAdditionBase
{
    protected override int Tree => TechnologyType.Government;

    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.BuildHp,
            TechnologyAdditionType.ShoreGunRange,
        ]);
}

public sealed class AircraftCarrierAddition : TechnologyAdditionBase
{
    protected override int Tree => TechnologyType.AircraftCarrier;

    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.AircraftcarrierHp,
            TechnologyAdditionType.FighterHp,
            TechnologyAdditionType.BomberHp,
            TechnologyAdditionType.TorpedoPlaneHp,
            TechnologyAdditionType.PlaneReoladTime,
            TechnologyAdditionType.TorpedoPlaneNum,
            TechnologyAdditionType.FighterNum,
            TechnologyAdditionType.BomberNum,
        ]);
}

public sealed class BattleShipAddition : TechnologyAdditionBase
{
    protected override int Tree => TechnologyType.War;

    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.BattleShipHp,
            TechnologyAdditionType.BattleShipSecondGunRange,
            TechnologyAdditionType.BattleShipSecondGunSpeed,
            TechnologyAdditionType.BattleShipMainGunRange,
        ]);
}

public sealed class CruiserAddition : TechnologyAdditionBase
{
    protected override int Tree => TechnologyType.Cruise;

    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.CruiserHp,
            TechnologyAdditionType.CruiserMainGunRange,
            TechnologyAdditionType.CruiserMainGunSpeed,
            TechnologyAdditionType.CruiserShipSecondGunRange,
        ]);
}

public sealed class ChaserAddition : TechnologyAdditionBase
{
    protected override int Tree => TechnologyType.Chaser;

    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.ChaserHp,
            TechnologyAdditionType.ChaserTorpedoRange,
            TechnologyAdditionType.ChaserSpeed,
            TechnologyAdditionType.ChaserTropedoTime,
        ]);
}
