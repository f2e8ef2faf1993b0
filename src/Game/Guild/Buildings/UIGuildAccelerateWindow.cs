using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Guild;

/// <summary>Hastens a building or a research of the guild: each resource costs more each time, and earns coins.</summary>
public sealed class UIGuildAccelerateWindow : ClosableWindow, IHorizontalTabelViewDataSource
{
    private const float ColumnWidth = 137;

    public Image? TimeSlider;
    public HorizontalTabelView? HTableView;
    public UIGuildBuildTableCell? TableCell;
    public Button? AccelerateBtn;

    /// <summary>What a click earns; its line comes once a resource has been picked.</summary>
    public Label? RewardValue;

    /// <summary>Names what each time finds beside the coins.</summary>
    public Label? PieceText;

    /// <summary>On the button, what a click costs now.</summary>
    public Image? PriceIcon;
    public Label? PriceValue;
    public Label? Time;

    private readonly List<GuildAccelerateData> DataList = [];
    private bool isSkillAccelerate;
    private int SelectIndex;
    private int BuildID;
    private int SkillId;
    private int UpgradeTime;
    private int UpgradeEndTime;

    private UnionTechItem? Technology => DataPool.Instance.unionTechMgr.GetUnionTechItem(SkillId);

    public static void OpenForBuilding(int buildId) => Open()?.SetID(buildId);

    public static void OpenForTechnology(int techId) => Open()?.SetSkillAccelerateId(techId);

    public void SetID(int buildId)
    {
        BuildID = buildId;
        new GuildRequest { Owner = this, OnSuccess = ReadOptions }.GetUpgradeAccelerateList(
            buildId
        );
        ShowBuildTime();
    }

    public void SetSkillAccelerateId(int techId)
    {
        SkillId = techId;
        isSkillAccelerate = true;
        if (ShowSkillTime())
            new GuildTechRequest { Owner = this, OnSuccess = ReadOptions }.GetResearchRes(techId);
    }

    public void UpdateSlider() =>
        TimeSlider!.Amount =
            1 - (float)(UpgradeEndTime - TimeSync.Instance.GetServerTime()) / UpgradeTime;

    public void UpgradeEnd()
    {
        if (UIManager.Instance.GetTopWindowSceneObject() == Object)
            UIManager.Instance.PopWindow();
    }

    public void SelectCell(int column)
    {
        (HTableView!.GetCellColumn(SelectIndex) as UIGuildBuildTableCell)?.SetSelect(false);
        SelectIndex = column;
        (HTableView.GetCellColumn(column) as UIGuildBuildTableCell)?.SetSelect(true);
        RewardValue!.Object.Parent!.SetActive(true);
        ShowPrice();
    }

    public void OnAccelerate()
    {
        if (DataList.Count == 0)
            return;
        var chosen = DataList[SelectIndex];
        if (isSkillAccelerate)
            new GuildTechRequest { Owner = this, OnSuccess = ReadTimes }.AccelerateTech(
                Technology!.TechType,
                SkillId,
                chosen.ResType,
                chosen.Times
            );
        else
            new GuildRequest { Owner = this, OnSuccess = ReadTimes }.UpgradeAccelerater(
                BuildID,
                chosen.ResType,
                chosen.Times
            );
    }

    public void OnGuildBuild()
    {
        HTableView!.ReloadData();
        ShowBuildTime();
    }

    public void OnUnionTechChange()
    {
        HTableView!.ReloadData();
        ShowSkillTime();
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => DataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        ColumnWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(TableCell!);
        cell.ClickAction = SelectCell;
        var option = DataList[column];
        var row = RowOf(option);
        cell.RefreshCell(option.ResType, row?.Addtime ?? 0, row?.Cost ?? 0, column);
        cell.SetSelect(column == SelectIndex);
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        HTableView!.DataSource = this;
        AccelerateBtn.onClickAddListener(OnAccelerate);
        PushEventNotifyCenter.Instance.AddNotification(
            isSkillAccelerate ? ProtocolFeature.OnUnionTechChange : ProtocolFeature.OnGuildBuild,
            this
        );
    }

