using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A place for a gun on a battery.</summary>
public sealed class UIFortEquipBoxControl : Component
{
    /// <summary>The frame, a button too.</summary>
    public Image? ImgEquipBox;
    public Button? BtnEquip;

    public Image? icon;
    public Image? kindIcon;
    public Label? equipName;
    public Label? fightPower;

    /// <summary>Lies behind the power of a gun.</summary>
    public SceneObject? bg_combat;

    /// <summary>0 for an empty place.</summary>
    public int GunID { get; private set; }

    [Derived]
    public Action<int>? OnEquipBoxEvent { get; set; }

    /// <summary>The mark of a gun's kind; none for a kind that batteries don't have.</summary>
    public static Sprite? GetGunTypeIcon(int position) =>
        position == BagType.GunPosition.All ? null : UIFortBottomControl.GetTypeIcon(position);

    public void RefreshGun(int gunId)
    {
        GunID = gunId;
        Init();
    }

    public void Init()
    {
        var row =
            GunID == 0
                ? null
                : ConfigGunService.Instance.GetGunInfo(
                    DataPool.Instance.bagDataMgr.GetGunType(GunID)
                );
        BtnEquip!.Enabled = row != null;
        SetGunQuality(row?.Quality ?? 0);
        SetGunIcon(row == null ? null : AssetLoader.Instance.LoadBackGroundSprite(row.Icon));
        SetKindIcon(row == null ? null : GetGunTypeIcon(row.GunPosition));
        equipName!.Text = row?.GunName ?? "";
        fightPower!.Text = $"{row?.FightCapacity}";
        bg_combat!.SetActive(row != null);
    }

    /// <param name="quality">0 for no frame.</param>
    public void SetGunQuality(int quality)
    {
        if (quality == 0)
            ImgEquipBox.SetSprite(AssetFamilyName.UICOMMON, "Mask");
        else
            ImgEquipBox.SetSprite(UIQualityIconManage.Instance.GetShipDispositionQuality(quality));
    }

    public void SetGunIcon(Sprite? sprite) => icon.SetSprite(sprite);

    public void SetKindIcon(Sprite? sprite) => kindIcon.SetSprite(sprite);

    protected override void OnStarted() =>
        BtnEquip.onClickAddListener(() => OnEquipBoxEvent?.Invoke(GunID));
}
