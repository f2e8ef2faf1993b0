using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>
/// Chooses the best free things for the empty places of a ship, as many as she can carry. What is chosen is told in the
/// queue; where nothing can be, a tip says why.
/// </summary>
public sealed partial class OneKeyManager
{
    public bool IsShowTip = true;

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    /// <summary>The best free captain; 0 for none.</summary>
    /// <param name="shipID">The Id of the ship's row.</param>
    /// <param name="addLoad">Becomes what he lets the ship carry more.</param>
    /// <param name="isTypeOrId">Whether his type is wanted, not his id.</param>
    public int GetCaptain(
        int iShipType,
        int shipID,
        ref int addLoad,
        ref Queue<string> strQueue,
        bool isTypeOrId
    )
    {
        var captains = DataPool.Instance.captainDataMgr;
        var best = captains
            .ListCaptainItem.Where(captain => !captain.IsUsed)
            .OrderByDescending(captain => captain.FightCapacity)
            .ThenByDescending(captain => captain.CaptainQuality)
            .ThenByDescending(captain => captain.CaptainLv)
            .FirstOrDefault();
        if (best == null)
            return 0;
        strQueue.Enqueue(
            FittingThing.Tell(Language.TIP_EQUIP, best.CaptainName, best.CaptainQuality)
        );
        addLoad = GetCaptainAddLoad(best, shipID);
        captains.SetBoardingCaptionType(best.CaptainType);
        return isTypeOrId ? best.CaptainType : best.CaptainId;
    }

    /// <summary>What a captain lets a type of ship carry more, by his level and his stars.</summary>
    public int GetCaptainAddLoad(CaptainItemData data, int id)
    {
        var service = ConfigCaptainService.Instance;
        if (
            service.GetCaptainLevelInfo(data.CaptainType, data.CaptainLv) is not { } level
            || ConfigManager.GetInstance().Ship().GetItem(id) is not { } hull
        )
            return 0;
        var make = new ShipMake(hull)
        {
            StarBuffs = CaptainStars.GetIds(service.GetCaptainInfo(data.CaptainType), data.StarNum),
        };
        StarBuff[] buffs = [.. CaptainStars.Get(ConfigManager.GetInstance(), make)];
        return level.Load + CaptainStars.GetShipRaise(buffs, "load", hull.Cost);
    }

    /// <summary>Four ids, 0 where a place stays as it is; null when nobody comes.</summary>
    public JsonData? GetSailor(
        List<int> sailorList,
        JsonData? sailorTypeList,
        ref Queue<string> strQueue
    )
    {
        var sailors = DataPool.Instance.sailorDataMgr.ListSailorItem;
        if (sailors.Count == 0)
            return Refuse(Language.NOT_SAILOR);
        var places = Enumerable
            .Range(0, Math.Min(sailorTypeList?.Count ?? 0, ShipItemData.SailorKindNum))
            .Where(place => sailorList.ElementAtOrDefault(place) == 0)
            .ToList();
        if (places.Count == 0)
            return Refuse(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL);
        var chosen = new int[ShipItemData.SailorKindNum];
        foreach (var place in places)
        {
            var best = sailors
                .Where(sailor =>
                    !sailor.IsUsed
                    && ConfigManager.GetInstance().Sailor().GetItem(sailor.SailorType)?.SailorType
                        == place + 1
                )
                .OrderByDescending(sailor => sailor.FightCapacity)
                .ThenByDescending(sailor => sailor.SailorQuality)
                .ThenByDescending(sailor => sailor.SailorLv)
                .FirstOrDefault();
            if (best == null)
                continue;
            chosen[place] = best.SailorId;
            strQueue.Enqueue(
                FittingThing.Tell(Language.TIP_EQUIP, best.SailorName, best.SailorQuality)
            );
        }
        return Array.TrueForAll(chosen, id => id == 0)
            ? null
            : JsonData.NewArray(chosen.Select(id => (JsonData)id));
    }

