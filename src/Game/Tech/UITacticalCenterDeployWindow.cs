using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Chooses the skills that go into battle: those chosen stand above, a group of all that the player has below.</summary>
public sealed class UITacticalCenterDeployWindow : UIWindow
{
    public UITacticalCenterDeployCellControl? cellControl;
    public UITacticalCenterDeployListControl? listControl;
    public UICheckBoxControl? typeControl;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSkill, this);
    }

    public void OnSkill()
    {
        cellControl!.InitUpdate();
        listControl!.ReloadData();
    }

    /// <summary>Tells all about a skill.</summary>
    public void OnListCellClick(int skillId)
    {
        var window = UIManager
            .Instance.PushWindow(
                AssetFamilyName.UITACTICALCENTER,
                "UITacticalCenterDeployBuy",
                false
            )
            ?.Get<UITacticalCenterDeployBuyWindow>();
        window?.SkillId = skillId;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        cellControl!.OnDeployCellEvent = listControl!.OnCellEvent = OnListCellClick;
        typeControl!.OnDataTypeChangeEvent = listControl.OnMainSkillTypeChangeClick;
        listControl.OnMainSkillTypeChangeClick(SkillTreeType.FireSupport);
        cellControl.InitUpdate();
    }
}

/// <summary>The places of the skills that go into battle.</summary>
public sealed class UITacticalCenterDeployCellControl : Component
{
    public List<UITacticalCenterDeployCell> listCell = [];

    [Derived]
    public Action<int>? OnDeployCellEvent { get; set; }

    public void InitUpdate()
    {
        var chosen = DataPool.Instance.skillDataMgr.SelectList;
        foreach (var (place, cell) in listCell.Index())
        {
            cell.OnDeployCellEvent = OnDeployCellEvent;
            cell.Init(place < chosen.Count ? chosen[place] : 0);
        }
    }
}

/// <summary>Several skills of a group, with empty places where there are few.</summary>
public sealed class UITacticalCenterDeployListControl : Component
{
    public List<UITacticalCenterDeployCell> listCell = [];

    /// <summary>Says that the player has none, and what opens the first.</summary>
    public Label? Empty;

    private int nowType;

    [Derived]
    public Action<int>? OnCellEvent { get; set; }

    public void OnMainSkillTypeChangeClick(int iSkillTreeType)
    {
        nowType = iSkillTreeType;
        ReloadData();
    }

    public void ReloadData()
    {
        var skills = DataPool.Instance.skillDataMgr.GetSkillIdList(nowType);
        foreach (var (place, cell) in listCell.Index())
        {
            cell.OnDeployCellEvent = OnCellEvent;
            cell.Init(place < skills.Count ? skills[place] : 0);
        }
        Empty!.Object.SetActive(skills.Count == 0);
        if (skills.Count > 0)
            return;
        var first =
            ConfigSkillTreeService
                .Instance.GetInfo(nowType)
                ?.Values.Min(row => SkillRows.Of(row.SkillId)?.Next.NeedBuildLv)
            ?? 0;
        Empty.Text = Localization.Instance.GetString(Language.SKILL_NONE);
        if (first > DataPool.Instance.buildDataMgr.GetTechCenterLv())
            Empty.Text +=
                " " + Localization.Instance.GetStringFormat(Language.SKILL_FIRST_AT, first);
    }
}

/// <summary>A place for a skill; a tap on one tells all about it.</summary>
public sealed class UITacticalCenterDeployCell : Component
{
    public Image? skillIcon;
    public Label? skillLv;
    public Label? skillName;

    /// <summary>Marks a skill of the list that goes into battle.</summary>
    public SceneObject? Chosen;

    [Derived]
    public int SkillId { get; private set; }

    [Derived]
    public Action<int>? OnDeployCellEvent { get; set; }

    /// <param name="skillId">0 for an empty place.</param>
    public void Init(int skillId)
    {
        var rows = SkillRows.Of(skillId);
        SkillId = rows == null ? 0 : skillId;
        Object.Get<Button>()!.IsInteractable = rows != null;
        skillIcon.SetSprite(SkillRows.Icon(SkillId));
        skillName!.Text = rows?.Skill.Name ?? "";
        skillLv!.Text = rows == null ? "" : $"LV.{rows.Level}";
        Chosen?.SetActive(DataPool.Instance.skillDataMgr.IsSelect(SkillId));
    }

    protected override void OnStarted() =>
        Object.Get<Button>().onClickAddListener(() => OnDeployCellEvent?.Invoke(SkillId));
}

/// <summary>All about a skill, with the button that takes it into battle or out of there.</summary>
public sealed class UITacticalCenterDeployBuyWindow : UIAnimationWindow
{
    private const int MostDeployed = 4;

    public Image? skillIcon;
    public Label? skillName;
    public Label? skillLv;
    public Label? skillDes;
    public Label? skillValue;
    public Button? btnConfirm;
    public Label? Title;

    [Derived]
    public int SkillId { get; set; }

    private static SkillDataManager Skills => DataPool.Instance.skillDataMgr;

    public void Init()
    {
        if (SkillRows.Of(SkillId) is not { } rows)
            return;
        skillIcon.SetSprite(SkillRows.Icon(SkillId));
        skillName!.Text = rows.Skill.Name;
        skillLv!.Text = $"LV.{rows.Level}";
        skillDes!.Text = rows.Skill.Des;
        skillValue!.Text =
            $"{rows.Skill.AttrDes}: {Spelling.Fill(rows.Skill.Unit, rows.Now.Value)}";
        Title!.Text = Localization.Instance.GetString(
            Skills.IsSelect(SkillId)
                ? Language.UIShipAssembleEquipInfoWindowUninstall
                : Language.UITacticalCenterDeployBuyEquip
        );
    }

    public void OnConfirmClick()
    {
        var chosen = Skills.SelectList.ToList();
        if (!chosen.Remove(SkillId))
        {
            if (chosen.Count >= MostDeployed)
            {
                UITipUtil.ShowEx(Language.UITacticalCenterDeployBuyEquipUpTop);
                return;
            }
            chosen.Add(SkillId);
        }
        new SkillRequest { OnSuccess = _ => UIManager.Instance.PopWindow(this) }.SetSkill(chosen);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnConfirmClick);
        Init();
    }
}
