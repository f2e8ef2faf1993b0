using Saltmere.Core.Events;

namespace Saltmere.Game.Island;

/// <summary>Asks the server to end the work on buildings whose time has come; scripts register them.</summary>
public sealed class BuildUpgradeCountDownCenter : BaseCounDownCenter<BuildUpgradeCountDownCenter>
{
    public override void OnEndTimeReach() =>
        new BuildingRefreshUpBuildRequest().Refresh(MinEndTimeId);
}
