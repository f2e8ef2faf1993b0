using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.HomePort;

/// <summary>The airport's posts with their planes.</summary>
public sealed class UIAirportPostControl : Component
{
    /// <summary>What all planes here are worth in a fight.</summary>
    public Label? fightPower;

    /// <summary>In the order in which higher levels open them.</summary>
    public UIAirportPostCell[] listData = [];

    /// <summary>Comes with a plane to take off, and false.</summary>
    [Derived]
    public Action<int, bool>? OnDownPlaneEvent { get; set; }

    public void Init()
    {
        var open = UIAirportManage.Instance.GetOpenPostNum();
        for (var i = 0; i < listData.Length; i++)
            listData[i].SetIsOpen(i < open);
        ShowPlanes();
        ShowLevels();
    }

    public void OnDownPlaneClick(int airId)
    {
        if (airId != 0)
            OnDownPlaneEvent?.Invoke(airId, false);
    }

    protected override void OnStarted()
    {
        foreach (var post in listData)
            post.OnDownEvent = OnDownPlaneClick;
        Init();
    }

    private void ShowPlanes()
    {
        var pool = DataPool.Instance;
        var planes =
            pool.buildDataMgr.GetBuildItemById(UIAirportManage.Instance.BuildId)?.ListPlane ?? [];
        var power = 0;
        for (var i = 0; i < planes.Count; i++)
        {
            if (i < listData.Length)
                listData[i].SetAirId(planes[i]);
            power += ConfigPlaneService.Instance.GetFightCapacity(
                pool.bagDataMgr.GetPlaneType(planes[i])
            );
        }
        fightPower!.SetValue(power);
    }

    /// <summary>Tells at which level each post opens.</summary>
    private void ShowLevels()
    {
        if (ConfigBuildService.Instance.GetBuildLevel(BUILD_TYPE.AIRPORT) is not { } levels)
            return;
        using var rows = levels.Values.GetEnumerator();
        for (var i = 0; i < listData.Length; i++)
            while (rows.MoveNext())
                if (rows.Current.PlaneNum == i + 1)
                {
                    listData[i].SetBuildOpenLv(rows.Current.Level);
                    break;
                }
    }
}
