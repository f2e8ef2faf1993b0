using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>The strongest ship that lacks people while nobody ashore could fill the place; null when none does.</summary>
internal static class Vacancies
{
    public static ShipItemData? WithoutCaptain() =>
        DataPool.Instance.captainDataMgr.ListCaptainItem.Exists(captain => !captain.IsUsed)
            ? null
            : Strongest(ship => ship.Captain == 0);

    public static ShipItemData? WithoutSailors() =>
        DataPool.Instance.sailorDataMgr.ListSailorItem.Exists(sailor => !sailor.IsUsed)
            ? null
            : Strongest(ship => ship.SailorList.TrueForAll(id => id == 0));

    private static ShipItemData? Strongest(Predicate<ShipItemData> isMeant) =>
        DataPool.Instance.shipDataMgr.ListShipItem.FindAll(isMeant).MaxBy(ship => ship.FightPower);
}
