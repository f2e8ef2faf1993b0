using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The fleet that is being put together: who stands on which of the nine places, from 1, and what that weighs. All views
/// of it show it and change it here. A change shows when the server has told the fleet anew.
/// </summary>
public static class FleetPlan
{
    /// <summary>The player's fleet, or the defence of an island, as he has ordered it last.</summary>
    public static IReadOnlyList<FleetShipItemData> Ships =>
        Fleets.Ordered is { } ordered && ordered.Number == Shown ? ordered.Ships
        : IsDefence ? Screen.Defend_Ship_List
        : OwnShips;

    /// <summary>The player's own fleet, whatever is shown.</summary>
    public static IReadOnlyList<FleetShipItemData> OwnShips =>
        Fleets.GetFleetShipItemList(Screen.NowFleetIndex) ?? [];

    public static int Load => LoadOf(Ships);

    public static int Limit => Screen.MaxFleetCost;

    public static int Power => PowerOf(Ships);

    /// <summary>
    /// How strong the best of the player's fleets is as it lies there, in a colour that tells whether that is enough. A ship
    /// counts with what is left of her hull; those that are sunk or away don't.
    /// </summary>
    public static string Compare(int enemy)
    {
        var (power, full) = Enumerable
            .Range(0, Const.FLEET_NUM)
            .Select(fleet =>
            {
                var ships = (Fleets.GetFleetShipItemList(fleet) ?? []).Where(CanFight);
                return (Power: ships.Sum(PresentPowerOf), Full: PowerOf(ships));
            })
            .Max();
        return StringColor.GetStringColor(
            Localization.Instance.GetStringFormat(
                power < full ? Language.YOUR_FLEET_DAMAGED : Language.YOUR_FLEET_POWER,
                power.ToCurrencyFormat()
            ),
            power < enemy ? "E0533D" : "5CC08A"
        );
    }

    /// <summary>What an attack with the player's own fleet costs.</summary>
    public static int Oil =>
        IsFree
            ? 0
            : FleetOil.Of([
                .. OwnShips.Select(ship =>
                    ShipDataInfoManager.Instance.GetNowShipLoad(ship.FleetShipId)
                ),
            ]);

    private static bool IsFree =>
        Screen
            is {
                NowShipFleetType: ShipFleetType.CarbonAttack,
                CurrentCarboneAttackId: CampaignFight.Endless
            };

    /// <summary>0 when all are taken.</summary>
    public static int FreePlace =>
        Enumerable.Range(1, Const.FLEET_SHIP_NUM).FirstOrDefault(place => At(place) == null);

    /// <summary>The present fleet's, counted from 1.</summary>
    private static int Number => Screen.NowFleetIndex + 1;

    /// <inheritdoc cref="OrderedFleet.Number"/>
    private static int Shown => IsDefence ? 0 : Number;

    private static FleetDataManager Fleets => DataPool.Instance.fleetDataMgr;

    private static UIShipFleetManager Screen => UIShipFleetManager.Instance;

    private static bool IsDefence => Screen.NowShipFleetType == ShipFleetType.ResIslandDefend;

    public static FleetShipItemData? At(int place) =>
        Ships.FirstOrDefault(ship => ship.FleetPosition == place);

    public static bool IsShipUsing(int shipId) => Ships.Any(ship => ship.FleetShipId == shipId);

    public static int LoadOf(IEnumerable<FleetShipItemData> ships) =>
        ships.Sum(ship => ShipDataInfoManager.Instance.GetNowShipLoad(ship.FleetShipId));

    public static int PowerOf(IEnumerable<FleetShipItemData> ships) =>
        ships.Sum(ship => ShipDataInfoManager.Instance.GetShipPower(ship.FleetShipId));

