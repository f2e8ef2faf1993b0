using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Puts fire, leaks and damage on a ship that was hit, unless her captain keeps them off.</summary>
public static class LastingHarm
{
    /// <param name="spendsGuard">Whether this weapon uses up the buff that kept the harm off.</param>
    public static void Roll(
        ShipBase struck,
        List<int> kinds,
        CommandContext context,
        bool spendsGuard
    )
    {
        var type = struck.ShipData.shipType;
        if (FixBuffManager.Instance.Roll(kinds, context, type) is { } buff)
            PutOn(struck, buff, context, spendsGuard);
    }

    /// <summary>Harm that comes for sure.</summary>
    public static void Force(ShipBase struck, int kind, CommandContext context)
    {
        if (FixBuffManager.Instance.GetFixBuff(kind, out var buff))
            PutOn(struck, buff, context, spendsGuard: true);
    }

    private static void PutOn(
        ShipBase struck,
        FixBuffBase buff,
        CommandContext context,
        bool spendsGuard
    )
    {
        // The guard itself may begin by this.
        struck.TriggerBuff(TriggerType.ObtainReverseBuff, context);
        if (struck.GetBuffByType(CaptainBuffType.ClearDeBuff) is not { } guard)
            struck.AddFixBuff(buff, context);
        else if (spendsGuard)
            struck.EndCaptainBuff(guard, context);
    }
}
