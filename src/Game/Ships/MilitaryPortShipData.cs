using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Ships;

/// <summary>A ship as the lists of the naval port show it.</summary>
public sealed class MilitaryPortShipData(ShipItemData ship)
{
    public int ID = ship.ShipId;
    public string Name = ship.Name;
    public string Icon = ship.ShipConfig?.Icon ?? "";
    public int Quality = ship.ShipConfig?.Quality ?? 0;
    public int shipType = ship.ShipConfig?.Kind ?? 0;
    public int Level = ship.Lv;
    public int Power = ship.FightPower;
    public int Load = ConfigShipService.Instance.GetLoad(ship.Type);
    public int Captain = ship.Captain;
    public bool IsDamage = ship.Hp < 1;
    public bool IsUsed = ship.IsUse();
    public int SkinID = ship.GetSkinData().SkinTypeId;
}
