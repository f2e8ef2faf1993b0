using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Items;

/// <summary>Answers what a type of plane is, and what the player's own planes are worth.</summary>
public sealed class ConfigPlaneService
{
    private static ConfigPlaneService? s_ConfigPlaneService;

    public static ConfigPlaneService Instance
    {
        get => s_ConfigPlaneService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemPlane> GetConfig() =>
        ConfigManager.GetInstance().Plane().GetConfig();

    public ConfigItemPlane? GetPlaneInfo(int id) => ConfigManager.GetInstance().Plane().GetItem(id);

    public int GetQuality(int id) => GetPlaneInfo(id)?.Quality ?? 0;

    public int GetFightCapacity(int id) => GetPlaneInfo(id)?.FightCapacity ?? 0;

    /// <summary>What a plane adds to the load of its carrier.</summary>
    public int GetLoad(int id) => GetPlaneInfo(id)?.Weight ?? 0;

    public JsonData? GetPlaneProductResAdd(int lv) => Production(lv)?.ResAdd;

    public JsonData? GetPlaneProductResNeed(int lv) => Production(lv)?.ResNeed;

    public JsonData? GetPlaneProductGroup(int lv) => Production(lv)?.Group;

    /// <summary>A plane of the player's own, also while another player's dock is shown.</summary>
    public BagPlaneItemData? GetPlaneItemData(int PlaneId)
    {
        var plane = DataPool.Instance.bagDataMgr.ListPlaneItem.Find(item =>
            item.PlaneId == PlaneId
        );
        if (plane == null)
            DebugHelp.LogError("Current Not Find Plane PlaneId:{0}", PlaneId);
        return plane;
    }

    /// <summary>A copy of a type's row with what the modifications of a plane and of its ship add.</summary>
    public ConfigItemPlane? GetAdditionPlaneInfo(int type, int planeId)
    {
        var row = GetPlaneInfo(type)?.Clone();
        if (row == null)
            return null;
        if (DataPool.Instance.bagDataMgr.GetPlaneItemData(planeId) is { } plane)
            Modifications.Apply(
                row,
                BagBeenUsedManager.Instance.IsPlaneBeenUsed(planeId),
                row.StrengthenBuffId,
                plane.Modify_Lv,
                BagType.Type.Plane,
                plane.PlaneData?.PlaneType ?? 0
            );
        else
            DebugHelp.LogApp("[Error] BagPlaneItemData No this Planeid:{0}", planeId);
        return row;
    }

    private static ConfigItemPlaneProductPoint? Production(int lv) =>
        ConfigManager.GetInstance().PlaneProductPoint().GetItem(lv);
}
