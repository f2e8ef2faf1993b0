using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Items;

/// <summary>One value of an arm.</summary>
/// <param name="Ability">The row of the table AbilityInFor that names it.</param>
/// <param name="Second">What the row's text may take beside it.</param>
public readonly record struct ArmsValue(int Ability, float Value, float? Second = null)
{
    private ConfigItemAbilityInFor? Row => ConfigAbilityInForService.Instance.GetInfo(Ability);

    public string Name => Row?.Name ?? "";

    /// <summary>What something else adds to it, which shows behind it.</summary>
    public float More { get; init; }

    /// <summary>With its unit.</summary>
    public string Text
    {
        get
        {
            var unit = Row?.Unit ?? "{0}";
            var text = Second is { } second
                ? Spelling.Fill(unit, Value, second)
                : Spelling.Fill(unit, Value);
            return More == 0
                ? text
                : $"{text} +<color=#08FF00FF>{Spelling.Fill(unit, More)}</color>";
        }
    }

    public Sprite? Icon =>
        AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_ABILITY, Row?.Icon ?? "");
}

/// <summary>
/// The long list: all that a gun, a piece of equipment or a plane can do, in the order in which the windows about arms tell
/// it. What is 0 isn't in it.
/// </summary>
public static class ArmsValues
{
    // Rows of the table AbilityInFor.
    private const int FightPower = 2;
    private const int Hp = 3;
    private const int Armor = 5;
    private const int TorpedoArmor = 7;
    private const int SeaPower = 8;
    private const int AirPower = 10;
    private const int BombPower = 11;
    private const int Salvo = 12;
    private const int Range = 15;
    private const int Radar = 17;
    private const int AttackRange = 19;
    private const int Gap = 20;
    private const int Hits = 24;
    private const int Agility = 26;
    private const int CriticalStrike = 28;
    private const int Supply = 30;
    private const int PlaneSpeed = 32;
    private const int Speed = 34;
    private const int Weight = 35;

    /// <param name="more">What research adds to the gun where it stands.</param>
    public static IReadOnlyList<ArmsValue> Of(ConfigItemGun row, ArtilleryAdditionData? more = null)
    {
        more ??= new();
        var power = row.Power + more.GunDamage;
        return Told(
            new(SeaPower, row.AttackType is GunType.OnlySea or GunType.Multiple ? power : 0),
            new(AirPower, row.AttackType is GunType.AntiAircraft or GunType.Multiple ? power : 0),
            new(Range, row.Range + more.GunRange),
            new(Gap, row.Gap + more.TorpodoCD),
            new(Hits, row.Hits + more.GunHit),
            new(CriticalStrike, row.CriticalStrike),
            new(Weight, row.Weight)
        );
    }

    public static IReadOnlyList<ArmsValue> Of(ConfigItemEquip row) =>
        Told(
            new(Radar, row.Radar),
            new(AttackRange, row.AttackRange),
            new(TorpedoArmor, row.TorpedoArmor),
            new(Hits, row.Hits),
            new(CriticalStrike, row.CriticalStrike),
            new(Armor, row.Armor),
            new(
                Salvo,
                row.EquipType == BagType.EquipType.Torpedo ? row.Power : 0,
                row.ShootingNumber
            ),
            new(Gap, row.Gap),
            new(Speed, row.Speed),
            new(Agility, row.Agility),
            new(Weight, row.Weight)
        );

    public static IReadOnlyList<ArmsValue> Of(ConfigItemPlane row) =>
        Told(
            new(Hp, row.Hp),
            new(AirPower, row.PlaneType == PlaneType.Fighter ? row.Power : 0),
            new(BombPower, row.PlaneType is PlaneType.Torpedo or PlaneType.Bombing ? row.Power : 0),
            new(CriticalStrike, row.CriticalStrike),
            new(Agility, row.Agility),
            new(Gap, row.Gap),
            new(Supply, row.Supply),
            new(PlaneSpeed, row.Speed),
            new(Radar, row.Radar),
            new(AttackRange, row.AttackRange),
            new(Weight, row.Weight)
        );

    /// <summary>The line that tells what a thing is worth in a fight.</summary>
    public static string TellPower(int fightCapacity)
    {
        var power = new ArmsValue(FightPower, fightCapacity);
        return $"<color=#FFFF26FF>{power.Name}:</color> {power.Text}";
    }

    private static List<ArmsValue> Told(params ReadOnlySpan<ArmsValue> values)
    {
        var told = new List<ArmsValue>();
        foreach (var value in values)
            if (value.Value != 0)
                told.Add(value);
        return told;
    }
}
