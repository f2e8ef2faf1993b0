using System.Diagnostics.CodeAnalysis;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>All kinds of lasting harm, read from their table once for a fight.</summary>
public sealed class FixBuffManager : Singleton<FixBuffManager>
{
    private readonly Dictionary<int, FixBuffBase> dicFixBuff = [];

    private FixBuffManager() { }

    public void OnInit()
    {
        dicFixBuff.Clear();
        foreach (var row in ConfigManager.GetInstance().FixedBuff().GetConfig().Values)
        {
            var buff = new FixBuffBase();
            buff.Init(row);
            dicFixBuff[row.Id] = buff;
        }
    }

    public bool TryTriggerFixBuff(
        int buffType,
        [NotNullWhen(true)] out FixBuffBase? buff,
        CommandContext context,
        int targetShipType
    ) => GetFixBuff(buffType, out buff) && buff.IsTrigger(context, targetShipType);

    public bool GetFixBuff(int fixBuffType, [NotNullWhen(true)] out FixBuffBase? buff) =>
        dicFixBuff.TryGetValue(fixBuffType, out buff);

    /// <summary>The first of a weapon's kinds that its hit brings about; later ones aren't drawn.</summary>
    public FixBuffBase? Roll(IReadOnlyList<int>? kinds, CommandContext context, int targetShipType)
    {
        for (var i = 0; i < kinds?.Count; i++)
            if (TryTriggerFixBuff(kinds[i], out var buff, context, targetShipType))
                return buff;
        return null;
    }
}
