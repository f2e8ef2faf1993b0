using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>The abilities of a ship's captain: offers them their occasions, and ends them.</summary>
public sealed class CaptainBuffManager : CommandBase
{
    private readonly Dictionary<int, List<CaptainBuffBase>> dicCaptainBuff = [];
    private readonly List<CaptainBuffBase> triggerBuffList = [];
    private readonly List<CaptainBuffBase> eliminateList = [];
    private ShipBase ownerShip = null!;

    public void InitCaptainBuff(
        ShipBase shipBase,
        IEnumerable<int> buffArray,
        CommandContext context
    )
    {
        ownerShip = shipBase;
        dicCaptainBuff.Clear();
        triggerBuffList.Clear();
        foreach (var id in buffArray)
            if (
                ConfigManager.GetInstance().CaptainBuff().GetItem(id) is { } row
                && CaptainBuffFactory.Instance.GetBuff(row, context, shipBase) is { } buff
            )
            {
                if (!dicCaptainBuff.TryGetValue(row.Trigger, out var list))
                    dicCaptainBuff[row.Trigger] = list = [];
                list.Add(buff);
            }
    }

    /// <summary>Offers an occasion to all that listen to it, in order, each with a draw of its own.</summary>
    public void Trigger(int triggerType, CommandContext context)
    {
        if (GetCaptainBuff(triggerType) is not { } list)
            return;
        foreach (var buff in list)
        {
            if (IsBuffTrigger(buff))
                continue;
            buff.Check(ownerShip, context);
            if (!buff.IsTrigger)
                continue;
            buff.HandleBuffStart(ownerShip, context);
            triggerBuffList.Add(buff);
        }
    }

    public List<CaptainBuffBase>? GetCaptainBuff(int triggerType) =>
        dicCaptainBuff.GetValueOrDefault(triggerType);

    public bool IsBuffTrigger(CaptainBuffBase? buff) =>
        buff != null && triggerBuffList.Contains(buff);

    /// <summary>The one of a kind that works now and began first.</summary>
    public CaptainBuffBase? GetBuffByType(int captainBuffType)
    {
        foreach (var buff in triggerBuffList)
            if (buff.CaptainBuffType == captainBuffType)
                return buff;
        return null;
    }

    public void EndCaptainBuff(CaptainBuffBase? buff, CommandContext context)
    {
        if (buff == null || !triggerBuffList.Remove(buff))
            return;
        buff.IsTrigger = false;
        buff.HandleBuffFinish(ownerShip, context);
    }

    public void EndCaptainBuffByType(int type, CommandContext context) =>
        EndCaptainBuff(GetBuffByType(type), context);

    /// <summary>The captain leaves the fight, and with him all that he does for others.</summary>
    public void EndAll(CommandContext context)
    {
        while (triggerBuffList.Count > 0)
            EndCaptainBuff(triggerBuffList[0], context);
    }

    public override void Run(CommandContext context)
    {
        // What begins during the walk takes part in it.
        for (var i = 0; i < triggerBuffList.Count; i++)
        {
            var buff = triggerBuffList[i];
            buff.Run(context);
            if (buff.IsTrigger)
                continue;
            buff.HandleBuffFinish(ownerShip, context);
            eliminateList.Add(buff);
        }
        foreach (var buff in eliminateList)
            triggerBuffList.Remove(buff);
        eliminateList.Clear();
    }
}