    /// <summary>Carriers take no main guns. Battleships like them big, chasers small, cruisers middling.</summary>
    /// <param name="usedList">Guns that this pass has chosen already.</param>
    public JsonData? GetMainGunAddLoad(
        int iShipType,
        int maxGunNum,
        List<ShipGunItemData> gunList,
        int maxCost,
        int currentLoad,
        ref int addLoad,
        ref List<int> usedList,
        ref Queue<string> strQueue
    )
    {
        Comparison<Choice>? order = iShipType switch
        {
            ShipType.BattleShip => SortBattleShip,
            ShipType.Cruiser => SortCruiser,
            ShipType.Chaser => SortChaser,
            _ => null,
        };
        if (order == null)
            return null;
        var guns = new List<BagAllItemData>();
        Bag.GetMainGunList(guns);
        var free = new Queue<int>(
            Enumerable
                .Range(1, Math.Max(0, maxGunNum))
                .Except(gunList.Select(gun => gun.Position))
                .Take(Math.Max(0, maxGunNum - gunList.Count))
        );
        return Choose(
            Sort(guns.Select(Choice.Of), order),
            free.Count,
            ref maxCost,
            currentLoad,
            ref addLoad,
            usedList,
            strQueue,
            Language.NOT_EQUIP,
            gun => new JsonData
            {
                ["gun_id"] = gun.Id,
                ["type"] = gun.Type,
                ["position"] = free.Dequeue(),
            }
        );
    }

    /// <summary>Battleships prefer guns that fit all places, cruisers and chasers others; carriers take both in turn.</summary>
    public JsonData? GetSecondaryGunAddLoad(
        int shipID,
        int iShipType,
        int maxGunNum,
        int gunNum,
        int maxCost,
        int currentLoad,
        ref int addLoad,
        ref List<int> usedList,
        ref Queue<string> strQueue
    )
    {
        if (iShipType is < ShipType.AircraftCarrier or > ShipType.Chaser)
            return null;
        return Choose(
            iShipType switch
            {
                ShipType.AircraftCarrier => TakeTurns(
                    int.MaxValue,
                    Sort(Guns(BagType.GunPosition.CommonGun), SortByPower),
                    Sort(Guns(BagType.GunPosition.SecondGun), SortByPower)
                ),
                ShipType.BattleShip => Sort(AllGuns(), SortSecondaryBattleShip),
                _ => Sort(AllGuns(), SortSecondaryCruiser),
            },
            maxGunNum - gunNum,
            ref maxCost,
            currentLoad,
            ref addLoad,
            usedList,
            strQueue
        );

        static IEnumerable<Choice> AllGuns()
        {
            var guns = new List<BagAllItemData>();
            Bag.GetSecondaryGun(guns);
            return guns.Select(Choice.Of);
        }

        static IEnumerable<Choice> Guns(int position)
        {
            var guns = new List<BagAllItemData>();
            Bag.GetGunList(guns, position);
            return guns.Select(Choice.Of);
        }
    }

    public JsonData? GetTorpedo(
        int maxNum,
        int torpedoNum,
        int maxCost,
        int currentLoad,
        ref int addLoad,
        ref Queue<string> strQueue
    )
    {
        var torpedoes = new List<BagGunItemData>();
        Bag.GetTorpedoList(torpedoes);
        var free = maxNum - torpedoNum;
        return Choose(
            Sort(
                    torpedoes
                        .Where(torpedo => torpedo.gunData != null)
                        .Select(torpedo => new Choice(
                            torpedo.GunId,
                            torpedo.GunType,
                            torpedo.gunData!.GunName,
                            torpedo.gunData.Quality,
                            torpedo.gunData.FightCapacity,
                            torpedo.gunData.Weight
                        )),
                    SortByPower
                )
                .Take(Looked(free)),
            free,
            ref maxCost,
            currentLoad,
            ref addLoad,
            null,
            strQueue
        );
    }

