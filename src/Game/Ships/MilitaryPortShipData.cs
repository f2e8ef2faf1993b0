using Saltmere.Core.Data;

namespace Saltmere.Game.Ships;

/// <summary>A ship as the lists of the naval port show it.</summary>
public sealed class MilitaryPortShipData
{
    public int ID;
    public int Quality;
    public int shipType;
    public int Power;
    public int Load;
    public int Captain;

    /// <summary>The player's name for her, or that of her class.</summary>
    public string Name = "";

    public string Icon = "";

    /// <summary>Bound to a port or to a resource island.</summary>
    public bool IsUsed;

    public bool IsDamage;
    public int Level;
    public int CurrentHp;
    public int TotalHp;

    /// <summary>Server seconds.</summary>
    public int RepairEndTime;

    public bool IsLock;
    public int SkinID;
    public int Modify_Lv;

    public void Init(ShipItemData data, ConfigItemShip? configData)
    {
        ID = data.ShipId;
        Quality = configData?.Quality ?? 0;
        shipType = configData?.Kind ?? 0;
        Power = ShipDataInfoManager.Instance.GetShipPower(data);
        Load = ShipDataInfoManager.Instance.GetNowShipLoad(data);
        Captain = data.Captain;
        Name = data.Name != "" ? data.Name : configData?.ShipName ?? "";
        Icon = configData?.Icon ?? "";
        IsUsed = data.IsUse(ShipUseType.PORT_USE) || data.IsUse(ShipUseType.RES_ISLAND_USE);
        IsDamage = data.Hp < 1;
        Level = configData?.Level ?? 0;
        CurrentHp = data.Hp;
        TotalHp = data.TotalHp;
        RepairEndTime = data.RepairEndTime;
        IsLock = data.IsLock;
        SkinID = data.GetSkinData().SkinTypeId;
        Modify_Lv = data.Modify_Lv;
    }
}
