using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Replay;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What hits and repairs do to her, and how both are told.</summary>
public abstract partial class ShipBase
{
    private SceneObject? wounds;

    /// <summary>Takes the result of an attack, one of <see cref="MissType"/>.</summary>
    public virtual void ShowMissType(
        int missType,
        int damage,
        int hp,
        CommandBase? attacker,
        int weaponType,
        CommandContext context
    )
    {
        IsWaitShipEnterRadar = false;
        switch (missType)
        {
            case MissType.Hit:
                damage = Math.Min(damage, ShipData.Hp - (ShipData.IsUnsinkable ? 1 : 0));
                if (damage == 0)
                    return;
                ShipData.Hp -= damage;
                context.damage.Note(attacker, damage);
                HurtAction?.Invoke(-damage, IsEnemy);
                ShowHurt(damage, weaponType);
                Hurt(damage, attacker, weaponType, context, showEffect: true);
                TellHp(-damage, -damage, weaponType);
                TriggerBuff(TriggerType.ShipBeingHit, context);
                TriggerBuff(TriggerType.LowHp, context);
                break;
            case MissType.Miss:
                ShowWord(Language.GUN_MISS);
                Record(0, 0, 0, weaponType, isMiss: true);
                break;
            case MissType.NotBreakDown:
                TellOfArmour(weaponType, context);
                Record(0, 0, 0, weaponType, isNotBroken: true);
                break;
        }
    }

    /// <summary>Of his main guns' shells the player learns once what helps.</summary>
    private void TellOfArmour(int weaponType, CommandContext context)
    {
        const string told = "told_of_armour";
        ShowWord(Language.NOT_BREAK_DOWN);
        if (
            weaponType != WeaponType.MainGun
            || !IsEnemy
            || context.screen == null
            || PlayerLocalData.GetBool(told, false)
        )
            return;
        // One thing at a time: while a lesson speaks, this one waits for another shell. In the arena nobody can act on it.
        if (
            GuideDataManager.Instance.IsFightStep
            || FightSceneParams.Instance.iFightType == FightType.Arena
        )
            return;
        PlayerLocalData.SetBool(told, true);
        FightTipManager.Instance.ShowTip(
            Localization.Instance.GetString(Language.PENETRATION_HINT),
            FightTipType.Neutral
        );
    }

    /// <summary>Counts a hit that she has taken, in a fight of guilds, for whoever struck it.</summary>
    public virtual void Hurt(
        int hurt,
        CommandBase? launcher,
        int weaponType,
        CommandContext context,
        bool showEffect
    )
    {
        if (context.guildFightResultData is { } tally)
        {
            var striker = launcher is SquadronBase squadron
                ? squadron.Owner as ShipBase
                : launcher as ShipBase;
            if (striker != null)
                tally.AddHurtData(striker.Uid, striker.FleetIndex, weaponType, hurt);
            if (ShipData.Hp <= 0)
            {
                tally.AddSinkShip(ShipData.shipType, IsEnemy);
                if (striker != null)
                    tally.AddSinkData(striker.Uid, striker.FleetIndex);
            }
        }
        Blood?.SetValue(ShipData.HpShare);
    }

    public void ChangeHp(float hp, CommandContext context)
    {
        var change = (int)hp - ShipData.Hp;
        var told = HurtBlood(change);
        ShipData.Hp = Math.Min((int)hp, ShipData.TotalHp);
        TellHp(change, told, 0);
    }

    /// <summary>Tells her side of a change, but never of more than she had or can have; answers what it told.</summary>
    public int HurtBlood(int amount)
    {
        if (HurtAction == null || amount + ShipData.Hp >= ShipData.TotalHp)
            return 0;
        var told = Math.Max(amount, -ShipData.Hp);
        HurtAction(told, IsEnemy);
        return told;
    }

    /// <summary>Gives her hit points back, as far as she lacks them. What has sunk stays below.</summary>
    public void ShowRepair(int repair, int hp)
    {
        if (IsSink || IsRemove)
            return;
        repair = Math.Min(repair, ShipData.TotalHp - ShipData.Hp);
        HurtAction?.Invoke(repair, IsEnemy);
        ShowRepaired(repair);
        ShipData.Hp += repair;
        TellHp(repair, repair, 0);
    }

    /// <summary>Makes her whole.</summary>
    public void RecoverShipHp(int amount)
    {
        if (FrameContext != null && !IsSink)
            ChangeHp(ShipData.TotalHp, FrameContext);
    }

    /// <summary>Asks the server for the hit points that a captain's buff gives back.</summary>
    public void RequsetRecoverShipHp(int buffId) =>
        new FightRequest().RecoverCharacterHp(
            FightVerificationManager.Instance.GetUserID(false),
            ShipUid,
            buffId
        );

    /// <summary>Shows where a shot struck her.</summary>
    public void BeAttack(Vector3 position, CommandContext context) =>
        shipDisplayFXNumberCtrl.PlayBeAttackFX(position, context, SceneObject!, ReplayID);

    public void CatchFire()
    {
        if (SceneObject.IsGone() || FrameContext is not { effectPool: { } pool })
            return;
        SoundManager.PlaySoundEffect(SceneObject, Vector3.Zero, "shipsmoke", 1, 1, false);
        if (
            CatchFireTransform != null
            || ShipObject?.Find("SmallFire01") is not { } place
            || pool.GetTransform("Fx_maoyan_small") is not { } fire
        )
            return;
        CatchFireTransform = fire;
        Hang(fire, place);
    }

    public void OutFire()
    {
        if (CatchFireTransform != null)
            FrameContext?.effectPool?.Despawn(CatchFireTransform, 0.1f);
        CatchFireTransform = null;
    }

    public void IsShowName(bool isShow) => Blood?.IsShowName(isShow);

    public void ShowDebuffIcon(Sprite? sprite) => Blood?.AddDebuff(sprite);

    public void RemoveDebuffIcon(int index) => Blood?.RemoveDebuff(index);

    /// <summary>A badly hurt ship trails black smoke, until she is repaired.</summary>
    private void ShowWounds(CommandContext context, float share)
    {
        if (share <= Smoking == (wounds != null) || context.effectPool is not { } pool)
            return;
        if (wounds != null)
        {
            pool.Despawn(wounds, 0);
            wounds = null;
        }
        else if (ShipObject?.Find("SmallFire01") is { } place)
        {
            wounds = pool.GetTransform("Fx_wounds");
            if (wounds != null)
                Hang(wounds, place);
        }
    }

    /// <summary>Tells the bar, the card and the recording what is left of her.</summary>
    private void TellHp(int change, int told, int weaponType)
    {
        var share = ShipData.HpShare;
        Blood?.SetValue(share);
        if (FrameContext is { } context)
            ShowWounds(context, share);
        ShowShipAction?.Invoke(share);
        Record(change, told, share, weaponType);
    }
}
