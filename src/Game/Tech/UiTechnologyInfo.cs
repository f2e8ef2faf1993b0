/*
 * Fills the panel beside a technology tree. A tree item calls SetProcess and then Init, which
 * reads name, level, costs and effects from the process and rewrites the whole panel. A technology
 * change runs Init again with the player's new level, and OnFrame counts a running research down
 * in between. ID, Lv, TechnologyType_Type and UpEndTime hold the current choice and are what the
 * button acts on.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>Beside a tree: what a technology gives, what its next level needs, and the button that begins or ends it.</summary>
public sealed partial class UiTechnologyInfo : UIWindow
{
    /// <summary>
    /// Written without a leading #, as it is handed to StringColor; the colour tags spelled out in
    /// the texts below carry their own.
    /// </summary>
    private const string Missing = "FB5945FF";

    public Label? Title;

    /// <summary>What a main technology does, in words.</summary>
    public Label? MainInfo;

    /// <summary>What another one gives, now and next.</summary>
    public SceneObject? UpInfo;
    public Label? CurrentDecp;
    public Label? CurrentValue;
    public Label? UpValue;

    /// <summary>Between the two.</summary>
    public SceneObject? UpArrow;

    public Button? DevelopmentBtn;
    public Label? BtnTitle;
    public Label? Time;

    /// <summary>A resource that the next level costs.</summary>
    public PlayerSourceCell? Cell;

    /// <summary>A line of what has to be there.</summary>
    public Label? NeedItem;

    public SceneObject? textContainer;
    public SceneObject? resContainer;
    public SceneObject? ScrollViewObj;
    public Label? TechnologyMax;
    public Button? InfoBtn;
    public Button? closeBtn;

    /// <summary>Lies behind the tree; a tap on it closes the panel.</summary>
    public Button? infoCloseBtn;

    public SceneObject? inResearchBG;
    public Image? icon;
    public Label? text_techname;
    public Label? text_levelPercent;

    /// <summary>
    /// 0 until a technology is first chosen; OnTechnologyChange relies on that.
    /// </summary>
    private int ID;
    private int Lv;
    private int TechnologyType_Type;
    /// <summary>
    /// A moment in server time, or 0 when the technology on show isn't the one being researched.
    /// </summary>
    private int UpEndTime;
    /// <summary>
    /// Starts with a process so that the field is never null before the first SetProcess. After
    /// that it is the tree item's own object, not a copy.
    /// </summary>
    private TreeItemProcess ItemProcess = new GovernmentTreeItemProcess();

    private static TechnologyDataManager Player => DataPool.Instance.technologyDataMgr;

    private static string InstituteName =>
        ConfigBuildService.Instance.GetBuildName(BUILD_TYPE.TECHNOLOGY_CENTER);

    public void SetProcess(TreeItemProcess process) => ItemProcess = process;

    /// <summary>
    /// SetProcess must come first, or the id and level would go to the process of the technology
    /// chosen before.
    /// </summary>
    public void Init(int id, int lv, int type)
    {
        // Closing the panel switches this button off, so each choice has to switch it on again.
        infoCloseBtn!.Object.SetActive(true);
        (ID, Lv, TechnologyType_Type) = (id, lv, type);
        ItemProcess.Init(id, lv);
        icon.SetSprite(ItemProcess.GetIcon());
        text_techname!.Text = ItemProcess.GetName();
        var max = ItemProcess.GetMaxLv();
        var isMax = lv == max;
        text_levelPercent!.Text = isMax
            ? Localization.Instance.GetString(Language.UNION_TECH_MAX_LEVEL)
            : GetStringFormat("<color=#FAFF1AFF>{0}</color>/{1}", lv, max);
        ShowNeedRes(isMax);
        // Sets UpEndTime, which the time at the end of this method is worked out from.
        ShowAction(Player.GetUpgradeingID() == id);
        // Null stands for the highest level from here on: no costs are listed, and the time is 0.
        var next = isMax ? null : ItemProcess.GetNextPorcess();
        if (next != null)
            ShowUpRes(next);
        // A main technology describes its next level, or the current one at the highest; another
        // one compares the current level with the next.
        if (ItemProcess.IsMainTechnology())
            ShowMainTechnology(next ?? ItemProcess);
        else
            ShowSubTechnology(next);
        // While researching this is the time left, otherwise the full duration of the next level.
        // With an end at 1000 and a server time of 940 it shows 60 seconds.
        Time!.Text = Timestamp.TimeToString(
            next == null ? 0
            : UpEndTime > 0 ? UpEndTime - TimeSync.Instance.GetServerTime()
            : next.GetUpTime()
        );
    }

    /// <summary>At the highest level there is nothing more to pay.</summary>
    public void ShowNeedRes(bool isMax)
    {
        TechnologyMax!.Object.SetActive(isMax);
        ScrollViewObj!.SetActive(!isMax);
        DevelopmentBtn!.Object.SetActive(!isMax);
        resContainer!.SetActive(!isMax);
    }

    /// <summary>What the next level needs; what is missing stands out.</summary>
    public void ShowUpRes(TreeItemProcess process)
    {
        // Lines and cells are cloned anew for each choice, so those of the previous one have to go
        // first.
        resContainer!.DestroyChildrenByTrans();
        textContainer!.DestroyChildrenByTrans();
        AddNeedItem(InstituteName, process.GetNeedBuildLv(), process.IsEnoughBulidLv());
        // When the player has no data for this tree, levels is null, and the comparison with true
        // counts each required technology as missing.
        var levels = Player.GetTechnologyDataByType(ItemProcess.GetTechnologyType());
        foreach (var condition in process.GetUpConditions().Elements())
        {
            var id = JsonUtil.GetInt32(condition, "id", 0);
            var level = JsonUtil.GetInt32(condition, "level", 0);
            AddNeedItem(
                ItemProcess.GetSubItemPorcess(id, level).GetName(),
                level,
                levels?.IsUpgrade(id, level) == true
            );
        }
        var role = DataPool.Instance.roleDataMgr;
        // A cell is added for each of the four resources even if its cost is 0; such a cost can't
        // stand out, as long as the stock isn't negative.
        AddSourceCell(RewardType.GOLD, process.GetGold(), role.Gold);
        AddSourceCell(RewardType.STEEL, process.GetSteel(), role.Steel);
        AddSourceCell(RewardType.OIL, process.GetOil(), role.Oil);
        AddSourceCell(RewardType.ALUMINUM, process.GetAluminum(), role.Aluminum);
    }

    public void AddNeedItem(string str)
    {
        // NeedItem serves as the pattern: its clone is activated and filled, while the pattern
        // itself stays as it is.
        var line = NeedItem!.Object.Clone(textContainer!);
        line.SetActive(true);
        line.Get<Label>()!.Text = str;
    }

    /// <param name="iRewardType">One of the four resources.</param>
    public void AddSourceCell(int iRewardType, int data, long haveData)
    {
        // The amount is shortened for display, but the comparison below uses the full numbers: a
        // cost of 1200 stands out with 1199 in stock and not with 1200.
        var picture = ConfigResGroupService.Instance.GetResIconStr(iRewardType);
        var amount = ShortNumber.Short(data);
        var cell = Cell!.Object.Clone(resContainer!);
        cell.SetActive(true);
        cell.Get<PlayerSourceCell>()!
            .SetInfo(
                AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_BUYRES, picture),
                haveData < data ? StringColor.GetStringColor(amount, Missing) : amount
            );
    }

    public void ShowMainInfo(bool isMain)
    {
        MainInfo!.Object.SetActive(isMain);
        UpInfo!.SetActive(!isMain);
    }

    /// <summary>Describes a level of a main technology.</summary>
    public void ShowMainTechnology(TreeItemProcess process)
    {
        // Switches the words on and the now-and-next values off; ShowSubTechnology does the
        // reverse, so one of the two is visible.
        ShowMainInfo(true);
        var values = process.GetValues();
        MainInfo!.Text = GetStringFormat(
            process.GetUpgradeDes(),
            JsonUtil.GetInt32(values, "value1", 0),
            JsonUtil.GetInt32(values, "value2", 0),
            JsonUtil.GetInt32(values, "value3", 0)
        );
    }

    /// <param name="process">The next level; null at the highest.</param>
    public void ShowSubTechnology(TreeItemProcess? process)
    {
        ShowMainInfo(false);
        // The unit comes from the current level's values and is used for the next level's number
        // as well.
        var values = ItemProcess.GetValues();
        var unit =
            JsonUtil.GetInt32(values, "type1", 0) == AdditionData.Flat ? "" : Spelling.PercentMark;
        // Level 0 gives nothing yet, so 0 is shown whatever value the process holds for it.
        var current = ItemProcess.GetLv() == 0 ? 0 : JsonUtil.GetInt32(values, "value1", 0);
        CurrentDecp!.Text = ItemProcess.GetUpgradeDes();
        CurrentValue!.Text = $"{current}{unit}";
        // Without a next level the second value and the arrow are hidden, so the text written to
        // UpValue below isn't seen.
        UpValue!.Object.SetActive(process != null);
        UpArrow!.SetActive(process != null);
        UpValue.Text =
            $"<color=#8BC45EFF>{JsonUtil.GetInt32(process?.GetValues(), "value1", 0)}{unit}</color>";
    }

    public string GetStringFormat(string str, params object[] args) => Spelling.Fill(str, args);

    /// <summary>
    /// Hands over the process of the technology on show, so the detail window needs no id or level
    /// of its own.
    /// </summary>
    public void OnInfo() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UITACTICALCENTER, "UITechnologyDetail", false)
            ?.Get<UITechnologyDetail>()!
            .Init(ItemProcess);

    /// <summary>
    /// Also called by the tree window's StepBack, so stepping back closes the panel before it
    /// leaves the tree.
    /// </summary>
    public void OnInfoCloseClick()
    {
        infoCloseBtn!.Object.SetActive(false);
        Object.SetActive(false);
    }

    public void OnTechnologyChange()
    {
        // Before the first choice there is nothing to show.
        if (ID != 0)
            Init(
                ID,
                Player.GetTechnologyDataByType(TechnologyType_Type)?.GetTechnologyLv(ID) ?? 0,
                TechnologyType_Type
            );
    }

    /// <summary>
    /// infoCloseBtn must be set by now; the tree window assigns its Ground to it in its own
    /// OnCreated.
    /// </summary>
    protected override void OnStarted()
    {
        base.OnStarted();
        Title!.Text = Localization.Instance.GetString(Language.TECHNOLOGY_DETAILED);
        TechnologyMax!.Text = Localization.Instance.GetString(Language.TECHNOLOGY_MAX);
        InfoBtn.onClickAddListener(OnInfo);
        closeBtn.onClickAddListener(OnInfoCloseClick);
        infoCloseBtn.onClickAddListener(OnInfoCloseClick);
        DevelopmentBtn.onClickAddListener(OnAction);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnTechnologyChange, this);
    }

    protected override void OnFrame()
    {
        // With UpEndTime at 0 the difference is negative and nothing is written, so the duration
        // that Init showed stays. The text also stays as it is once the end is reached, until Init
        // runs again.
        if (UpEndTime - TimeSync.Instance.GetServerTime() is > 0 and var left)
            Time!.Text = Timestamp.TimeToString(left);
    }

    /// <summary>
    /// Colours the level alone, not the name, and passes the finished line to the public overload.
    /// </summary>
    private void AddNeedItem(string name, int level, bool isThere) =>
        AddNeedItem(
            Localization.Instance.GetStringFormat(
                Language.TECHNOLOGY_NEEDS,
                name,
                isThere
                    ? LevelText.Loud(level)
                    : StringColor.GetStringColor(LevelText.Loud(level), Missing)
            )
        );
}
