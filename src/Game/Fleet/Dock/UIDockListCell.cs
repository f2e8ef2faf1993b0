using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship's card with what can be done with her.</summary>
public sealed class UIDockListCell : ShipTile
{
    public const string Stay = "UIDockListCellStay";
    public const string Appear = "UIDockListCellAppear";
    public const string Flip = "UIDockListCellFlip";
    public const string Gone = "UIDockListCellRemove";

    /// <summary>The cards further back come without a clip.</summary>
    public const int MostMoving = 5;

    public Button? BtnSell;
    public Button? BtnRepair;
    public Button? BtnFastRepair;
    public Button? BtnOpenAssemble;

    [Derived]
    public Action? Sell { get; set; }

    [Derived]
    public Action? FitOut { get; set; }

    /// <summary>The card has gone.</summary>
    [Derived]
    public Action? OnRemoveCallBack { get; set; }

    protected override string RepairTime => "BtnFastRepair/TimeValue";

    public void Play(string clip) => Object.Get<Animation>()?.Play(clip);

    /// <summary>The last clip calls it at its end.</summary>
    public void RemoveCallback() => OnRemoveCallBack?.Invoke();

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnSell.onClickAddListener(() => Sell?.Invoke());
        BtnRepair.onClickAddListener(() => ShipCare.Repair(ShipId));
        BtnFastRepair.onClickAddListener(() => ShipCare.Finish(ShipId));
        BtnOpenAssemble.onClickAddListener(() =>
        {
            if (IsRepair)
                UITipUtil.ShowEx(Language.WARSHIP_UNDER_REPAIR);
            else
                FitOut?.Invoke();
        });
    }

    protected override string HpColor(float share) => share < 1 ? "7A252F" : "189E97";

    protected override void ShowState(ShipItemData data) =>
        Mark(
            "ImgUse",
            data.IsDamage() ? "FormationState02"
                : data.IsNotWeapon() ? "FormationState01"
                : ShipDataInfoManager.Instance.IsShipUse(data) ? "CommandSelet"
                : null
        );

    protected override void ShowRepairState(bool isRepair)
    {
        BtnRepair!.Object.SetActive(!isRepair);
        BtnRepair.IsInteractable = ShipDataInfoManager.Instance.IsDamage(ShipId);
        BtnFastRepair!.Object.SetActive(isRepair);
    }
}