    /// <summary>
    /// Gives a ship a place. Who stands there gets hers; a ship that comes from outside takes the nearest free place then, and
    /// puts the other one out only where the fleet is full or can't carry both. What is too heavy is refused, unless it is
    /// lighter than before.
    /// </summary>
    /// <param name="isWhole">Names the whole fleet to the server, not only the ships that change.</param>
    /// <param name="refused">Comes when the server has said no, or nothing at all.</param>
    public static bool Put(
        int shipId,
        int place,
        bool isWhole = false,
        Action? done = null,
        Action? refused = null
    )
    {
        if (place < 1 || place > Const.FLEET_SHIP_NUM)
        {
            UITipUtil.ShowEx(Language.FLEETSHIP_FULL);
            return false;
        }
        if (At(place)?.FleetShipId == shipId)
            return false;
        place = PlaceFor(shipId, place);
        var (there, former) = (At(place), PlaceOf(shipId));
        List<(int Ship, int Place)> after =
        [
            .. Ships
                .Where(ship => ship.FleetShipId != shipId && ship != there)
                .Select(ship => (ship.FleetShipId, ship.FleetPosition)),
            (shipId, place),
        ];
        if (there != null && former != 0)
            after.Add((there.FleetShipId, former));
        if (ShipIsOverWeight(after.Select(ship => ship.Ship)))
        {
            TellOverload(
                after.Sum(ship => ShipDataInfoManager.Instance.GetNowShipLoad(ship.Ship)) - Limit
            );
            return false;
        }
        List<(int Ship, int Place)> named = [(shipId, place)];
        if (there != null)
            named.Add((there.FleetShipId, place));
        Send(after, isWhole ? null : named, 1, done, refused);
        return true;
    }

    /// <summary>Where a ship comes to stand that is put on a place.</summary>
    internal static int PlaceFor(int shipId, int place) =>
        At(place) != null
        && PlaceOf(shipId) == 0
        && NearestFree(place) is not 0 and var free
        && !ShipIsOverWeight(Ships.Select(ship => ship.FleetShipId).Append(shipId))
            ? free
            : place;

    /// <summary>0 for a ship that isn't in the fleet.</summary>
    private static int PlaceOf(int shipId) =>
        Ships.FirstOrDefault(ship => ship.FleetShipId == shipId)?.FleetPosition ?? 0;

    /// <summary>Says by how much a fleet is too heavy, and what helps.</summary>
    public static void TellOverload(int overload) => UITipUtil.Show(DescribeOverload(overload));

    public static string DescribeOverload(int overload) =>
        Localization.Instance.GetStringFormat(Language.MAX_TONNAGE, Math.Max(0, overload));

    /// <summary>Whether ships are too many tons for a fleet. What weighs less than the fleet does now may always come.</summary>
    public static bool ShipIsOverWeight(IEnumerable<int> ships)
    {
        var load = ships.Sum(ShipDataInfoManager.Instance.GetNowShipLoad);
        return load > Limit && load > Load;
    }

    public static void Remove(int shipId, bool isWhole = false, Action? done = null)
    {
        if (Ships.FirstOrDefault(ship => ship.FleetShipId == shipId) is not { } leaving)
            return;
        Send(
            [
                .. Ships
                    .Where(ship => ship != leaving)
                    .Select(ship => (ship.FleetShipId, ship.FleetPosition)),
            ],
            isWhole ? null : [(shipId, leaving.FleetPosition)],
            0,
            done
        );
    }

    /// <summary>Ahead of an attack, passes on from a fleet with ships away to the first that is all in port.</summary>
    public static void ChooseFleetAtHome()
    {
        var home = Fleets.ListFleetItem.FindIndex(fleet =>
            fleet.ListFleetItmeShip is { Count: > 0 } ships && !ships.Exists(IsAway)
        );
        if (home >= 0 && OwnShips.Any(IsAway))
            Screen.NowFleetIndex = home;
    }

    /// <summary>The player's own fleets in which a ship sails, counted from 1.</summary>
    public static List<int> FleetsOf(int shipId) =>
        [
            .. Enumerable
                .Range(1, Const.FLEET_NUM)
                .Where(fleet => Fleets.GetFleetShipItemData(fleet - 1, shipId) != null),
        ];

    /// <summary>Takes a ship out of all of the player's own fleets.</summary>
    public static void Withdraw(int shipId, Action done) =>
        Withdraw(shipId, new Queue<int>(FleetsOf(shipId)), done);

    private static void Withdraw(int shipId, Queue<int> fleets, Action done)
    {
        if (!fleets.TryDequeue(out var fleet))
        {
            done();
            return;
        }
        var place = Fleets.GetFleetShipItemData(fleet - 1, shipId);
        SendFleetSetRequest(
            GetJsonData(fleet, [(shipId, place?.FleetPosition ?? 1)], 0),
            () => Withdraw(shipId, fleets, done)
        );
    }

    /// <summary>The places stand in rows of three; of two that are as near the later one counts. 0 when all are taken.</summary>
    private static int NearestFree(int place)
    {
        const int row = 3;
        return Enumerable
            .Range(1, Const.FLEET_SHIP_NUM)
            .Where(each => At(each) == null)
            .Reverse()
            .DefaultIfEmpty()
            .MinBy(each =>
                Math.Pow((each - 1) % row - (place - 1) % row, 2)
                + Math.Pow((each - 1) / row - (place - 1) / row, 2)
            );
    }

