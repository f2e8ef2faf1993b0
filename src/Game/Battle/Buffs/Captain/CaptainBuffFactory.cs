using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Makes a captain's abilities by their numbers.</summary>
public sealed class CaptainBuffFactory
{
    private static readonly Dictionary<int, Func<CaptainBuffBase>> DicCaptainBuff = new()
    {
        [CaptainBuffType.ClearDeBuff] = () => new CaptainBuffBase(),
        [CaptainBuffType.MustLeakingWater] = () => new CaptainBuffBase(),
        [CaptainBuffType.MustCatchFire] = () => new CaptainBuffBase(),
    };

    private CaptainBuffFactory() { }

    public static CaptainBuffFactory Instance { get; } = new();

    /// <summary>None for a number that stands for nothing.</summary>
    public CaptainBuffBase? GetBuff(
        ConfigItemCaptainBuff configData,
        CommandContext context,
        ShipBase ownerShip
    )
    {
        if (!DicCaptainBuff.TryGetValue(configData.BuffType, out var make))
            return null;
        var buff = make();
        buff.InitConfig(configData, context, ownerShip);
        return buff;
    }
}
