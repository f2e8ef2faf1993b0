using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A battery: guns at the shore.</summary>
public sealed class UIFortWindow : StationWindow
{
    public UIFortInfoControl? infoControl;
    public UIFortBottomControl? borromControl;

    /// <summary>Where the boxes for guns go.</summary>
    public SceneObject? EquipListBg;

    public List<UIFortEquipBoxControl> FortEquipBoxList { get; } = [];

    /// <summary>The building; set before the first frame.</summary>
    [Derived]
    public int BuildId { get; set; }

    protected override int Kind => BagType.Type.Gun;

    private BuildItemData? Fort => DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);

    /// <summary>Makes a box for each gun that the battery has room for.</summary>
    public void InitFort()
    {
        var places = ConfigBuildService.Instance.GetBuildInfo(Fort?.Type ?? 0)?.GunNum ?? 0;
        while (FortEquipBoxList.Count < places)
        {
            var box = AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIFORT, "GunEquip")
                ?.Get<UIFortEquipBoxControl>();
            if (box == null)
                return;
            box.Object.SetParent(EquipListBg, keepWorld: false);
            box.OnEquipBoxEvent = OnEquipBoxClick;
            FortEquipBoxList.Add(box);
        }
        RefreshGun();
    }

    public void RefreshGun()
    {
        for (var i = 0; i < FortEquipBoxList.Count; i++)
            FortEquipBoxList[i].RefreshGun(Fort?.GetGunIdByIndex(i) ?? 0);
        infoControl!.RefreshGunInfo([.. (Fort?.GunList ?? []).Where(gun => gun != 0)]);
    }

    public void OnEquipBoxClick(int gunId)
    {
        if (gunId != 0)
            SetFortGun(gunId, false);
    }

    public void OnCellClick(int gunId, int index)
    {
        if (gunId == 0)
            return;
        borromControl!.listControl!.SelecCell(index);
        SetFortGun(gunId, true);
    }

    /// <summary>Shows a gun in full.</summary>
    /// <param name="isUse">Offers to mount it, not to take it off.</param>
    public void SetFortGun(int gunId, bool isUse)
    {
        var strip = borromControl!.listControl!;
        if (
            DataPool.Instance.bagDataMgr.GetGunItemData(gunId) == null
            || Offer(isUse, Choose) is not { } panel
        )
            return;
        panel.SetExitButtonEvent(strip.UnSelect);
        panel.SetGunId(gunId);
        panel.OnBag();

        void Choose()
        {
            strip.UnSelect();
            if (isUse)
                SetBuildGun(gunId, Localization.Instance.GetString(Language.GUN_SET_SUCCESS));
            // It may have come down since its panel was opened.
            else if (Fort?.GunList.Contains(gunId) == true)
                RemoveBuildGun(gunId);
        }
    }

    /// <summary>A gun was dragged here. Where all places are taken, the one below it goes back into the store.</summary>
    private void Mount(int gunId, Vector2 place)
    {
        var mounted = Localization.Instance.GetString(Language.GUN_SET_SUCCESS);
        var old = FortEquipBoxList.TrueForAll(box => box.GunID != 0)
            ? FortEquipBoxList.Find(box =>
                box.Object.Rect!.Contains(box.Object.Rect.ScreenToLocal(place))
            )
            : null;
        if (old == null)
            SetBuildGun(gunId, mounted);
        else
            new BuildingSetGunRequest { Always = _ => SetBuildGun(gunId, mounted) }.RemoveGun(
                BuildId,
                old.GunID
            );
    }

    /// <param name="tip">Shown once the gun has its place.</param>
    public void SetBuildGun(int gunId, string tip) =>
        new BuildingSetGunRequest { OnSuccess = _ => UITipUtil.Show(tip) }.SetGun(BuildId, gunId);

    public void RemoveBuildGun(int gunId) =>
        new BuildingSetGunRequest
        {
            OnSuccess = _ => UITipUtil.ShowEx(Language.COAST_ARTILLERY_UNINSTALL_SUC),
        }.RemoveGun(BuildId, gunId);

    public void CheckGunNum() => ShowStore(borromControl!.Object, GetAllGunNum() == 0);

    /// <summary>The free guns of all kinds together, and those of the first two.</summary>
    public int GetAllGunNum()
    {
        var free = new List<BagAllItemData>();
        var sum = 0;
        for (var position = 0; position <= BagType.GunPosition.SecondGun; position++)
        {
            DataPool.Instance.bagDataMgr.GetFortGunList(free, position);
            sum += free.Count;
        }
        return sum;
    }

    public void OnBuild()
    {
        InitFort();
        borromControl!.Refresh();
    }

    public void OnBag()
    {
        RefreshGun();
        CheckGunNum();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        borromControl!.OnCellSelectEvent = OnCellClick;
        var store = borromControl.listControl!;
        StripCarrier.Add(
            store.Object,
            [store.currentTableView!, store.nextTableView!],
            cell =>
                cell is UIFortListCell { GunId: not 0 and var gun, gunIcon: { } icon }
                    ? (icon.Object, gun)
                    : null,
            Mount
        );
        InitFort();
        CheckGunNum();
    }
}
