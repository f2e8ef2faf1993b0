/*
 * Checks which values the long list gives for guns, equipment and planes, and in which order. The
 * Arms property builds table rows with a different number in nearly every column, runs them
 * through ArmsValues.Of and pairs the result with the expected text. The test writes a value as
 * ability=value, with xN added when there is a second number, so a swapped column shows up at
 * once.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Game.Items;

namespace Saltmere.Game.Tests.Items;

public sealed class ArmsValuesTests
{
    /// <summary>Each with the numbers of the rows that name the values, and a value of its own for each column.</summary>
    public static TheoryData<IReadOnlyList<ArmsValue>, string> Arms =>
        new()
        {
            { ArmsValues.Of(Gun(GunType.OnlySea)), "8=50 15=900 20=2.5 35=7" },
            { ArmsValues.Of(Gun(GunType.AntiAircraft)), "10=50 15=900 20=2.5 35=7" },
            { ArmsValues.Of(Gun(GunType.Multiple)), "8=50 10=50 15=900 20=2.5 35=7" },
            {
                ArmsValues.Of(
                    Gun(GunType.OnlySea),
                    new()
                    {
                        GunDamage = 5,
                        GunRange = 90,
                        TorpodoCD = -0.5f,
                        GunHit = 3,
                    }
                ),
                "8=55 15=990 20=2 24=3 35=7"
            },
            { ArmsValues.Of(Equip(BagType.EquipType.Torpedo)), "17=30 5=4 12=60x2 34=8" },
            { ArmsValues.Of(Equip(BagType.EquipType.Armor)), "17=30 5=4 34=8" },
            { ArmsValues.Of(Plane(PlaneType.Fighter)), "3=800 10=20 30=6 32=300" },
            { ArmsValues.Of(Plane(PlaneType.Bombing)), "3=800 11=20 30=6 32=300" },
            { ArmsValues.Of(Plane(PlaneType.Scout)), "3=800 30=6 32=300" },
        };

    [Theory]
    [MemberData(nameof(Arms))]
    public void The_long_list_tells_what_an_arm_has(IReadOnlyList<ArmsValue> values, string told) =>
        Assert.Equal(
            told,
            string.Join(
                ' ',
                values.Select(each =>
                    FormattableString.Invariant($"{each.Ability}={each.Value}")
                    + (each.Second is { } second ? $"x{second}" : "")
                )
            )
        );

    private static ConfigItemGun Gun(int attackType) =>
        new()
        {
            AttackType = attackType,
            Power = 50,
            Range = 900,
            Gap = 2.5f,
            Weight = 7,
        };

    private static ConfigItemEquip Equip(int type) =>
        new()
        {
            EquipType = type,
            Radar = 30,
            Armor = 4,
            Power = 60,
            ShootingNumber = 2,
            Speed = 8,
        };

    private static ConfigItemPlane Plane(int type) =>
        new()
        {
            PlaneType = type,
            Hp = 800,
            Power = 20,
            Supply = 6,
            Speed = 300,
        };
}
