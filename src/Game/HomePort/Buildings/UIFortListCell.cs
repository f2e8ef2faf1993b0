using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A gun in the store, or an empty place.</summary>
public sealed class UIFortListCell : HorizontalTabelViewCell
{
    public Label? gunName;
    public Label? fightPower;
    public Image? gunIcon;
    public Image? kindIcon;
    public Image? levelIcon;
    public Image? Quailty;

    /// <summary>Marks the chosen gun.</summary>
    public SceneObject? SelectObj;

    /// <summary>Lies behind the power of a gun.</summary>
    public SceneObject? bottonBgImage;

    public Button? BtnClick;

    /// <summary>0 for an empty place.</summary>
    public int GunId { get; private set; }

    /// <summary>Its column.</summary>
    [Derived]
    public int Index { get; set; }

    public bool IsSelected => SelectObj!.IsActive;

    /// <summary>Comes with the gun and its column.</summary>
    [Derived]
    public Action<int, int>? OnCellEvent { get; set; }

    public void Refresh(BagAllItemData? data)
    {
        if (data == null || ConfigGunService.Instance.GetGunInfo(data.ConfigID) is not { } row)
        {
            SetEmpty();
            return;
        }
        GunId = data.Id;
        SetGunQuality(row.Quality);
        gunName!.Text = row.GunName;
        kindIcon.SetSprite(UIFortEquipBoxControl.GetGunTypeIcon(row.GunPosition));
        levelIcon.SetSprite(UIQualityIconManage.Instance.GetGoodLevel(row.Level));
        gunIcon.SetSprite(AssetLoader.Instance.LoadBackGroundSprite(row.Icon));
        fightPower!.SetValue(row.FightCapacity);
        bottonBgImage!.SetActive(true);
    }

    public void SetEmpty()
    {
        GunId = 0;
        SetGunQuality(0);
        gunName!.Text = fightPower!.Text = "";
        gunIcon.SetSprite(null);
        kindIcon.SetSprite(null);
        levelIcon.SetSprite(null);
        bottonBgImage!.SetActive(false);
    }

    public void SetGunQuality(int value)
    {
        Quailty.SetSprite(UIQualityIconManage.Instance.GetShipDispositionQuality(value));
        if (value == 0)
            Quailty!.Color = UIAirportListCell.COLOR_DEFAULT;
    }

    public void SetSelecEnable(bool enable) => SelectObj!.SetActive(enable);

    protected override void OnStarted() =>
        BtnClick.onClickAddListener(() => OnCellEvent?.Invoke(GunId, Index));
}
