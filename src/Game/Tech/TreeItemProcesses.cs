using Saltmere.Core.Ships;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tech;

public sealed class TactiscTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.Tactics;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_Tactics;

    public override bool IsShowDetailed() =>
        ConfigData is { IsDetailed: var kind } && kind % 2 == 0;
}

public sealed class GovernmentTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.Government;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_Government;
}

public sealed class AircraftCarrierTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.AircraftCarrier;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_AircraftCarrier;
}

public sealed class BattleShipTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.War;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_War;
}

public sealed class CruiserTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.Cruise;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_Cruise;
}

public sealed class ChaserTreeItemProcess : TreeItemProcess
{
    protected override int Tree => TechnologyType.Chaser;

    protected override string IconAtlas => AssetFamilyName.ATLAS_SKILL_Chaser;
}
