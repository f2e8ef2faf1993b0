using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A ship of the player's in the list of a military port. A tap chooses her, or offers to take her out.</summary>
public sealed class UIMilitaryPortListCell : PortTile
{
    public Button? button;

    /// <summary>Shown on the chosen one.</summary>
    public SceneObject? SelectObj;

    /// <summary>The column where it stands.</summary>
    [Derived]
    public int Index { get; set; }

    public bool IsDamage { get; private set; }

    public bool IsNotWeapon { get; private set; }

    /// <summary>Whether she lies in a port already.</summary>
    public bool IsUse { get; private set; }

    /// <summary>Comes with the column of a free ship.</summary>
    [Derived]
    public Action<int>? OnCellEvent { get; set; }

    /// <summary>Comes with a ship that lies in a port, and false.</summary>
    [Derived]
    public Action<int, bool>? OnShipDownEvent { get; set; }

    /// <param name="row">Null for an empty place.</param>
    public void RefreshCell(MilitaryPortShipData? row, bool isSelected)
    {
        // It may have left the view with a clip that fades it.
        Object.Get<Animation>()?.Jump(UIMilitaryPortTableView.Come, 1);
        SetSelectEnable(row != null && isSelected);
        if (row == null)
        {
            SetEmpty();
            return;
        }
        IsShow = button!.IsInteractable = true;
        Init(row.ID);
    }

    public void SetSelectEnable(bool isSelected) => SelectObj!.SetActive(isSelected);

    public void SetEmpty()
    {
        InitNull();
        ShowTip(isDamage: false, isNotWeapon: false, isUse: false);
        IsShow = button!.IsInteractable = false;
    }

    public void ShowTip(bool isDamage, bool isNotWeapon, bool isUse)
    {
        (IsDamage, IsNotWeapon, IsUse) = (isDamage, isNotWeapon, isUse);
        ShowMark(isDamage, isNotWeapon, isUse);
    }

    public void OnClick()
    {
        if (IsDamage)
            UITipUtil.ShowEx(Language.FORMATION_SHIP_DAMAGE);
        else if (IsNotWeapon)
            UITipUtil.ShowEx(Language.FORMATION_SHIP_NOT_WEAPON);
        else if (IsUse)
            OnShipDownEvent?.Invoke(ShipId, false);
        else
            OnCellEvent?.Invoke(Index);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        button.onClickAddListener(OnClick);
    }

    protected override string DescribeName(ShipItemData data) => data.ShownName;

    protected override void ShowState(ShipItemData data) =>
        ShowTip(data.IsDamage(), data.IsNotWeapon(), ShipDataInfoManager.Instance.IsShipUse(data));
}
