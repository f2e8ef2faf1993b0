using Saltmere.Core.Data;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <content>What is better for whom. Each order compares two things and answers less than 0 when the first one is taken first.</content>
public sealed partial class OneKeyManager
{
    /// <summary>Big guns first.</summary>
    private static int SortBattleShip(Choice a, Choice b) =>
        FirstOf(a.GunSize.CompareTo(b.GunSize), SortByPower(a, b));

    /// <summary>Middling guns first.</summary>
    private static int SortCruiser(Choice a, Choice b) =>
        FirstOf(
            (b.GunSize == MainGunSize.Middle).CompareTo(a.GunSize == MainGunSize.Middle),
            SortByPower(a, b)
        );

    /// <summary>Small guns first.</summary>
    private static int SortChaser(Choice a, Choice b) =>
        FirstOf(b.GunSize.CompareTo(a.GunSize), SortByPower(a, b));

    /// <summary>Guns that would fit all places first.</summary>
    private static int SortSecondaryBattleShip(Choice a, Choice b) =>
        FirstOf(b.Kind.CompareTo(a.Kind), SortByPower(a, b));

    /// <summary>Keeps the guns that would fit all places for later.</summary>
    private static int SortSecondaryCruiser(Choice a, Choice b) =>
        FirstOf(a.Kind.CompareTo(b.Kind), SortByPower(a, b));

    /// <summary>Turbines after radars and armour.</summary>
    private static int SortChaserEquip(Choice a, Choice b) =>
        FirstOf(a.Kind.CompareTo(b.Kind), SortByPower(a, b));

    private static int SortPlane(Choice a, Choice b) =>
        FirstOf(b.Power.CompareTo(a.Power), b.Quality.CompareTo(a.Quality));

    private static int SortByPower(Choice a, Choice b) =>
        FirstOf(b.Power.CompareTo(a.Power), a.Weight.CompareTo(b.Weight));

    private static int FirstOf(int first, int second) => first != 0 ? first : second;

    private static List<Choice> Sort(IEnumerable<Choice> choices, Comparison<Choice> order) =>
        [.. choices.Order(Comparer<Choice>.Create(order))];

    /// <summary>Turbines, armour and radars in turn, the best of each.</summary>
    private static IEnumerable<Choice> GetBattleShipEquip(int free) =>
        TakeTurns(
            Looked(free),
            Pieces(BagType.EquipType.Turbine),
            Pieces(BagType.EquipType.Armor),
            Pieces(BagType.EquipType.Radar)
        );

    /// <summary>The best of one kind after the other.</summary>
    private static IEnumerable<Choice> GetChaserEquip(int free) =>
        Sort(Pieces(0), SortChaserEquip).Take(Looked(free));

    private static List<Choice> Pieces(int kind)
    {
        var pieces = new List<BagEquipData>();
        Bag.GetEquipList(pieces, kind);
        return Sort(
            pieces.Select(piece => new Choice(
                piece.Id,
                piece.TypeId,
                piece.Name,
                piece.Quality,
                piece.FightCapacity,
                piece.Weight
            )
            {
                Load = piece.Load,
                Kind = piece.Type,
            }),
            SortByPower
        );
    }

    private static List<Choice> Planes(int type)
    {
        var planes = new List<BagAllItemData>();
        Bag.GetPlaneList(planes, type);
        return Sort(planes.Select(Choice.Of), SortPlane);
    }

    private sealed record Choice(int Id, int Type, string Name, int Quality, int Power, int Weight)
    {
        /// <summary>What the ship can carry more with it.</summary>
        public int Load { get; init; }

        /// <summary>The kind of equipment, or the places that a gun fits.</summary>
        public int Kind { get; init; }

        public int GunSize { get; init; }

        public static Choice Of(BagAllItemData item) =>
            new(item.Id, item.ConfigID, item.Name, item.Quality, item.FightCapacity, item.Weight)
            {
                Kind = item.GunPosition,
                GunSize = item.iMainGunSize,
            };
    }
}
