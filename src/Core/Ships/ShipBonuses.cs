using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>Which bonuses a ship and her arms have outside of fights, and what these make of their rows.</summary>
public sealed class ShipBonuses(ConfigManager? tables = null)
{
    private readonly ConfigBuffService service = new(tables);

    private ConfigManager Tables => tables ?? ConfigManager.GetInstance();

    /// <summary>What the levels of modification up to this one give, a bonus each.</summary>
    public static IEnumerable<JsonData> OfLevels(JsonData? bonuses, int level) =>
        bonuses.Elements().Take(level).Where(bonus => bonus.IsObject);

    /// <summary>Of a paint only the first bonus counts.</summary>
    public static JsonData? OfPaint(ConfigItemShipSkin? paint) =>
        paint?.SkinBuff?[0] is { IsObject: true } first ? first : null;

    /// <summary>All that a ship has. What several ornaments and the battle pass give alike counts once.</summary>
    /// <param name="ofPort">What ornaments and the battle pass give, whoever it is for.</param>
    public IReadOnlyList<JsonData> Get(
        ConfigItemShip hull,
        int level,
        ConfigItemShipSkin? paint,
        IEnumerable<JsonData> ofPort
    )
    {
        List<JsonData> all = [.. OfLevels(hull.StrengthenBuffId, level)];
        if (OfPaint(paint) is { } bonus)
            all.Add(bonus);
        all.AddRange(
            ofPort
                .Where(each => Reaches(each, BuffActionObjectType.Ship, hull.Kind))
                .DistinctBy(GetId)
        );
        return all;
    }

    /// <summary>What an ornament gives the port.</summary>
    public IEnumerable<JsonData> OfOrnament(int type) =>
        Tables.OrnamentBuild().GetItem(type)?.Buff.Elements().Where(bonus => bonus.IsObject) ?? [];

    /// <summary>What a privilege of the battle pass gives the port.</summary>
    public IEnumerable<JsonData> OfPass(int privilege) =>
        Tables.battlePassBuff().GetItem(privilege)?.Buff.Elements().Where(bonus => bonus.IsObject)
        ?? [];

    /// <summary>The number of the bonus that its data names.</summary>
    public static int GetId(JsonData? bonus) =>
        JsonUtil.GetInt32(JsonUtil.GetJsonObject(bonus, "buff"), "id", 0);

    /// <summary>Whether a bonus that is there for a whole port reaches what is of a kind: a ship's, or a building's type.</summary>
    /// <param name="target">One of <see cref="BuffActionObjectType"/>.</param>
    public bool Reaches(JsonData? bonus, int target, int kind) =>
        Tables.Buff().GetItem(GetId(bonus)) is { } row
        && row.ActionObjectType == target
        && row.ActionObjectSubType.Elements()
            .Any(each =>
                int.TryParse(each.ToString(), out var number)
                && (number == kind || target == BuffActionObjectType.Ship && number == AllKinds)
            );

    /// <summary>Ships of every kind.</summary>
    private const int AllKinds = 5;

    /// <summary>What each bonus adds to the hull's own values; none builds on another.</summary>
    public ShipNumbers GetShipBuffData(ConfigItemShip hull, IReadOnlyList<JsonData> bonuses)
    {
        var sum = new ShipNumbers();
        foreach (var bonus in bonuses)
        {
            var raised = hull.Clone();
            service.AddSingleBuffArributeToConfigItem(
                raised,
                hull,
                bonus,
                BagType.Type.Ship,
                hull.Kind
            );
            sum.Hp += raised.Hp - hull.Hp;
            sum.Armor += raised.Armor - hull.Armor;
            sum.Speed += raised.Speed - hull.Speed;
            sum.Agility += raised.Agility - hull.Agility;
            sum.Radar += raised.Radar - hull.Radar;
            sum.Load += raised.Cost - hull.Cost;
        }
        return sum;
    }

    /// <summary>Those of a ship's bonuses that are for what she carries.</summary>
    public IReadOnlyList<JsonData> GetForArms(IReadOnlyList<JsonData> bonuses)
    {
        List<JsonData>? found = null;
        foreach (var bonus in bonuses)
            if (
                Tables.Buff().GetItem(GetId(bonus)) is
                { ChildActinObjectType: not BuffActionObjectType.None }
            )
                (found ??= []).Add(bonus);
        return found ?? (IReadOnlyList<JsonData>)[];
    }

    /// <summary>The row of a gun as its ship and its own levels make it, each bonus on the result of the one before.</summary>
    /// <param name="ofShip">Her bonuses for arms.</param>
    public ConfigItemGun GetGunBuffData(
        Fitted<ConfigItemGun> gun,
        IReadOnlyList<JsonData> ofShip,
        int shipKind
    )
    {
        if (gun.Level < 1 && ofShip.Count == 0)
            return gun.Row;
        var row = gun.Row.Clone();
        Apply(
            row,
            ofShip,
            shipKind,
            row.StrengthenBuffId,
            gun.Level,
            BagType.Type.Gun,
            row.GunPosition
        );
        return row;
    }

    public ConfigItemPlane GetPlaneBuffData(
        Fitted<ConfigItemPlane> plane,
        IReadOnlyList<JsonData> ofShip,
        int shipKind
    )
    {
        if (plane.Level < 1 && ofShip.Count == 0)
            return plane.Row;
        var row = plane.Row.Clone();
        Apply(
            row,
            ofShip,
            shipKind,
            row.StrengthenBuffId,
            plane.Level,
            BagType.Type.Plane,
            row.PlaneType
        );
        return row;
    }

    public ConfigItemEquip GetEquipBuffData(
        Fitted<ConfigItemEquip> piece,
        IReadOnlyList<JsonData> ofShip,
        int shipKind
    )
    {
        if (piece.Level < 1 && ofShip.Count == 0)
            return piece.Row;
        var row = piece.Row.Clone();
        Apply(
            row,
            ofShip,
            shipKind,
            row.StrengthenBuffId,
            piece.Level,
            BagType.Type.Equip,
            row.EquipType
        );
        return row;
    }

    /// <summary>The same row with bonuses that are its own, each on the result of the one before.</summary>
    public T Raise<T>(T row, IEnumerable<JsonData> bonuses, int ownerType, int ownerDetailType)
        where T : class, IBuffedItem
    {
        foreach (var bonus in bonuses)
            service.AddSingleBuffArributeToConfigItem(row, row, bonus, ownerType, ownerDetailType);
        return row;
    }

    /// <summary>The row of a building's level with its bonuses, each taken of the plain row.</summary>
    public ConfigItemBuildLevel GetBuildBuffData(
        ConfigItemBuildLevel row,
        IEnumerable<JsonData> bonuses
    )
    {
        var sum = row.Clone();
        foreach (var bonus in bonuses)
        {
            var raised = row.Clone();
            service.AddSingleBuffArributeToConfigItem(
                raised,
                row,
                bonus,
                BagType.Type.None,
                row.Id
            );
            if (service.GetField(GetId(bonus)) is { } field && sum.GetNumber(field) is { } number)
                sum.SetNumber(
                    field,
                    number + raised.GetNumber(field)!.Value - row.GetNumber(field)!.Value
                );
        }
        return sum;
    }

    private void Apply<T>(
        T row,
        IReadOnlyList<JsonData> ofShip,
        int shipKind,
        JsonData? levels,
        int level,
        int type,
        int detailType
    )
        where T : class, IBuffedItem =>
        Raise(
            Raise(row, ofShip, BagType.Type.Ship, shipKind),
            OfLevels(levels, level),
            type,
            detailType
        );
}