    /// <summary>Carriers and battleships take turbines, armour and radars in turn; others the best kind by kind.</summary>
    /// <param name="maxCost">Grows with what the chosen things let the ship carry more.</param>
    public JsonData? GetEquip(
        int iShipType,
        int maxNum,
        int currentNum,
        ref int maxCost,
        int currentLoad,
        ref int addLoad,
        ref Queue<string> strQueue
    )
    {
        if (iShipType is < ShipType.AircraftCarrier or > ShipType.Chaser)
            return null;
        var free = maxNum - currentNum;
        var isHeavy = iShipType is ShipType.AircraftCarrier or ShipType.BattleShip;
        return Choose(
            isHeavy ? GetBattleShipEquip(free) : GetChaserEquip(free),
            free,
            ref maxCost,
            currentLoad,
            ref addLoad,
            null,
            strQueue,
            isHeavy && free < 1 ? Language.SHIP_EDIT_MESSAGE_EQUIP_FULL : Language.NOT_EQUIP
        );
    }

    /// <summary>Carriers take torpedo planes, fighters and bombers in turn, battleships and cruisers scouts.</summary>
    public JsonData? GetPlane(
        int iShipType,
        int maxPlaneNum,
        int planeNum,
        int maxCost,
        int currentLoad,
        ref int addLoad,
        ref Queue<string> strQueue
    )
    {
        var free = maxPlaneNum - planeNum;
        var planes = iShipType switch
        {
            ShipType.AircraftCarrier => TakeTurns(
                Looked(free),
                Planes(PlaneType.Torpedo),
                Planes(PlaneType.Fighter),
                Planes(PlaneType.Bombing)
            ),
            ShipType.BattleShip or ShipType.Cruiser => Planes(PlaneType.Scout).Take(Looked(free)),
            _ => null,
        };
        return planes == null
            ? null
            : Choose(
                planes,
                free,
                ref maxCost,
                currentLoad,
                ref addLoad,
                null,
                strQueue,
                iShipType != ShipType.AircraftCarrier && free < 1
                    ? Language.SHIP_EDIT_MESSAGE_EQUIP_FULL
                    : Language.CAN_NOT_LOAD_PLANE
            );
    }

    /// <summary>
    /// How many of the best are looked at: one for each free place, so that what is too heavy leaves its place empty. On a full
    /// ship one, which tells that something is there.
    /// </summary>
    private static int Looked(int free) => Math.Max(1, free);

    /// <summary>The best of each list, then the second of each, and so on.</summary>
    private static IEnumerable<Choice> TakeTurns(int turns, params List<Choice>[] lists)
    {
        for (var i = 0; i < turns && lists.Any(list => i < list.Count); i++)
            foreach (var list in lists)
                if (i < list.Count)
                    yield return list[i];
    }

    /// <summary>Takes what fits, in its order, until no place is free. Where nothing has a weight, nothing counts as chosen.</summary>
    /// <param name="none">The text for a store without candidates.</param>
    private JsonData? Choose(
        IEnumerable<Choice> candidates,
        int free,
        ref int maxCost,
        int currentLoad,
        ref int addLoad,
        List<int>? usedList,
        Queue<string> strQueue,
        int none = Language.NOT_EQUIP,
        Func<Choice, JsonData>? describe = null
    )
    {
        Choice[] all = [.. candidates];
        if (all.Length == 0)
            return Refuse(none);
        if (free < 1)
            return Refuse(Language.SHIP_EDIT_MESSAGE_EQUIP_FULL);
        var (chosen, before) = (JsonData.NewArray(), addLoad);
        foreach (var each in all)
        {
            if (chosen.Count == free)
                break;
            if (
                usedList?.Contains(each.Id) == true
                || currentLoad + addLoad + each.Weight > maxCost + each.Load
            )
                continue;
            addLoad += each.Weight;
            maxCost += each.Load;
            usedList?.Add(each.Id);
            strQueue.Enqueue(FittingThing.Tell(Language.TIP_EQUIP, each.Name, each.Quality));
            chosen.Add(describe?.Invoke(each) ?? each.Id);
        }
        return addLoad > before ? chosen : Refuse(Language.INSUFFICIENT_TONNAGE);
    }

    private JsonData? Refuse(int text)
    {
        if (IsShowTip)
            UITipUtil.ShowEx(text);
        return null;
    }
}
