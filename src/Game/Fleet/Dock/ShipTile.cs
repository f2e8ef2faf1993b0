using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Shows one of the player's ships with her state. It fills those of its parts that its template has, and follows her
/// until it gets another ship.
/// </summary>
public abstract class ShipTile : HorizontalTabelViewCell
{
    private const float FillSeconds = 0.5f;

    /// <summary>All parts lie below it; its own picture is the frame of the quality.</summary>
    public SceneObject? showPanel;

    public ShipTypeControl? ShipTypeControl;

    private Image? filled;
    private float hpFilled;

    public int ShipId { get; private set; }

    public ShipItemData? cellData { get; private set; }

    /// <summary>Whether a repair is under way.</summary>
    public bool IsRepair { get; private set; }

    /// <summary>The share of hit points that are left.</summary>
    [Derived]
    public float HpFilled
    {
        get => hpFilled;
        set
        {
            hpFilled = value;
            filled ??= Part<Image>("HpPanel/HPSlider/Fill Area/Fill");
            filled?.Amount = value;
            filled?.Color = GeneralUtils.HtmlStringToColor(HpColor(value));
        }
    }

    [Derived]
    public int Quality
    {
        set =>
            showPanel!
                .Get<Image>()
                .SetSprite(UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(value));
    }

    /// <summary>Below 1 there is none.</summary>
    [Derived]
    public int CaptainQuality
    {
        set
        {
            Show("CaptainQuality", value >= 1);
            if (value >= 1)
                Part<Image>("CaptainQuality")
                    .SetSprite(UIQualityIconManage.Instance.GetCaptainQualityIcon(value));
        }
    }

    [Derived]
    public int ShipLevel
    {
        set
        {
            if (value >= 1)
                Part<Image>("ImgLevel")
                    ?.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_Icon_{value}");
        }
    }

    [Derived]
    public bool IsShow
    {
        set => showPanel!.SetActive(value);
    }

    [Derived]
    public string ShipName
    {
        set => Write("ShipName", value);
    }

    [Derived]
    public string PowerValue
    {
        set => Write("PowerIcon/PowerValue", value);
    }

    [Derived]
    public string LoadValue
    {
        set => Write("Cost/Value", value);
    }

    public void Init(int shipId)
    {
        ShipId = shipId;
        if (DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is { } ship)
            LoadData(ship);
    }

    /// <summary>Shows her as she is now.</summary>
    public void Reload()
    {
        if (cellData != null)
            LoadData(cellData);
    }

    public void OnShip() => Reload();

    public void OnBag() => RefreshSoon(RefreshWorth);

    public void OnCaptain() => RefreshSoon(RefreshWorth);

    public void OnSailor() => RefreshSoon(RefreshWorth);

    public virtual void LoadData(ShipItemData data)
    {
        cellData = data;
        if (data.ShipConfig is not { } row)
            return;
        Quality = row.Quality;
        ShipLevel = row.Level;
        ShipName = DescribeName(data);
        Part<Image>("ShipIcon").SetSprite(AssetFamilyName.ATLAS_SHIP, IconOf(data, row));
        ShipTypeControl?.Init(row.Kind, row.Quality, row.Level);
        InitShipCaptainData(data.Captain);
        Write(
            "Kept",
            ShipCare.WhyKept(data) is not 0 and var why ? Localization.Instance.GetString(why) : ""
        );
        ShowState(data);
        ShowWorth(data);
        ShowHp(data);
        ShowRepair(data);
    }

    /// <summary>An empty tile.</summary>
    public virtual void InitNull()
    {
        cellData = null;
        Quality = 0;
        HpFilled = 0;
        CaptainQuality = 0;
        foreach (var picture in new[] { "ShipIcon", "KindIcon" })
            Part<Image>(picture)?.SetSprite(AssetFamilyName.UICOMMON, "Mask");
        Write("HpPanel/HpValue", "");
        PowerValue = "";
    }

