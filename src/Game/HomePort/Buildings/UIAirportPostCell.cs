using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A place for a plane at the airport.</summary>
public sealed class UIAirportPostCell : Component
{
    /// <summary>Covers a post that isn't open yet.</summary>
    public SceneObject? lockTransform;

    public Image? BoxIcon;
    public Image? AirIcon;
    public Image? KindIcon;
    public Label? OpenLv;
    public Button? BtnConfirm;

    private int airId;

    /// <summary>Comes with the plane that was tapped.</summary>
    [Derived]
    public Action<int>? OnDownEvent { get; set; }

    public int GetAirId() => airId;

    /// <param name="airId">0 for none.</param>
    public void SetAirId(int airId)
    {
        this.airId = airId;
        var row =
            airId == 0
                ? null
                : ConfigPlaneService.Instance.GetPlaneInfo(
                    DataPool.Instance.bagDataMgr.GetPlaneType(airId)
                );
        AirIcon!.Enabled = row != null;
        KindIcon!.Object.SetActive(row != null);
        if (row == null)
            return;
        var marks = UIQualityIconManage.Instance;
        AirIcon.SetSprite(AssetFamilyName.ATLAS_PLANE, row.Icon);
        KindIcon.SetSprite(
            marks.GetPlaneType(row.PlaneType, UIQualityIconManage.GoodTypeSpriteColorKind.Silvery)
        );
        BoxIcon.SetSprite(marks.GetEquipBoxQuality(row.Quality));
    }

    /// <summary>Opens or closes the post and empties it.</summary>
    public void SetIsOpen(bool isOpen)
    {
        BtnConfirm!.Enabled = isOpen;
        OpenLv!.Object.SetActive(!isOpen);
        BoxIcon!.Enabled = isOpen;
        if (isOpen)
            BoxIcon.SetSprite(AssetFamilyName.ATLAS_ICON, "AirportEquipUnlock");
        lockTransform!.SetActive(!isOpen);
        SetAirId(0);
    }

    public void SetBuildOpenLv(int openLv) =>
        OpenLv!.Text = Localization.Instance.GetStringFormat(Language.COMMAND_BTN_01, openLv);

    protected override void OnStarted() =>
        BtnConfirm.onClickAddListener(() =>
        {
            if (airId != 0)
                OnDownEvent?.Invoke(airId);
        });
}
