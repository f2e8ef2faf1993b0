using Saltmere.Core.Data;
using Saltmere.Core.Util;

namespace Saltmere.Core.Fights;

/// <summary>How a shot at a ship ended.</summary>
public static class MissType
{
    public const int Hit = 0;
    public const int Miss = 1;

    /// <summary>It hit, but didn't pierce the armour.</summary>
    public const int NotBreakDown = 2;
}

/// <summary>
/// What a weapon does to a ship. Chances that aren't certain draw once from the fight's generator; a draw that equals
/// the chance still holds.
/// </summary>
public static class DamageCalculation
{
    /// <summary>Thousandths of a torpedo's damage that protection can take at most.</summary>
    private const float MostProtection = 900;

    public static float GetHitRate(float hit, float avoidance) =>
        (Const.HIT_BASE + hit) / (Const.HIT_BASE + avoidance);

    public static bool IsHit(float hit, float avoidance, SARandom random) =>
        Draw(GetHitRate(hit, avoidance), random);

    public static float GetArmorPenetrationRate(int armorPenetration, int armor) =>
        Const.CRITICALSTRIKE_RATE
        * (
            (float)(armorPenetration + Const.CRITICALSTRIKE_BASE)
            / (armor + Const.CRITICALSTRIKE_BASE)
        )
        / 100;

    public static bool IsArmorPenetration(int armorPenetration, int armor, SARandom random) =>
        Draw(GetArmorPenetrationRate(armorPenetration, armor), random);

    public static int TorpedoDamageReduction(int damage, float percent) =>
        (int)(damage * (1000 - Math.Min(percent, MostProtection)) / 1000);

    private static bool Draw(float rate, SARandom random) =>
        rate >= 1 || random.Range(0, 100) <= rate * 100;
}
