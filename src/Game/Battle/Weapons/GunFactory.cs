/*
 * Builds the gun that fits the attack_type in its data, and holds the numbers for gun sizes.
 * CreateGun passes its arguments on unchanged to the chosen class, and callers must be ready for
 * null.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

public static class GunSize
{
    /// <summary>
    /// The numbers rise with the size, and 0 stands for none known.
    /// </summary>
    public const int Unknown = 0;
    public const int S = 1;
    public const int M = 2;
    public const int L = 3;
    public const int XL = 4;
}

public static class GunFactory
{
    /// <summary>None for a gun without data or of an unknown type.</summary>
    public static GunBase? CreateGun(
        CommandTransform owner,
        JsonData? jsonData,
        bool isEnemy,
        bool isMainGun,
        int power,
        float gap,
        int hit,
        float attackRange
    )
    {
        if (jsonData == null)
            return null;
        // May be null; GunBase then keeps an empty target list, and the gun finds no target by
        // itself, only an ordered one.
        var at = JsonUtil.GetJsonArray(jsonData, "attack_target");
        // A missing attack_type is read as 0 and matched like any other number. A new type needs
        // an arm here, or its guns come out as null.
        GunBase? gun = JsonUtil.GetInt32(jsonData, "attack_type", 0) switch
        {
            GunType.OnlySea => new OnlySeaGun(
                owner,
                jsonData,
                at,
                isEnemy,
                isMainGun,
                power,
                gap,
                hit,
                attackRange
            ),
            GunType.AntiAircraft => new AntiAircraftGun(
                owner,
                jsonData,
                at,
                isEnemy,
                isMainGun,
                power,
                gap,
                hit,
                attackRange
            ),
            GunType.Multiple => new MultipleGun(
                owner,
                jsonData,
                at,
                isEnemy,
                isMainGun,
                power,
                gap,
                hit,
                attackRange
            ),
            _ => null,
        };
        // Set only after the constructor has run and bound the gun to the current fight, so code
        // called from there can't rely on ConfigID yet.
        gun?.ConfigID = JsonUtil.GetInt32(jsonData, "type", 0);
        return gun;
    }
}
