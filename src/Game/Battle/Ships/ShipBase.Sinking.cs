/*
 * Takes a ship out of the fight, sunk or arrived at the end of her route. Sink and ArriveShip both
 * count her for the missions, take her from her owner and from the data sources, and still her
 * through LeaveSea. They part in what happens to her object: a sunk ship keeps it as a picture for
 * ShipSink, whose end calls GiveBackEffects, while an arrived ship gives her effects back at once
 * and is destroyed. Sink also tells the player and writes to the recording.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Ships;

/// <summary>How she leaves the fight: down, or at the end of her way.</summary>
public abstract partial class ShipBase
{
    /// <summary>She has lost most of her hit points, for the first time.</summary>
    public void Smoke(CommandContext? context)
    {
        // StateChange runs in each step, so this flag keeps the news from being told again while
        // she stays below the smoking share.
        if (IsBurn)
            return;
        IsBurn = true;
        TellAdmiral(Language.SHIP_HURT);
        SetBurn();
    }

    /// <summary>For scripts: what a badly hurt ship does besides.</summary>
    public void SetBurn() { }

    public virtual void Sink(CommandContext context)
    {
        // Without a pool the explosion is null, so isHeard becomes false without a draw of the
        // dice.
        var explosion = context.effectPool?.GetTransform("FX_jianchuanbaozha");
        explosion?.Position = Position;
        context.effectPool?.Despawn(explosion, 3);
        // Only pictures: which sinking is heard must not draw from the fight's chance.
        var isHeard = explosion != null && Dice.Shared.Next(100) <= Const.WARSHIPS_VOICE;
        if (isHeard && explosion != null)
            OrbekCore
                .Instance.GetAudioManager()
                ?.PlayAudioClipByEventChorda(explosion, "Ship_boom");
        foreach (var gun in GunList)
            gun.SetRemove();
        foreach (var launcher in TorpedoList)
            launcher.SetRemove();
        if (PlaneCommand != null)
            ShipTeam.RemoveSquadron(PlaneCommand);
        Blood?.HideBlood();
        // RefreshWithContext tests this right after StateChange, so a ship that sinks in a step
        // neither runs her crew nor fires in it.
        IsSink = true;
        TellOfEnd();
        CountForMissions(context, hasArrived: false);
        FightVerificationManager.Instance.FightDeath(this, IsEnemy);
        RemoveFromOwner();
        SelectControl?.HideSelect();
        SelectControl?.SetIsSink();
        context.dataSources.RemoveShip(this, IsEnemy);
        NotificeShipSink(context);
        LeaveSea(context);
        SplashControl?.SetVisiable(false);
        // Listeners get a last share of 0, then are let go.
        ShowShipAction?.Invoke(0);
        ShowShipAction = null;
        if (!IsEnemy && !IsFriend)
            context.dataSources.AddSinkShip(ShipData.ID);
        // The pool's effects must stay with her while she goes down, so they go back when ShipSink
        // reports its end.
        if (SceneObject?.Add<ShipSink>() is { } end)
            (end.Ended, end.IsSeen) = (() => GiveBackEffects(context), context.effectPool != null);
        RecordEnd(context, isHeard);
    }

    /// <summary>She has reached the place where she leaves the fight, unharmed.</summary>
    public void ArriveShip(CommandContext context)
    {
        CountForMissions(context, hasArrived: true);
        // The casts cut the fraction towards zero: 12.9 is sent as 12 and -12.9 as -12.
        new FightRequest().ShipArrive(
            FightVerificationManager.Instance.GetUserID(IsEnemy),
            ShipUid,
            CarbonStage,
            (int)Position.X,
            (int)Position.Z
        );
        RemoveFromOwner();
        context.dataSources.RemoveShip(this, IsEnemy);
        LeaveSea(context);
        Blood?.Destory();
        // Must come before the object is destroyed, or the lent effects would go with it.
        GiveBackEffects(context);
        SceneObject?.SetActive(false);
        SceneObject?.Destroy(0.1f);
    }

    private void CountForMissions(CommandContext context, bool hasArrived) =>
        context.FightConditionManager?.RefreshCondition(
            CarbonStage,
            Target,
            IsEnemy,
            context.dataSources,
            hasArrived
        );

    /// <summary>Nothing meets her any more; from here on her object is only a picture.</summary>
    protected virtual void LeaveSea(CommandContext context)
    {
        foreach (var mark in missionMarks)
            mark.SetActive(false);
        CaptainBuffManager.EndAll(context);
        SceneObject?.Get<StepGlide>()?.Destroy();
        // Avoidance and path finding would otherwise go on steering the hull.
        RVO?.Enabled = false;
        AIPath?.Enabled = false;
        SceneObject?.Get<SphereCollider>()?.Enabled = false;
        HullBox?.Get<BoxCollider>()?.Enabled = false;
    }

    /// <summary>What pools have lent her would end with her object.</summary>
    private void GiveBackEffects(CommandContext context)
    {
        foreach (var effect in lent)
            context.effectPool?.Despawn(effect, 0);
        // Emptied so that a second call can't hand the same effect back twice.
        lent.Clear();
        ShowWounds(context, 1);
        shipDisplayFXNumberCtrl.LetGo();
        OutFire();
    }

    private void RecordEnd(CommandContext context, bool isHeard)
    {
        if (context.fightReplayDetail is not { } recorder)
            return;
        recorder.AddEffectObject(FightEffectType.ShipExplod, -1, Position, default, false);
        // Main guns are ended in the recording one by one, before the ship herself; other guns get
        // no entry here.
        foreach (var gun in GunList)
            if (gun.IsMainGun)
                recorder.DestroyObject(gun.ReplayID, isHeard, true);
        recorder.DestroyObject(ReplayID, isHeard, true);
    }
}
