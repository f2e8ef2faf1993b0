using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>Which airport the window shows.</summary>
public sealed class UIAirportManage : SingletonMono<UIAirportManage>
{
    [Derived]
    public int BuildId { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        BuildId = 0;
    }

    /// <summary>How many planes it has room for at its level.</summary>
    public int GetOpenPostNum() =>
        ConfigBuildService
            .Instance.GetBuildLevel(
                BUILD_TYPE.AIRPORT,
                DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId)?.Lv ?? 0
            )
            ?.PlaneNum
        ?? 0;
}
