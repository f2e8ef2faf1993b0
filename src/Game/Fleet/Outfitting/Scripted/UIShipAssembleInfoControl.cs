using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>Ten values of a ship, with what her outfit adds.</summary>
public sealed class UIShipAssembleInfoControl : Component
{
    // Rows of the table AbilityInFor.
    private const int Power = 1;
    private const int Hp = 3;
    private const int Armor = 5;
    private const int SeaAttack = 8;
    private const int AirAttack = 9;
    private const int Torpedo = 13;
    private const int Radar = 17;
    private const int Agility = 26;
    private const int Speed = 33;
    private const int Load = 37;

    public SceneObject? infoPanel;
    public UIArmsCommonAttrCell? cellObj;

    /// <summary>One that the dock can show, another player's too.</summary>
    [Derived]
    public int ShipId { get; set; }

    public void InitInfo()
    {
        var ship = DataPool.Instance.shipDataMgr.GetDockShipItemData(ShipId);
        if (
            ShipRoom.Of(ship) is { } room
            && UIShipAssembleManage.Instance.GetShipInfo(ship) is { } info
        )
            cellObj!.Show(GetValues(room, info), infoPanel!);
    }

    private static ArmsValue[] GetValues(ShipRoom room, ShipAssembleInfoData info) =>
        [
            new(Power, room.Ship.IsView ? info.Power + info.AddPower : room.Ship.FightPower),
            new(Hp, info.Hp) { More = info.AddHp },
            new(Armor, info.Def) { More = info.AddDef },
            new(SeaAttack, info.SeaAttack + info.AddSeaAttack),
            new(AirAttack, info.AirAttack + info.AddAirAttack),
            new(Torpedo, info.AddBedSpeed, info.BedAttack + info.AddBedAttack),
            new(Radar, info.Radar) { More = info.AddRadar },
            new(Agility, info.Agility) { More = info.AddAgility },
            new(Speed, info.Speed) { More = info.AddSpeed },
            new(Load, room.Carried, room.Most),
        ];
}

/// <summary>The captain of the ship that a script fits out; a tap asks to send him ashore.</summary>
public sealed class UIShipAssembleCaptianInfoControl : Component
{
    public UIShipDispositionCaptainInfo? captain;

    /// <summary>0 for none.</summary>
    [Derived]
    public int CaptianId { get; set; }

    [Derived]
    public Action<int>? OnCaptainDownEvent { get; set; }

    public void InitInfo() =>
        captain!.Show(DataPool.Instance.captainDataMgr.GetCaptainItemData(CaptianId));

    public void OnBtnCaptainDownClick()
    {
        if (CaptianId != 0)
            OnCaptainDownEvent?.Invoke(CaptianId);
    }

    protected override void OnStarted() => captain!.OnCaptainEvent = OnBtnCaptainDownClick;
}
