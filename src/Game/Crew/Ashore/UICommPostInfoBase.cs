using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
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

    /// <summary>Only for those whose button is shown, as is the next.</summary>
    public virtual void OnBtnUpgradeClick() { }

    public virtual void OnBtnSkillResetClick() { }
}

/// <summary>A captain: his skills come with his stars, so only his level can change here.</summary>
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
        Base.Show(
            captain.CaptainName,
            captain.CaptainQuality,
            captain.FightCapacity,
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_CAPTAINBUST,
                captain.CaptainHeadName
            ),
            captain.all_atrr_list.Values
        );
        UICommandPostCaptainPanel.ShowSkills(Base.listSkill!, captain);
        Base.btnUpgrade!.Object.SetActive(true);
        Base.btnSkillReset!.Object.SetActive(false);
    }

    public override void OnBtnDissolveClick()
    {
        if (Captain is { } captain)
            UICommandPostDismissPopUpsWindow.Ask(
                StaffType.Captain,
                1,
                captain.FarewellMedals,
                () => new CaptainRequest().Dismiss(CaptainRequest.ToJsonArray([captain.CaptainId]))
            );
    }

    public override void OnBtnUpgradeClick()
    {
        if (Captain is { } captain)
            UICommandPostDataCtrl.OpenOwnCaptain()?.SetCaptainData(captain, false, null, null);
    }
}

/// <summary>A sailor, who can learn other skills for diamonds.</summary>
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
        Base.Show(
            sailor.SailorName,
            sailor.SailorQuality,
            sailor.FightCapacity,
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_SAILOR,
                sailor.SailorHeadIconNameNew
            ),
            sailor.all_atrr_list.Values
        );
        foreach (var (i, cell) in Base.ListSkills.Index())
            cell.InitSailorCell(sailor.ListSailorBuff.ElementAtOrDefault(i));
        Base.btnUpgrade!.Object.SetActive(false);
        Base.btnSkillReset!.Object.SetActive(true);
        Base.skillResetCost!.Text = Const.SAILOR_SKILL_RESET_COST.ToCurrencyFormat();
    }

    public override void OnBtnDissolveClick()
    {
        if (Sailor is { } sailor)
            UICommandPostDismissPopUpsWindow.Ask(
                StaffType.Sailor,
                1,
                sailor.FarewellMedals,
                () => new SailorRequest().Dismiss(SailorRequest.ToJsonArray([sailor.SailorId]))
            );
    }

    public override void OnBtnSkillResetClick()
    {
        if (Sailor is { } sailor)
            UIMessageUtil.Spend(
                Localization.Instance.GetString(Language.COMMAND_LEARN),
                Const.SAILOR_SKILL_RESET_COST,
                () =>
                    new SailorRequest().BuffReset(
                        sailor.SailorId,
                        sailor.ListSailorBuff.FirstOrDefault()
                    )
            );
    }
}
