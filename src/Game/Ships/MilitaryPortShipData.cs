using Saltmere.Core.Data;
using Saltmere.Game.Crew;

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
    public int CaptainQuality;

    /// <summary>Her captain's picture, and the badge of the first rank.</summary>
    public string CaptainHead = "";
    public string CaptainRank = "";

    /// <summary>The player's name for her, or that of her class.</summary>
    public string Name = "";

    public string Icon = "";

    /// <summary>Bound to a port or to a resource island.</summary>
    public bool IsUsed;

    public bool IsDamage;
    public bool IsNotWeapon;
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
        var captains = ConfigCaptainService.Instance;
        if (
            captains.GetCaptainInfo(DataPool.Instance.captainDataMgr.GetCaptainType(Captain)) is
            { } captain
        )
            (CaptainQuality, CaptainHead, CaptainRank) = (
                captain.Quality,
                captain.HeadIcon3,
                captains.GetCaptainRankIcon(1)
            );
        Name = data.ShownName;
        Icon = configData?.Icon ?? "";
        IsUsed = data.IsUse(ShipUseType.PORT_USE) || data.IsUse(ShipUseType.RES_ISLAND_USE);
        IsDamage = data.IsDamage();
        IsNotWeapon = data.IsNotWeapon();
        Level = configData?.Level ?? 0;
        CurrentHp = data.Hp;
        TotalHp = data.TotalHp;
        RepairEndTime = data.RepairEndTime;
        IsLock = data.IsLock;
        SkinID = data.GetSkinData().SkinTypeId;
        Modify_Lv = data.Modify_Lv;
    }
}
