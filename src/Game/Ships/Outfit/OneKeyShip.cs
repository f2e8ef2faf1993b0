using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>Fills all free places of a ship with the best that she can carry, in one order, or empties all of them.</summary>
public sealed class OneKeyShip : OneKeyProcessBase
{
    private static readonly FittingPlace[] places =
    [
        FittingPlace.MainGuns,
        FittingPlace.SecondaryGuns,
        FittingPlace.Torpedoes,
        FittingPlace.Planes,
        FittingPlace.Equipment,
    ];

    public override void SendRequest(int id)
    {
        if (ShipRoom.Of(id) is not { } room)
            return;
        var pass = new Pass(room);
        if (!pass.Choose())
        {
            UITipUtil.ShowEx(Language.NOT_EQUIP);
            return;
        }
        if (pass.Body.Has("captain_id"))
            CaptainProcess.Greet(DataPool.Instance.captainDataMgr.GetBoardingCaptainID());
        var request = new ShipSetRequest();
        request.OneKeySetEquip(pass.Body);
        request.OnSuccess = _ =>
        {
            ShowTip(new([Localization.Instance.GetString(Language.FITTED_FOR_KIND), .. pass.Tips]));
            ShowEffect();
        };
    }

    public override bool CanFill(int ship) =>
        ShipRoom.Of(ship) is { } room && new Pass(room).Choose();

    public override void SendUninstallRequest(int shipID)
    {
        if (Find(shipID) is not { } ship)
            return;
        var tips = new List<string>();
        if (ship.Captain != 0)
            tips.Add(CaptainProcess.Tell(Language.TIP_UNINSTALL, ship.Captain));
        foreach (var sailor in ship.SailorList.Where(sailor => sailor != 0))
            tips.Add(SailorProcess.Tell(Language.TIP_UNINSTALL, sailor));
        var fitted = places.Select(place => (place, Ids: place.Fitted(ship).ToList())).ToList();
        foreach (var (place, ids) in fitted)
            tips.AddRange(
                ids.Select(place.Find)
                    .OfType<FittingThing>()
                    .Select(thing => thing.Tell(Language.TIP_UNINSTALL))
            );
        if (tips.Count == 0)
        {
            UITipUtil.ShowEx(Language.NO_NEED_TO_UNINSTALL);
            return;
        }
        var request = new ShipSetRequest();
        request.OneKeyUninstall(shipID);
        request.OnSuccess = _ =>
        {
            foreach (var (place, ids) in fitted)
                ids.ForEach(thing => place.Release(ship, thing));
        };
        TellRemoved(request, tips);
    }

    /// <summary>One choice for the whole ship: each step leaves the room that those before it haven't taken.</summary>
    private sealed class Pass(ShipRoom room)
    {
        private readonly OneKeyManager manager = new() { IsShowTip = false };
        private readonly int kind = room.Row.Kind;
        private int most = room.Most;
        private int added;
        private List<int> used = [];
        private Queue<string> tips = [];

        public JsonData Body { get; } = new() { ["ship_id"] = room.Ship.ShipId };

        public Queue<string> Tips => tips;

        /// <summary>False when nothing was found. The crew comes first, since it lets the ship carry more.</summary>
        public bool Choose()
        {
            ChooseCrew();
            Action[] steps = kind switch
            {
                ShipType.AircraftCarrier => [ChoosePlanes, ChooseEquipment, ChooseSecondaryGuns],
                ShipType.BattleShip =>
                [
                    ChooseMainGuns,
                    ChooseSecondaryGuns,
                    ChooseEquipment,
                    ChoosePlanes,
                ],
                ShipType.Cruiser =>
                [
                    ChooseSecondaryGuns,
                    ChooseTorpedoes,
                    ChooseMainGuns,
                    ChooseEquipment,
                    ChoosePlanes,
                ],
                ShipType.Chaser =>
                [
                    ChooseTorpedoes,
                    ChooseSecondaryGuns,
                    ChooseMainGuns,
                    ChooseEquipment,
                ],
                _ => [],
            };
            foreach (var step in steps)
                step();
            return Body.Count > 1;
        }

        private void ChooseCrew()
        {
            var more = 0;
            if (
                room.Ship.Captain == 0
                && manager.GetCaptain(kind, room.Row.Id, ref more, ref tips, false)
                    is not 0
                        and var captain
            )
                Body["captain_id"] = captain;
            most += more;
            var chosen = manager.GetSailor(room.Ship.SailorList, room.Row.SailorTypeList, ref tips);
            Take("sailor_list", chosen);
            foreach (var id in chosen.Elements())
                if (DataPool.Instance.sailorDataMgr.GetSailorItemData(id.ToInt32()) is { } sailor)
                    most +=
                        ConfigSailorService
                            .Instance.GetSailorLevelInfo(sailor.SailorType, sailor.SailorLv)
                            ?.Load
                        ?? 0;
        }

        private void ChooseMainGuns() =>
            Take(
                "main_gun_list",
                manager.GetMainGunAddLoad(
                    kind,
                    Count(FittingPlace.MainGuns),
                    room.Ship.MainGunList,
                    most,
                    room.Carried,
                    ref added,
                    ref used,
                    ref tips
                )
            );

        private void ChooseSecondaryGuns() =>
            Take(
                "secondary_gun_list",
                manager.GetSecondaryGunAddLoad(
                    room.Ship.ShipId,
                    kind,
                    Count(FittingPlace.SecondaryGuns),
                    room.Ship.SecondaryGunList.Count,
                    most,
                    room.Carried,
                    ref added,
                    ref used,
                    ref tips
                )
            );

        private void ChooseTorpedoes() =>
            Take(
                "torpedo_list",
                manager.GetTorpedo(
                    Count(FittingPlace.Torpedoes),
                    room.Ship.TorpeodList.Count,
                    most,
                    room.Carried,
                    ref added,
                    ref tips
                )
            );

        private void ChooseEquipment() =>
            Take(
                "equip_id_list",
                manager.GetEquip(
                    kind,
                    Count(FittingPlace.Equipment),
                    room.Ship.EquipList.Count,
                    ref most,
                    room.Carried,
                    ref added,
                    ref tips
                )
            );

        private void ChoosePlanes() =>
            Take(
                "plane_id_list",
                manager.GetPlane(
                    kind,
                    Count(FittingPlace.Planes),
                    room.Ship.PlaneList.Count,
                    most,
                    room.Carried,
                    ref added,
                    ref tips
                )
            );

        private int Count(FittingPlace place) => place.Count(room.Ship, room.Row, room.Addition);

        private void Take(string key, JsonData? chosen)
        {
            if (chosen is { Count: > 0 })
                Body[key] = chosen;
        }
    }
}