    /// <param name="captainId">0 for none.</param>
    public void InitShipCaptainData(int captainId)
    {
        var captains = DataPool.Instance.captainDataMgr;
        var row =
            captainId == 0
                ? null
                : ConfigCaptainService.Instance.GetCaptainInfo(captains.GetCaptainType(captainId));
        CaptainQuality = row?.Quality ?? 0;
        if (row == null)
            return;
        Part<Image>("CaptainQuality/HeadIcon")
            .SetSprite(AssetFamilyName.ATLAS_CAPTAIN, row.HeadIcon3);
        Part<Image>("CaptainQuality/RankIcon")
            ?.SetSprite(
                AssetFamilyName.ATLAS_BADGE,
                ConfigCaptainService.Instance.GetCaptainRankIcon(captains.GetCaptainLv(captainId))
            );
    }

    /// <summary>A ship's news may come before those of what she carries: the bag takes some frames to be read.</summary>
    protected override void OnStarted()
    {
        foreach (
            var feature in new[]
            {
                ProtocolFeature.OnShip,
                ProtocolFeature.OnBag,
                ProtocolFeature.OnCaptain,
                ProtocolFeature.OnSailor,
            }
        )
            PushEventNotifyCenter.Instance.AddNotification(feature, this);
    }

    /// <summary>The path of a part, by its usual one, for templates that name theirs otherwise.</summary>
    protected virtual string PathOf(string part) => part;

    protected virtual string DescribeName(ShipItemData data) => data.FullName;

    /// <summary>Whether her picture wears her paint; or else it is that of her class.</summary>
    protected virtual bool ShowsPaint => false;

    protected abstract string HpColor(float share);

    /// <summary>The text that counts a repair down.</summary>
    protected abstract string RepairTime { get; }

    protected abstract void ShowState(ShipItemData data);

    /// <summary>Her power and load, which change with all that she carries.</summary>
    protected virtual void ShowWorth(ShipItemData data)
    {
        var values = ShipDataInfoManager.Instance;
        PowerValue = values.GetShipPower(data).ToString(CultureInfo.InvariantCulture);
        LoadValue = ShortNumber.Short(values.GetNowShipLoad(data));
    }

    /// <summary>Comes after a change between repair and rest, and at the first ship.</summary>
    protected abstract void ShowRepairState(bool isRepair);

    /// <summary>Comes with each second of a repair.</summary>
    protected virtual void OnRepairSecond() { }

    protected void Write(string part, string text) => Part<Label>(part)?.Text = text;

    protected void Show(string part, bool isShown) =>
        showPanel!.Find(PathOf(part))?.SetActive(isShown);

    protected T? Part<T>(string part)
        where T : class => showPanel!.Find(PathOf(part))?.Get<T>();

    /// <summary>A mark of the state; null for none.</summary>
    protected void Mark(string part, string? sprite)
    {
        Show(part, sprite != null);
        if (sprite != null)
            Part<Image>(part).SetSprite(AssetFamilyName.UICOMMON, sprite);
    }

    private void RefreshWorth()
    {
        if (cellData?.ShipConfig != null)
            ShowWorth(cellData);
    }

    private string IconOf(ShipItemData data, ConfigItemShip row) =>
        ShowsPaint
        && ConfigShipSkinService.Instance.GetShipSkin(data.GetSkinData().SkinTypeId) is { } paint
            ? paint.Icon
            : row.Icon;

    private void ShowHp(ShipItemData data)
    {
        var left = ShipDataInfoManager.Instance.GetShipHpLoss(data.ShipId) / 100f;
        Tween.StopAll(Object);
        if (data.IsNeedAction)
            Tween.Value(Object, HpFilled, left, FillSeconds, share => HpFilled = share);
        else
            HpFilled = left;
        data.IsNeedAction = false;
        Write("HpPanel/HpValue", ShipDataInfoManager.Instance.GetShipHpLossString(data.ShipId));
    }

    private void ShowRepair(ShipItemData data)
    {
        IsRepair = ShipCare.IsUnderRepair(data);
        ShowRepairState(IsRepair);
        if (Part<Label>(RepairTime) is not { } time)
            return;
        if (IsRepair)
            UITimeCountDownCommon.Count(
                time,
                data.RepairEndTime,
                UIDockShipManager.Instance.OnShipRepairEndEvent,
                eachSecond: OnRepairSecond
            );
        else
        {
            UITimeCountDownCommon.Remove(time);
            time.Text = "";
        }
    }
}