    private static UIGuildAccelerateWindow? Open() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildBuildAccelerate")
            ?.Get<UIGuildAccelerateWindow>();

    private void ReadOptions(RequestData reply) => ShowOptions(reply.JsonObject?["times_list"]);

    public void ShowOptions(JsonData? options)
    {
        DataList.Clear();
        foreach (var sent in JsonUtil.GetValues(options))
        {
            var option = new GuildAccelerateData();
            option.Init(sent);
            DataList.Add(option);
        }
        HTableView!.ReloadData();
        ShowPrice();
    }

    private void ReadTimes(RequestData reply)
    {
        var resource = JsonUtil.GetInt32(reply.JsonObject, "res_type", 0);
        foreach (var option in DataList.Where(option => option.ResType == resource))
            option.UpdateTimes(JsonUtil.GetInt32(reply.JsonObject, "times", 0));
        ShowPrice();
    }

    private void ShowPrice()
    {
        if (DataList.ElementAtOrDefault(SelectIndex) is not { } option)
            return;
        var row = RowOf(option);
        RewardValue!.Text = ShortNumber.Short(row?.Reward ?? 0);
        PieceText!.Object.SetActive(row != null);
        AccelerateBtn!.IsInteractable = row != null;
        PriceValue!.Text =
            row == null
                ? Localization.Instance.GetString(Language.GUILD_HASTEN_TOMORROW)
                : ShortNumber.Short(row.Cost);
        PriceIcon!.Object.SetActive(row != null);
        PriceIcon.SetSprite(
            AssetFamilyName.ATLAS_BUYRES,
            ConfigResGroupService.Instance.GetResIconStr(option.ResType)
        );
    }

    /// <summary>What the next time costs and brings; null when the day has no more.</summary>
    private static ConfigItemUnionContribute? RowOf(GuildAccelerateData option) =>
        ConfigGuildService.Instance.GetUnionContribute(option.ResType, option.Times);

    private void ShowBuildTime()
    {
        var building = DataPool.Instance.guildDataMgr.GetBuildItemById(BuildID);
        UpgradeTime = ConfigGuildService.Instance.GetBuildUpgradeRequireTime(
            BuildID,
            building?.Lv ?? 0
        );
        CountTo(building?.UpEndTime ?? 0);
    }

    /// <summary>Answers whether the research is still under way; the window goes when it isn't.</summary>
    private bool ShowSkillTime()
    {
        if (Technology is not { } item || item.GetUpdateEndTime() == 0)
        {
            UpgradeEnd();
            return false;
        }
        UpgradeTime = item.GetUpdateTime();
        CountTo(item.GetUpdateEndTime());
        return true;
    }

    private void CountTo(int end)
    {
        UpgradeEndTime = end;
        UITimeCountDownCommon.Count(Time!, end, UpgradeEnd, eachSecond: UpdateSlider);
        UpdateSlider();
    }
}

/// <summary>A resource that hastens the work.</summary>
public sealed class UIGuildBuildTableCell : HorizontalTabelViewCell
{
    public Image? ResIcon;
    public Label? CostValue;
    public Label? Time;
    public Button? CellBtn;
    public SceneObject? SelectImage;

    private int Index;

    /// <summary>Gets the column that was chosen.</summary>
    [Derived]
    public Action<int>? ClickAction { get; set; }

    public void RefreshCell(int resType, int seconds, int cost, int column)
    {
        Index = column;
        ResIcon.SetSprite(
            AssetFamilyName.ATLAS_BUYRES,
            ConfigResGroupService.Instance.GetResIconStr(resType)
        );
        CostValue!.Text = ShortNumber.Short(cost);
        Time!.Text = Localization.Instance.GetStringFormat(
            Language.GUILD_SAVES,
            Timestamp.AccelerateTimeToString(seconds)
        );
    }

    public void SetSelect(bool isSelected) => SelectImage!.SetActive(isSelected);

    protected override void OnStarted()
    {
        base.OnStarted();
        CellBtn.onClickAddListener(() => ClickAction?.Invoke(Index));
    }
}
