using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Tech;

public sealed class GovernmentAddition : TechnologyAdditionBase
{
    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.BuildHp,
            TechnologyAdditionType.ShoreGunRange,
        ]);

    protected override (int Type, JsonData? Effect)? Find(int id, int level) =>
        ConfigTechnologyService.Instance.GetGovernmentItem(id, level) is { } row
            ? (row.AdditionType, row.Value)
            : null;
}

public sealed class AircraftCarrierAddition : TechnologyAdditionBase
{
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

    protected override (int Type, JsonData? Effect)? Find(int id, int level) =>
        ConfigTechnologyService.Instance.GetAircraftCarrierItem(id, level) is { } row
            ? (row.AdditionType, row.Value)
            : null;
}

public sealed class BattleShipAddition : TechnologyAdditionBase
{
    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.BattleShipHp,
            TechnologyAdditionType.BattleShipSecondGunRange,
            TechnologyAdditionType.BattleShipSecondGunSpeed,
            TechnologyAdditionType.BattleShipMainGunRange,
        ]);

    protected override (int Type, JsonData? Effect)? Find(int id, int level) =>
        ConfigTechnologyService.Instance.GetBattleShipItem(id, level) is { } row
            ? (row.AdditionType, row.Value)
            : null;
}

public sealed class CruiserAddition : TechnologyAdditionBase
{
    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.CruiserHp,
            TechnologyAdditionType.CruiserMainGunRange,
            TechnologyAdditionType.CruiserMainGunSpeed,
            TechnologyAdditionType.CruiserShipSecondGunRange,
        ]);

    protected override (int Type, JsonData? Effect)? Find(int id, int level) =>
        ConfigTechnologyService.Instance.GetCruiserItem(id, level) is { } row
            ? (row.AdditionType, row.Value)
            : null;
}

public sealed class ChaserAddition : TechnologyAdditionBase
{
    public override void InitTypeList() =>
        AdditionTypeList.AddRange([
            TechnologyAdditionType.ChaserHp,
            TechnologyAdditionType.ChaserTorpedoRange,
            TechnologyAdditionType.ChaserSpeed,
            TechnologyAdditionType.ChaserTropedoTime,
        ]);

    protected override (int Type, JsonData? Effect)? Find(int id, int level) =>
        ConfigTechnologyService.Instance.GetChaserItem(id, level) is { } row
            ? (row.AdditionType, row.Value)
            : null;
}
