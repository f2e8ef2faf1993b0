/*
 * Lets the player pick the skills for battle, from the places above, the list below and a window
 * about one skill. A tap on a filled place passes its skill id up through the callbacks to
 * OnListCellClick, which opens the buy window. That window sends requests to buy uses or to set
 * the chosen skills, and changes no local data itself. Both windows listen for OnSkill and redraw
 * from SkillDataManager when it comes. Skill id 0 stands for an empty place throughout.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Chooses the skills that go into battle: those chosen stand above, a group of all that the player has below.</summary>
public sealed class UITacticalCenterDeployWindow : UIWindow
{
    public UITacticalCenterDeployCellControl? cellControl;
    public UITacticalCenterDeployBottomControl? bottomControl;

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSkill, this);
    }

    /// <summary>
    /// Redraws both halves, since a change can touch the chosen places as well as the uses shown in
    /// the list.
    /// </summary>
    public void OnSkill()
    {
        cellControl!.InitUpdate();
        bottomControl!.BottomUpdate();
    }

    /// <summary>The back key first folds the groups.</summary>
    public override bool StepBack() => bottomControl?.Fold() == true || base.StepBack();

    /// <summary>Tells all about a skill.</summary>
    public void OnListCellClick(int skillId) => UITacticalCenterDeployBuyWindow.Open(skillId);

    protected override void OnStarted()
    {
        base.OnStarted();
        // The callbacks are set before InitUpdate because that copies them into the cells; the
        // other way round, the places above would have none until the next refresh.
        cellControl!.OnDeployCellEvent = bottomControl!.OnSkillUseEvent = OnListCellClick;
        cellControl.InitUpdate();
    }
}

/// <summary>The places of the skills that go into battle.</summary>
public sealed class UITacticalCenterDeployCellControl : Component
{
    public List<UITacticalCenterDeployCell> listCell = [];

    [Derived]
    public Action<int>? OnDeployCellEvent { get; set; }

    /// <summary>
    /// Hands the callback out again on each refresh, so a callback set later reaches the cells with
    /// the next call.
    /// </summary>
    public void InitUpdate()
    {
        var chosen = DataPool.Instance.skillDataMgr.SelectList;
        foreach (var (place, cell) in listCell.Index())
        {
            cell.OnDeployCellEvent = OnDeployCellEvent;
            // Places past the end of the selection are shown empty: with 2 chosen skills and 4
            // cells, the last 2 get 0.
            cell.Init(place < chosen.Count ? chosen[place] : 0);
        }
    }
}

/// <summary>The skills of a group that the player has, with empty places where there are few.</summary>
public sealed class UITacticalCenterDeployListControl : Component, IHorizontalTabelViewDataSource
{
    /// <summary>
    /// The least number of places in the list; a longer group keeps its full length.
    /// </summary>
    private const int CellMaxNum = 4;
    private const float CellWidth = 240;

    public HorizontalTabelView? horizontalTabelView;
    public UITacticalCenterDeployListCell? cellObj;

    /// <summary>Says that the player has none, and what opens the first.</summary>
    public Label? Empty;

    /// <summary>
    /// Skill ids of the group, filled up with 0; the table reads its row count and cells from here.
    /// </summary>
    private List<int> listData = [];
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
        listData = DataPool.Instance.skillDataMgr.GetSkillIdList(nowType);
        // Has to run before the filling up, as it takes a count of 0 to mean that the player has
        // no skill of the group. A group with 1 skill then gets 3 zeros; one with 6 gets none.
        ShowEmpty();
        while (listData.Count < CellMaxNum)
            listData.Add(0);
        horizontalTabelView!.DataSource = this;
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => listData.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(cellObj!);
        // The callback and the skill are set whenever the table asks for a cell, so what the cell
        // held before doesn't matter.
        cell.Place!.OnDeployCellEvent = OnCellEvent;
        cell.Place.Init(listData[column]);
        return cell;
    }

    private void ShowEmpty()
    {
        Empty!.Object.SetActive(listData.Count == 0);
        if (listData.Count > 0)
            return;
        // The lowest institute level that any skill of the group needs. Skills without rows give
        // null, which Min passes over; if nothing is left, the result is 0 and the hint about the
        // level stays away.
        var first =
            ConfigSkillTreeService
                .Instance.GetInfo(nowType)
                ?.Values.Min(row => SkillRows.Of(row.SkillId)?.Next.NeedBuildLv)
            ?? 0;
        Empty.Text = Localization.Instance.GetString(Language.SKILL_NONE);
        // The level is named only while the institute is below it. If the first skill needs level
        // 3, an institute at 2 gets the hint and one at 3 just the plain text.
        if (first > DataPool.Instance.buildDataMgr.GetTechCenterLv())
            Empty.Text +=
                " " + Localization.Instance.GetStringFormat(Language.SKILL_FIRST_AT, first);
    }
}

/// <summary>A place of the list.</summary>
public sealed class UITacticalCenterDeployListCell : HorizontalTabelViewCell
{
    public UITacticalCenterDeployCell? Place;
}

/// <summary>A place for a skill; a tap on one tells all about it.</summary>
public sealed class UITacticalCenterDeployCell : Component
{
    private const string NoUses = "FB5945FF";

    public Image? skillIcon;
    public Label? skillLv;
    public Label? skillName;

    /// <summary>How many uses are left; red when there are none.</summary>
    public Label? skillNum;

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
        // An id without config rows is treated as an empty place, so SkillId is either 0 or a
        // skill that can be shown.
        SkillId = rows == null ? 0 : skillId;
        Object.Get<Button>()!.IsInteractable = rows != null;
        skillIcon.SetSprite(SkillRows.Icon(SkillId));
        skillName!.Text = rows?.Skill.Name ?? "";
        skillLv!.Text = rows == null ? "" : LevelText.Loud(rows.Level);
        // A skill without item data counts as having no uses.
        var uses = DataPool.Instance.skillDataMgr.GetSkillItemData(SkillId)?.UseCount ?? 0;
        // An empty place shows nothing, a skill without uses a coloured X0, and one with 3 uses
        // X3.
        skillNum!.Text =
            rows == null ? ""
            : uses == 0 ? StringColor.GetStringColor("X0", NoUses)
            : $"X{uses}";
        Chosen?.SetActive(DataPool.Instance.skillDataMgr.IsSelect(SkillId));
    }

    /// <summary>
    /// The listener reads SkillId at the moment of the tap, so one listener serves the place
    /// however often Init fills it anew. Empty places don't get here, as Init turns their button
    /// off.
    /// </summary>
    protected override void OnStarted() =>
        Object.Get<Button>().onClickAddListener(() => OnDeployCellEvent?.Invoke(SkillId));
}

/// <summary>All about a skill, with the buttons that buy a use, and take it into battle or out of there.</summary>
public sealed class UITacticalCenterDeployBuyWindow : UIAnimationWindow
{
    /// <summary>
    /// How many skills can go into battle at once; checked only when one is added.
    /// </summary>
    private const int MostDeployed = 4;

    public Image? skillIcon;
    public Label? skillName;
    public Label? skillLv;
    public Label? skillDes;
    public Label? skillValue;
    public Label? skillNum;

    /// <summary>Says that it won't come into the next fight.</summary>
    public SceneObject? usedUp;

    public Button? btnBuy;
    public Label? buyCost;
    public Button? btnConfirm;
    public Label? Title;

    [Derived]
    public int SkillId { get; set; }

    private static SkillDataManager Skills => DataPool.Instance.skillDataMgr;

    public static void Open(int skillId)
    {
        var window = UIManager
            .Instance.PushWindow(
                AssetFamilyName.UITACTICALCENTER,
                "UITacticalCenterDeployBuy",
                false
            )
            ?.Get<UITacticalCenterDeployBuyWindow>();
        // Init takes everything from SkillId, so it has to be set before OnStarted runs.
        window?.SkillId = skillId;
    }

    public void Init()
    {
        // Without rows the window is left as it stands. Otherwise this can run any number of
        // times, as it only writes labels and marks from the current data.
        if (SkillRows.Of(SkillId) is not { } rows)
            return;
        skillIcon.SetSprite(SkillRows.Icon(SkillId));
        skillName!.Text = rows.Skill.Name;
        skillLv!.Text = LevelText.Loud(rows.Level);
        skillDes!.Text = rows.Skill.Des;
        skillValue!.Text =
            $"{rows.Skill.AttrDes}: {Spelling.Fill(rows.Skill.Unit, rows.Now.Value)}";
        var uses = Skills.GetSkillItemData(SkillId)?.UseCount ?? 0;
        skillNum!.SetValue(uses);
        usedUp!.SetActive(uses == 0);
        buyCost!.SetValue(rows.Now.BuyGold);
        // The title names what OnConfirmClick would do now: take the skill out if it is chosen, or
        // put it in if it isn't.
        Title!.Text = Localization.Instance.GetString(
            Skills.IsSelect(SkillId)
                ? Language.UIShipAssembleEquipInfoWindowUninstall
                : Language.UITacticalCenterDeployBuyEquip
        );
    }

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSkill, this);
    }

    public void OnSkill() => Init();

    public void OnBuySkillClick() => new SkillRequest().SkillBuy(SkillId, 1);

    /// <summary>
    /// Switches the skill in or out and sends the whole new selection. Remove tells by its result
    /// whether the skill was chosen. With 4 chosen, a fifth is refused with a tip, while one of the
    /// 4 is taken out and the other 3 are sent.
    /// </summary>
    public void OnConfirmClick()
    {
        // Works on a copy, so the local selection stays as it was if the request fails.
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
        new SkillRequest
        {
            // The window closes only on success; after a failure it stays open for another try.
            Owner = this,
            OnSuccess = _ => UIManager.Instance.PopWindow(this),
        }.SetSkill(chosen);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnBuy.onClickAddListener(OnBuySkillClick);
        btnBuy!.Repeats = true;
        btnConfirm.onClickAddListener(OnConfirmClick);
        Init();
    }
}
