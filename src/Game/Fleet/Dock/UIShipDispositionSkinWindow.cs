using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The paints that a ship can wear. The ship in the dock shows the chosen one.</summary>
public sealed class UIShipDispositionSkinWindow : UIAnimationWindow, IHorizontalTabelViewDataSource
{
    private const float CellWidth = 204;

    public HorizontalTabelView? TableView;
    public Label? SkinName;
    public Label? SkinBuffText;
    public Button? PopButton;
    public Button? UseBtn;
    public Button? BuyBtn;

    /// <summary>These stand in the buttons' place: she wears it, or it can't be bought.</summary>
    public SceneObject? UsedObject;
    public SceneObject? LimitObj;

    private readonly List<ConfigItemShipSkin> DataList = [];
    private ShipItemData? ship;
    private int SelectIndex;
    private UIShipDispositionSkinCell? cellModel;
    private UIDockShip? DockShip;

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    /// <summary>Null once she is sold, which may be answered while the player chooses.</summary>
    private ShipItemData? Wearer =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ship?.ShipId ?? 0);

    private ConfigItemShipSkin? Chosen => DataList.ElementAtOrDefault(SelectIndex);

    public void SetShip(ShipItemData data)
    {
        ship = data;
        var paints = data.ShipConfig!.ShipSkin.Elements()
            .Select(id => ConfigShipSkinService.Instance.GetShipSkin(id.ToInt32()))
            .OfType<ConfigItemShipSkin>()
            .OrderByDescending(paint => Bag.IsHaveSkin(paint.Id))
            .ThenBy(paint => paint.DiamondCost);
        DataList.Clear();
        DataList.Add(
            new ConfigItemShipSkin
            {
                Name = Localization.Instance.GetString(
                    Language.UIShipDispositionSkinWindowBaseName
                ),
                Icon = data.ShipConfig.Icon,
                DiamondCost = 1,
            }
        );
        DataList.AddRange(paints);
        SelectIndex = DataList.FindIndex(paint => data.IsUseSkin(paint.Id));
        Refresh();
    }

    public void OnShip() => RefreshSoon(Refresh);

    public void OnBag() => RefreshSoon(Refresh);

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => DataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        cellModel ??= tableView.Object.Find("Cell")!.Get<UIShipDispositionSkinCell>();
        var cell = tableView.CellLike(cellModel!);
        cell.OnClickAction = OnSelectSkin;
        var paint = DataList[column];
        cell.SetInfo(paint, ship!.IsUseSkin(paint.Id), column);
        cell.SetSelect(column == SelectIndex);
        return cell;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DockShip = Object.World.FindFirst<UIDockShip>();
        TableView!.DataSource = this;
        PopButton.onClickAddListener(() => UIManager.Instance.PopWindow(this));
        UseBtn.onClickAddListener(OnUse);
        BuyBtn.onClickAddListener(OnBuySkin);
    }

    /// <summary>However the window is closed, the ship wears her own paint again.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (!DockShip.IsGone() && ship?.IsUseSkin(DockShip.SkinId) == false)
            DockShip.ResetShipModel();
    }

    private void Refresh()
    {
        TableView!.ReloadDataWithoutScroll();
        if (Chosen is not { } paint || ship == null)
            return;
        var isOwned = paint.Id == 0 || Bag.IsHaveSkin(paint.Id);
        SkinName!.Text = paint.Name;
        SkinBuffText!.Text = Describe(paint);
        var isUsed = ship.IsUseSkin(paint.Id);
        BuyBtn!.Object.SetActive(!isOwned && paint.DiamondCost > 0);
        LimitObj!.SetActive(!isOwned && paint.DiamondCost == 0);
        UseBtn!.Object.SetActive(isOwned && !isUsed);
        UsedObject!.SetActive(isOwned && isUsed);
    }

    private void OnSelectSkin(int column)
    {
        if (column == SelectIndex)
            return;
        SelectIndex = column;
        Refresh();
        if (Chosen is { } paint && DockShip?.SkinId != paint.Id)
            DockShip?.PreviewShip(paint.Id);
    }

    /// <summary>Asks first, and says the price.</summary>
    /// <param name="ship">Whom it is for; 0 for nobody yet.</param>
    internal static void Buy(ConfigItemShipSkin paint, int ship, Action? bought = null)
    {
        if (DataPool.Instance.roleDataMgr.Diamond < paint.DiamondCost)
            UITipUtil.ShowEx(Language.code_114);
        else
            UIMessageUtil.ShowMsgBox(
                Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
                Localization.Instance.GetStringFormat(Language.SHIP_SKIN_BUY, paint.DiamondCost),
                () =>
                    new UserRequest { OnSuccess = _ => bought?.Invoke() }.BuyShipSkin(
                        ship,
                        paint.Id
                    )
            );
    }

    private void OnBuySkin()
    {
        if (Chosen is { } paint && Wearer is { } target)
            Buy(paint, target.ShipId);
    }

    private void OnUse()
    {
        if (Chosen is not { } paint || Wearer is not { } target)
            return;
        var request = new ShipRequest
        {
            OnSuccess = _ =>
            {
                BuffDataManager.Instance.RemoveFunctionBuff(
                    FunctionID.Ship_Painting,
                    target.ShipId
                );
                CommodityTipUtil.Instance.ShowSingleTip(
                    Localization.Instance.GetStringFormat(
                        Language.SHIP_SKIN_SET,
                        StringColor.GetStringByQuality(paint.Name, paint.Quality)
                    )
                );
            },
        };
        request.SetSkin(paint.Id, target.ShipId);
    }

    internal static string Describe(ConfigItemShipSkin paint)
    {
        if (paint.SkinBuff is not { Count: > 0 } buffs)
            return StringColor.GetStringColor(
                Localization.Instance.GetString(Language.SHIP_SKIN_NOT_BUFF),
                "A7E4E8"
            );
        var buff = new BuffClass();
        buff.InitBuffCalss(JsonUtil.GetJsonObject(buffs[0], "buff"));
        return StringColor.GetStringColor(buff.BuffDes ?? "", "35EA82");
    }
}

