/*
 * Fills the plate that goes with a ship: level, name, class icon, repair countdown, warning mark,
 * hit points and captain. SetShip writes all of it from the ship's data and configuration, and
 * SetShipItemData runs it first and then overrides the parts that differ where hit points don't
 * count. A plate can be filled again and again, so parts that don't apply are hidden or stopped
 * rather than left from the ship before.
 */
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The plate over a ship of a fleet.</summary>
public sealed class UIShipFleetUIInfo : Component, INeedsRect
{
    private const float UsualWidth = 136;
    private const float FullWidth = 180;

    public Label? shipName;
    public Label? shipLevel;
    public ShipTypeControl? ShipLevelInfo;
    public Image? Imguse;
    public Image? slider;
    public Image? captainImage;
    public Label? FastTime;
    public Image? FastTimeIcon;

    public ShipTypeControl? GetShipTypeControl() => ShipLevelInfo;

    public Image? GetImageUse() => Imguse;

    public Image? GetCaptainImage() => captainImage;

    public Image? GetSlider() => slider;

    /// <summary>Shows one of the player's ships in full.</summary>
    public void SetShip(ShipItemData data)
    {
        // Without a configuration nothing is written, and the plate keeps what it showed before.
        if (data.ShipConfig is not { } row)
            return;
        SetShipLevel(row.Level);
        // A name of her own appears in colour; an empty one gives way to the name from the
        // configuration.
        SetShipName(data.Name == "" ? row.ShipName : $"<color=#2BECC1FF>{data.Name}</color>");
        ShipLevelInfo?.InitFlatIcon(row.Kind, row.Quality, row.Level);
        SetRepairTime(data);
        ShowTip(Imguse, data.IsDamage(), data.IsNotWeapon());
        // The value comes in percent and is used as the filled share of the bar, so 80 fills 0.8
        // of it.
        SetShipHp(ShipDataInfoManager.Instance.GetShipHpLoss(data.ShipId) / 100f);
        // The number 0 means no captain. The picture is also hidden when a captain's type has no
        // configuration.
        var captain =
            data.Captain == 0
                ? null
                : ConfigCaptainService.Instance.GetCaptainInfo(
                    DataPool.Instance.captainDataMgr.GetCaptainType(data.Captain)
                );
        captainImage?.Object.SetActive(captain != null);
        if (captain != null)
            captainImage.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, captain.HeadIcon3);
    }

    /// <summary>The same where hit points don't count. Ships have their full names there, which need more room.</summary>
    public void SetShipItemData(ShipItemData data)
    {
        // This has to come first, as the lines below replace the name, the mark and the bar that
        // it has just written.
        SetShip(data);
        Object.Rect!.Width = data.Name == "" ? UsualWidth : FullWidth;
        SetShipName(data.FullName);
        // Passing false for damage means that only missing weapons can bring up the mark here.
        ShowTip(Imguse, isDamage: false, data.IsNotWeapon());
        slider?.Object.Parent!.SetActive(false);
    }

    public void SetShipLevel(int level) => shipLevel?.Text = $"T{level}";

    public void SetShipName(string name) => shipName?.Text = name;

    public void SetShipHp(float share)
    {
        slider?.Amount = share;
        // Exactly half counts as low: 0.5 gets the second colour, 0.51 the first.
        slider?.Color = GeneralUtils.HtmlStringToColor(share > 0.5f ? "1D81CFFF" : "7A252F");
    }

    public void SetRepairTime(ShipItemData data)
    {
        var isRepair = ShipCare.IsUnderRepair(data);
        FastTimeIcon?.Object.Parent!.SetActive(isRepair);
        // Any countdown left on this label is removed when she is not under repair, or it would go
        // on for a ship that no longer needs it.
        if (isRepair)
            UITimeCountDownCommon.Count(
                FastTime!,
                data.RepairEndTime,
                UIDockShipManager.Instance.OnShipRepairEndEvent
            );
        else
            UITimeCountDownCommon.Remove(FastTime!);
    }

    /// <summary>Marks a ship that can't fight.</summary>
    internal static void ShowTip(Image? mark, bool isDamage, bool isNotWeapon)
    {
        // Missing weapons win over damage when both apply. With neither, the mark is hidden and
        // its sprite left alone.
        mark?.Object.SetActive(isDamage || isNotWeapon);
        if (isDamage || isNotWeapon)
            mark.SetSprite(
                AssetFamilyName.UICOMMON,
                isNotWeapon ? "FormationState01" : "FormationState02"
            );
    }
}
