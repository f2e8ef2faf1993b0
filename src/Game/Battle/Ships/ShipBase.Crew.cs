using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Crew;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What her captain and sailors do for her, and the harm that they fight.</summary>
public abstract partial class ShipBase
{
    /// <summary>Offers her captain an occasion, one of <see cref="TriggerType"/>.</summary>
    public void TriggerBuff(int triggerType, CommandContext context)
    {
        CaptainBuffManager.Trigger(triggerType, context);
        if (FrameContext != null)
            Repair(FrameContext);
    }

    /// <summary>Whether one of some kinds of harm befalls a target of a kind of ship; the first one that does ends the draws.</summary>
    public bool TriggerFixBuff(
        List<int>? ids,
        CommandContext context,
        int targetShipType,
        out FixBuffBase? buff
    )
    {
        buff = FixBuffManager.Instance.Roll(ids, context, targetShipType);
        return buff != null;
    }

    public bool GetFixBuffByType(int type, out FixBuffBase? buff) =>
        FixBuffManager.Instance.GetFixBuff(type, out buff);

    public void AddFixBuff(FixBuffBase buff, CommandContext context) =>
        DeBuffManager.RefreshDeBuff(buff, this, context);

    /// <summary>The captain's buff of a kind that works now.</summary>
    public CaptainBuffBase? GetBuffByType(int captainBuffType) =>
        CaptainBuffManager.GetBuffByType(captainBuffType);

    public void EndCaptainBuff(CaptainBuffBase? buff, CommandContext context) =>
        CaptainBuffManager.EndCaptainBuff(buff, context);

    public void EndCaptainBuffByType(int type, CommandContext context) =>
        CaptainBuffManager.EndCaptainBuffByType(type, context);

    /// <summary>Her side hears that she sank; allies tell nobody.</summary>
    public void NotificeShipSink(CommandContext context)
    {
        if (!IsFriend)
            ShipTeam.NotificeShipSink(context);
    }

    public void NotificeFriendlyPlaneAnnihilation(CommandContext context)
    {
        if (!IsFriend)
            ShipTeam.NotificeFriendlyPlaneAnnihilation(this, context);
    }

    public void InitCaptainBuffManager(JsonData? captain, CommandContext context)
    {
        var ids = new List<int>();
        foreach (var star in JsonUtil.GetValues(captain, "buff_list"))
        foreach (var buff in star.IsArray ? star.Items : [star])
            ids.Add(JsonUtil.GetInt32(buff, "buff_id", 0));
        CaptainBuffManager.InitCaptainBuff(this, ids, context);
    }

    /// <summary>What the crew makes of the finished ship, and her bar.</summary>
    protected void InitCrew(JsonData json, CommandContext context, int type)
    {
        BuffManager.AddCaptainStaticBuff(JsonUtil.GetJsonObject(json, "captain"));
        BuffManager.InitAllDymBuffEvent();
        foreach (
            var buff in (int[])
                [
                    SailorBuffType.ShipMaintenance,
                    SailorBuffType.ShipAvoidance,
                    SailorBuffType.ShipView,
                ]
        )
            ShipData.SuperimposedBuff(BuffManager.GetSailorBuffData(buff));
        InitBlood(context, type);
    }

    /// <summary>She is ready: the recording and all who show her hit points learn of her.</summary>
    protected void Appear(JsonData json, CommandContext context, int skin)
    {
        if (context.fightReplayDetail is { } recorder)
        {
            ReplayID = recorder.GetReplayID();
            recorder.CreateNewObject(
                ReplayItemType.Ship,
                ReplayID,
                ConfigID,
                0,
                IsEnemy,
                IsFriend,
                ShipData.HpShare,
                skin,
                0,
                0,
                ShipData.Lv
            );
        }
        ChangeHp(ShipData.Hp, context);
        InitCaptainBuffManager(JsonUtil.GetJsonObject(json, "captain"), context);
        TriggerBuff(TriggerType.LowHp, context);
    }

    private void RunCrew(CommandContext context)
    {
        BuffManager.Run(context);
        CaptainBuffManager.Run(context);
        DeBuffManager.Run(context);
        Repair(context);
        if (
            GetBuffByType(CaptainBuffType.LowHpAutoRepair) is LowHpAutoRepairBuff late
            && late.IsCanRepair(context)
        )
            late.HandleBuffStart(this, context);
        Suffer(DeBuffType.CatchFire, context);
        Suffer(DeBuffType.LeakingWater, context);
    }

    private void RunWeapons(CommandContext context)
    {
        foreach (var gun in GunList)
            gun.Run(context);
        foreach (var launcher in TorpedoList)
            launcher.Run(context);
    }

    private void Repair(CommandContext context)
    {
        if (
            GetBuffByType(CaptainBuffType.AutoRepair) is AutoRepairBuff repair
            && repair.IsCanRepair(context)
        )
            repair.HandleBuffStart(this, context);
    }

    /// <summary>Fire and leaks take their share at intervals.</summary>
    private void Suffer(int type, CommandContext context)
    {
        if (DeBuffManager.GetDeBuff(type) is WearingDeBuff harm && harm.IsBuckle(context))
            harm.HandleDebuff(this, context);
    }
}