/// <summary>A paint to choose.</summary>
public sealed class UIShipDispositionSkinCell : HorizontalTabelViewCell
{
    public Label? Name;
    public Image? Icon;
    public Label? UseStatue;
    public SceneObject? DiamondObject;
    public Label? DiamondText;
    public SceneObject? TimeObject;
    public Label? TimeText;
    public Image? Quailty;
    public Button? BgButton;
    public SceneObject? SelectObject;

    [Derived]
    public Action<int>? OnClickAction { get; set; }

    public int Column { get; private set; }

    /// <summary>The seconds left of a paint that is lent for a time.</summary>
    public int LeftTime => Math.Max(0, endTime - TimeSync.Instance.GetServerTime());

    private int endTime;

    public void SetInfo(ConfigItemShipSkin configData, bool isUsed, int column)
    {
        Column = column;
        Name!.Text = configData.Name;
        Icon.SetSprite(AssetFamilyName.ATLAS_SHIP, configData.Icon);
        Quailty.SetSprite(
            UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(configData.Quality)
        );
        var isOwned = configData.Id == 0 || DataPool.Instance.bagDataMgr.IsHaveSkin(configData.Id);
        var isOnSale = !isOwned && configData.DiamondCost > 0;
        DiamondObject!.SetActive(isOnSale);
        DiamondText!.Text = configData.DiamondCost.ToString(CultureInfo.InvariantCulture);
        var (state, color) =
            isUsed ? (Language.SHIP_SKIN_USED, "FFCA52")
            : configData.DiamondCost == 0 ? (Language.SHIP_SKIN_LIMIT, "FF871C")
            : (Language.SHIP_SKIN_GOT, "B9D4DD");
        UseStatue!.Text = isOnSale
            ? ""
            : StringColor.GetStringColor(Localization.Instance.GetString(state), color);
        SetEndTime(DataPool.Instance.bagDataMgr.GetShipSkinItemData(configData.Id)?.EndTime ?? 0);
    }

    /// <param name="endTime">Of a paint that is lent for a time; 0 for one that stays.</param>
    public void SetEndTime(int endTime)
    {
        this.endTime = endTime;
        TimeObject!.SetActive(LeftTime > 0);
        UITimeCountDownCommon.Remove(TimeText!);
        if (LeftTime > 0)
            UITimeCountDownCommon.Count(TimeText!, endTime, () => TimeObject.SetActive(false));
    }

    public void SetSelect(bool select) => SelectObject!.SetActive(select);

    protected override void OnStarted() =>
        BgButton.onClickAddListener(() => OnClickAction?.Invoke(Column));
}
