using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>How many of the dock's berths are taken, with the way to more.</summary>
public sealed class UIDockSpaceControl : Component
{
    public Label? spaceNum;
    public Button? btnAdd;

    /// <summary>The dock's berths, bought ones included.</summary>
    public static int nowDockNum
    {
        get
        {
            var records = DataPool.Instance.buildDataMgr;
            var built = records
                .GetBuildItemLsit(BUILD_TYPE.DOCK)
                .Sum(dock =>
                    ConfigBuildLevelService
                        .Instance.GetBuildLvInfo(BUILD_TYPE.DOCK, dock.Lv)
                        ?.ShipNum
                    ?? 0
                );
            return Math.Min(records.BuyDockStorage + built, Const.SHIP_DOCK_MAXLIMIT);
        }
    }

    /// <summary>The player wants more berths.</summary>
    [Derived]
    public Action? OnAddSpaceEvent { get; set; }

    public void InitSpace()
    {
        var space = nowDockNum;
        spaceNum!.Text = Localization.Instance.GetStringFormat(
            Language.WAREHOUSE_SHIP_UI_SPACE,
            DataPool.Instance.shipDataMgr.ListShipItem.Count,
            space
        );
        btnAdd?.IsInteractable = space < Const.SHIP_DOCK_MAXLIMIT;
    }

    public void OnClick() => OnAddSpaceEvent?.Invoke();

    protected override void OnStarted()
    {
        btnAdd.onClickAddListener(OnClick);
        InitSpace();
    }
}
