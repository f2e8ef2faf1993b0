using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A fleet of a corps.</summary>
public sealed class GuildCorpsFleetItemData
{
    public int Index;
    public int Uid;

    /// <summary>Its number among its owner's fleets.</summary>
    public int FleetIndex;
    public int CorpsId;
    public bool IsDef;
    public int MoveEndTime;
    public int Power;
    public int iUnitStatus;
    public int StrongholdTarget;
    public int StrongholdNow;
    public List<ShipItemData> ListFleetShip = [];
    public string UserNmae = "";

    public bool IsRepairing => ListFleetShip.Exists(ship => ship.IsRepairing);

    public bool NeedRepair => ListFleetShip.Exists(ship => ship.NeedRepair);

    public void Init(JsonData? jsonObj)
    {
        Index = JsonUtil.GetInt32(jsonObj, "_id", Index);
        Uid = JsonUtil.GetInt32(jsonObj, "uid", Uid);
        FleetIndex = JsonUtil.GetInt32(jsonObj, "fleet_index", FleetIndex);
        CorpsId = JsonUtil.GetInt32(jsonObj, "corps_id", CorpsId);
        IsDef = JsonUtil.GetBool(jsonObj, "is_def", IsDef);
        MoveEndTime = JsonUtil.GetInt32(jsonObj, "end_time", MoveEndTime);
        Power = JsonUtil.GetInt32(jsonObj, "fight_power", Power);
        iUnitStatus = JsonUtil.GetInt32(jsonObj, "move_status", iUnitStatus);
        StrongholdTarget = JsonUtil.GetInt32(jsonObj, "stronghold_target", StrongholdTarget);
        StrongholdNow = JsonUtil.GetInt32(jsonObj, "stronghold_now", StrongholdNow);
        UserNmae = JsonUtil.GetString(jsonObj, "user_name", UserNmae)!;
        if (jsonObj?.Has("ship_list") != true)
            return;
        ListFleetShip.Clear();
        foreach (var entry in JsonUtil.GetValues(jsonObj, "ship_list"))
        {
            var ship = new ShipItemData();
            ship.Init(entry);
            ListFleetShip.Add(ship);
        }
    }

    public sealed class ShipItemData
    {
        /// <summary>Her row.</summary>
        public int Type;
        public int Cost;
        public string Name = "";
        public int Power;
        public int Hp;
        public int RepairEndTime;

        public bool IsRepairing => RepairEndTime > TimeSync.Instance.GetServerTime();

        public bool NeedRepair => Row is { } row && Hp < row.Hp;

        public Sprite? Icon =>
            Row is { } row
                ? AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_SHIP, row.Icon)
                : null;

        public Sprite? KindIcon =>
            Row is { } row && ConfigManager.GetInstance().ShipKind().GetItem(row.Kind) is { } kind
                ? AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_SHIPTYPE, kind.Icon)
                : null;

        public Sprite? Quality =>
            Row is { } row ? UIQualityIconManage.Instance.GetEquipBoxIcon(row.Quality) : null;

        private ConfigItemShip? Row => ConfigShipService.Instance.GetShipInfo(Type);

        public void Init(JsonData? jsonObject)
        {
            Type = JsonUtil.GetInt32(jsonObject, "type", 0);
            Cost = JsonUtil.GetInt32(jsonObject, "weight", 0);
            Name = JsonUtil.GetString(jsonObject, "name", "")!;
            Power = JsonUtil.GetInt32(jsonObject, "fight_power", 0);
            Hp = JsonUtil.GetInt32(jsonObject, "hp", 0);
            RepairEndTime = JsonUtil.GetInt32(jsonObject, "repair_end_time", 0);
        }
    }
}
