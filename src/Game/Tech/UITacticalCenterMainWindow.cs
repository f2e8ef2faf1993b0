/*
 * Shows one group of skills to study and, at the lower edge, the study under way. Choosing a type
 * hands the group to the cell control, which deals with the taps on its cells. Server changes
 * arrive through OnSkill, which redraws the cells and then the lower panel. A skill that was sped
 * up is remembered in acceleratedSkillID until the next OnSkill, so that its cell can be told.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Where the player studies the skills of fights, a group of them at a time.</summary>
public sealed class UITacticalCenterMainWindow : UIAnimationWindow
{
    public UITacticalCenterCellControl? cellControl;
    public UICheckBoxControl? typeControl;

    /// <summary>The study under way; hidden while there is none.</summary>
    public SceneObject? bottomPanel;

    public Image? SkillIcon;
    public Label? SkillName;
    public Image? BarFilled;
    public Label? TimeValue;
    public Button? BtnFast;

    /// <summary>Leads to the choice of those that go into battle.</summary>
    public Button? BtnDeploy;

    /// <summary>
    /// Set when a paid speed-up succeeds, here or in the cell control; 0 for none.
    /// </summary>
    private int acceleratedSkillID;

    private static SkillDataManager Skills => DataPool.Instance.skillDataMgr;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSkill, this);
    }

    public void OnTypeChangeClick(int iSkillTreeType)
    {
        cellControl!.NowType = iSkillTreeType;
        cellControl.InitTypeChangeCellCell();
    }

    public void OnSkill()
    {
        cellControl!.InitUpdate(acceleratedSkillID);
        // Cleared after one redraw, or later changes would mark the same cell again.
        acceleratedSkillID = 0;
        OnStudyConfirmClick(0);
    }

    public void OnFastClick()
    {
        // Does nothing when no study is under way, for instance when it ended just before the tap.
        if (Skills.GetInStudyData() is { } study)
            UITacticalCenterFastStudyWindow.Open(
                study.ID,
                study.UpEndTime,
                new SkillRequest
                {
                    Owner = this,
                    OnSuccess = _ => acceleratedSkillID = study.ID,
                }.Accelerate
            );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnFast.onClickAddListener(OnFastClick);
        BtnDeploy.onClickAddListener(() =>
            UIManager.Instance.PushWindow(
                AssetFamilyName.UITACTICALCENTER,
                "UITacticalCenterDeploy"
            )
        );
        // Wired before the first group is shown, so no speed-up from the cells goes unnoticed.
        cellControl!.OnAccelerated = skillId => acceleratedSkillID = skillId;
        typeControl!.OnDataTypeChangeEvent = OnTypeChangeClick;
        OnTypeChangeClick(SkillTreeType.FireSupport);
        OnStudyConfirmClick(0);
    }

    /// <summary>Shows the study under way at the lower edge.</summary>
    /// <param name="skillId">Changes nothing.</param>
    public void OnStudyConfirmClick(int skillId)
    {
        var study = Skills.GetInStudyData();
        bottomPanel!.SetActive(study != null);
        if (study == null)
        {
            // The countdown has to be taken off, or it would go on for a study that is no longer
            // there.
            UITimeCountDownCommon.Remove(TimeValue!);
            return;
        }
        SkillIcon.SetSprite(SkillRows.Icon(study.ID));
        // The data holds the level reached so far, so the one being studied is a level higher: a
        // skill at level 2 is shown as 3, and its study time is looked up for 3 as well.
        SkillName!.Text =
            $"{ConfigSkillService.Instance.GetSkillName(study.ID)}  {LevelText.Loud(study.Lv + 1)}";
        var whole = ConfigSkillService.Instance.GetUpTime(study.ID, study.Lv + 1);
        ShowProgress();
        UITimeCountDownCommon.Count(TimeValue!, study.UpEndTime, eachSecond: ShowProgress);

        // The share of the time that has passed: with 150 of 600 seconds left the bar stands at
        // 0.75. A study time of 0 shows a full bar rather than dividing by 0. The cast keeps the
        // division from dropping the fraction.
        void ShowProgress() =>
            BarFilled!.Amount =
                whole == 0
                    ? 1
                    : 1 - (float)(study.UpEndTime - TimeSync.Instance.GetServerTime()) / whole;
    }
}
