using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Base of what fills a <see cref="UICommPostInfoControl"/> and does what its buttons say.</summary>
public abstract class UICommPostInfoBase : Component
{
    public int StaffId;

    protected UICommPostInfoControl Base => Object.Get<UICommPostInfoControl>()!;

    /// <summary>Shows whoever has the id.</summary>
    public abstract void Init();

    public abstract void OnBtnDissolveClick();

    /// <summary>Only for those who have levels.</summary>
    public virtual void OnBtnUpgradeClick() { }

    public abstract void OnBtnSkillResetClick();

    public abstract void OnSkillClick(int skillId);

    /// <summary>Whether the player has so many diamonds; else he is told.</summary>
    protected static bool CanPay(int diamonds)
    {
        var canPay = DataPool.Instance.roleDataMgr.Diamond >= diamonds;
        if (!canPay)
            UITipUtil.ShowEx(Language.code_114);
        return canPay;
    }
}

/// <summary>A captain.</summary>
public sealed class UICommPostInfoCaptain : UICommPostInfoBase
{
    private CaptainItemData? Captain =>
        DataPool.Instance.captainDataMgr.GetCaptainItemData(StaffId);

    public override void Init()
    {
        if (Captain is not { } captain)
        {
            Base.InitNull();
            return;
        }
        var captains = ConfigCaptainService.Instance;
        Base.Show(
            captain.CaptainName,
            captain.CaptainQuality,
            captain.FightCapacity,
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_CAPTAINBUST,
                captain.CaptainHeadName
            ),
            captains.GetCaptainRankIcon(captain.CaptainLv),
            StaffAttributes
                .Of(captains.GetCaptainLevelInfo(captain.CaptainType, captain.CaptainLv))
                .Values
        );
        foreach (var (i, cell) in Base.ListSkills.Index())
        {
            var skill = captain.Skills.ElementAtOrDefault(i);
            cell.InitCell(skill);
            cell.IsLock = captain.ListLikedBuff.Contains(skill);
            cell.OnSkillCellEvent = OnSkillClick;
        }
        Base.btnUpgrade!.IsInteractable = true;
        Base.btnUpgrade.IsIdle = captain.CaptainLv >= captain.CaptainMaxLv;
        Base.ShowSkillReset(captain.LearningPrice, captain.CanLearn);
    }

    public override void OnBtnDissolveClick()
    {
        if (Captain is { } captain)
            Farewells.Ask(StaffType.Captain, [captain.CaptainId], captain.FarewellMedals);
    }

    /// <summary>Compares his level with the next one, and raises it there.</summary>
    public override void OnBtnUpgradeClick()
    {
        if (Captain is not { } captain)
            return;
        if (captain.CaptainLv >= captain.CaptainMaxLv)
        {
            UITipUtil.ShowEx(
                captain.NextChipNum == 0
                    ? Language.CAPTAIN_LEVELUP_ISTOP
                    : Language.CAPTAIN_LEVELUP_STARLIMIT
            );
            return;
        }
        UICommPostUpgradeWindow.Open(
            StaffType.Captain,
            StaffId,
            (window, id) =>
                new CaptainRequest
                {
                    Owner = this,
                    Always = _ => UIManager.Instance.PopWindowIfTop(window),
                    OnSuccess = _ => Base.ShowUpgradeEffect(),
                }.Upgrade(id)
        );
    }

    public override void OnBtnSkillResetClick()
    {
        if (Captain is { } captain && CanPay(captain.LearningPrice))
            new CaptainRequest
            {
                Owner = this,
                OnSuccess = reply =>
                    Base.ShowSkillEffect(JsonUtil.GetValues(reply.JsonObject, "buff_list").Count),
            }.BuffReset(captain.CaptainId);
    }

    public override void OnSkillClick(int skillId) =>
        UICommPostBuffInfoWindow.Open(
            StaffType.Captain,
            StaffId,
            skillId,
            OnBuffLockClick,
            OnBuffNoLockClick
        );

    /// <summary>He keeps a skill from now on.</summary>
    public void OnBuffLockClick(SceneObject window, int buffId) =>
        Closing(window).SetLikedBuff(StaffId, buffId);

    public void OnBuffNoLockClick(SceneObject window, int buffId) =>
        Closing(window).RemoveLikedBuff(StaffId, buffId);

    /// <summary>For scripts that open the skill's window themselves.</summary>
    public void OnBuffLockClick(int buffId) => Closing(SkillWindow).SetLikedBuff(StaffId, buffId);

    public void OnBuffNoLockClick(int buffId) =>
        Closing(SkillWindow).RemoveLikedBuff(StaffId, buffId);

    /// <summary>Null while another one lies on top.</summary>
    private static SceneObject? SkillWindow =>
        UIManager.Instance.GetTopWindowSceneObject()?.Get<UICommPostBuffInfoWindow>()?.Object;

    private static CaptainRequest Closing(SceneObject? window) =>
        new() { OnSuccess = _ => UIManager.Instance.PopWindowIfTop(window) };
}

/// <summary>A sailor.</summary>
public sealed class UICommPostInfoSailor : UICommPostInfoBase
{
    private SailorItemData? Sailor => DataPool.Instance.sailorDataMgr.GetSailorItemData(StaffId);

    public override void Init()
    {
        if (Sailor is not { } sailor)
        {
            Base.InitNull();
            return;
        }
        var sailors = ConfigSailorService.Instance;
        Base.Show(
            sailor.SailorName,
            sailor.SailorQuality,
            sailor.FightCapacity,
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_SAILOR,
                sailor.SailorHeadIconNameNew
            ),
            sailors.GetSailorRankIcon(sailor.SailorLv),
            StaffAttributes
                .Of(sailors.GetSailorLevelInfo(sailor.SailorType, sailor.SailorLv))
                .Values
        );
        foreach (var (i, cell) in Base.ListSkills.Index())
        {
            cell.InitSailorCell(sailor.ListSailorBuff.ElementAtOrDefault(i));
            cell.IsLock = false;
            cell.OnSkillCellEvent = OnSkillClick;
        }
        Base.btnUpgrade!.IsInteractable = false;
        Base.ShowSkillReset(Const.SAILOR_SKILL_RESET_COST, sailor.ListSailorBuff.Count > 0);
    }

    public override void OnBtnDissolveClick()
    {
        if (Sailor is { } sailor)
            Farewells.Ask(StaffType.Sailor, [sailor.SailorId], sailor.FarewellMedals);
    }

    public override void OnBtnSkillResetClick()
    {
        if (Sailor is { } sailor && CanPay(Const.SAILOR_SKILL_RESET_COST))
            new SailorRequest { Owner = this, OnSuccess = _ => Base.ShowSkillEffect(1) }.BuffReset(
                sailor.SailorId,
                sailor.ListSailorBuff.FirstOrDefault()
            );
    }

    public override void OnSkillClick(int skillId) =>
        UICommPostBuffInfoWindow.Open(StaffType.Sailor, StaffId, skillId, null, null);
}
