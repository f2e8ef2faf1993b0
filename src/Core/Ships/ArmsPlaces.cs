using Saltmere.Core.Data;

namespace Saltmere.Core.Ships;

/// <summary>How many places a ship has for arms of a kind, with those that research adds.</summary>
public static class ArmsPlaces
{
    public static int MainGuns(ConfigItemShip row) => row.MainGunNum;

    public static int SecondaryGuns(ConfigItemShip row, ShipAdditionData more) =>
        row.SecondaryGunNum + more.SecondGunNum;

    public static int Torpedoes(ConfigItemShip row, ShipAdditionData more) =>
        row.TorpedoNum + more.TorpedoNum;

    public static int Planes(ConfigItemShip row, ShipAdditionData more) =>
        row.PlaneNum + more.PlaneNum;
}
