using Saltmere.Core.Events;

namespace Saltmere.Game.Island;

/// <summary>Asks the server to end the work on buildings whose time has come; scripts register them.</summary>
public sealed class BuildUpgradeCountDownCenter : BaseCounDownCenter<BuildUpgradeCountDownCenter>
{
    public override void OnAwake() => StopAllEndTime();

    public override void OnPlayerLogout() => StopAllEndTime();

    public override void OnEndTimeReach() =>
        new BuildingRefreshUpBuildRequest().Refresh(MinEndTimeId);
}