    private static bool IsAway(FleetShipItemData ship) =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ship.FleetShipId)?.Elsewhere > 0;

    private static bool CanFight(FleetShipItemData ship) =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ship.FleetShipId) is { Elsewhere: 0 } found
        && !found.IsDamage();

    private static int PresentPowerOf(FleetShipItemData ship)
    {
        var values = ShipDataInfoManager.Instance;
        return values.GetShipPower(ship.FleetShipId) * values.GetShipHpLoss(ship.FleetShipId) / 100;
    }

    /// <param name="after">Who stands where then.</param>
    /// <param name="named">The ships that come or go; null to name the whole fleet.</param>
    /// <param name="isInstall">1 when they come, 0 when they go.</param>
    private static void Send(
        List<(int Ship, int Place)> after,
        List<(int Ship, int Place)>? named,
        int isInstall,
        Action? done,
        Action? refused = null
    )
    {
        if (named == null)
            (done, refused) = ShowAhead(after, done, refused);
        if (IsDefence)
        {
            SentResIslandDefRequest(
                named == null
                    ? new JsonData { ["ship_list"] = Describe(after) }
                    : GetJsonData(Number, named, isInstall),
                after,
                done,
                refused
            );
            return;
        }
        SendFleetSetRequest(
            GetJsonData(Number, named ?? after, named == null ? null : isInstall),
            done,
            refused
        );
    }

    /// <summary>Until the server has told a whole fleet, the player sees what he has ordered, and the next order builds on it.</summary>
    private static (Action Done, Action Refused) ShowAhead(
        List<(int Ship, int Place)> after,
        Action? done,
        Action? refused
    )
    {
        var ordered = new OrderedFleet(Shown, Read(Describe(after).Items));
        Fleets.Ordered = ordered;
        return (
            () =>
            {
                ordered.IsAgreed = true;
                // The answer has told the islands' defence already.
                if (ordered.Number == 0)
                    Forget();
                done?.Invoke();
            },
            () =>
            {
                Forget();
                refused?.Invoke();
            }
        );

        void Forget()
        {
            if (Fleets.Ordered == ordered)
                Fleets.Ordered = null;
        }
    }

    private static JsonData GetJsonData(
        int fleet,
        List<(int Ship, int Place)> ships,
        int? isInstall
    )
    {
        var body = new JsonData { ["fleet_index"] = fleet, ["fleet_ship_list"] = Describe(ships) };
        if (isInstall is { } way)
            body["is_install"] = way;
        return body;
    }

    private static void SendFleetSetRequest(JsonData body, Action? done, Action? refused = null) =>
        new FleetSetRequest
        {
            OnSuccess = _ => done?.Invoke(),
            OnError = _ => ShowAgain(refused),
            OnFail = () => ShowAgain(refused),
        }.SetFleet(body);

    /// <summary>What was refused may stand on the screen already.</summary>
    private static void ShowAgain(Action? refused)
    {
        refused?.Invoke();
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnFleet);
    }

    private static void SentResIslandDefRequest(
        JsonData body,
        List<(int Ship, int Place)> after,
        Action? done,
        Action? refused
    )
    {
        body["island_id"] = Screen.ConfigDefendIslandId;
        new BaseRequest
        {
            OnSuccess = reply =>
            {
                Screen.Defend_Ship_List = Read(
                    JsonUtil.GetJsonList(reply.JsonObject, "ship_data_list")
                        ?? Describe(after).Items
                );
                done?.Invoke();
                Screen.OnResIslandDefFleetChanageEvent?.Invoke();
            },
            OnError = _ => ShowAgain(refused),
            OnFail = () => ShowAgain(refused),
        }.Request(ProtocolRoute.RES_ISLAND_FLEET_SET_DEF_FLEET, body);
    }

    private static JsonData Describe(IEnumerable<(int Ship, int Place)> ships) =>
        JsonData.NewArray(
            ships.Select(ship => new JsonData
            {
                ["ship_id"] = ship.Ship,
                ["position"] = ship.Place,
                ["ship_type"] = DataPool.Instance.shipDataMgr.GetShipItemData(ship.Ship)?.Type ?? 0,
            })
        );

    internal static List<FleetShipItemData> Read(IEnumerable<JsonData> sent) =>
        [
            .. sent.Select(entry =>
            {
                var ship = new FleetShipItemData();
                ship.Init(entry);
                return ship;
            }),
        ];
}
