using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A strip of rewards, the best first; a tap on one tells more.</summary>
public class UIRewardGoodsController : Component, IHorizontalTabelViewDataSource
{
    /// <summary>See <see cref="RewardUIType"/>.</summary>
    public int rewadUIType;

    /// <summary>The model of the cells.</summary>
    public UIMailRewardGoodsItemCell? BlueprintsObject;

    public HorizontalTabelView? TableView;

    private List<GoodsItemBase> dataList = [];
    private float? room;

    /// <summary>Whether the cells' own buttons answer too, in templates that have some.</summary>
    [Derived]
    public bool ClickEnable { get; private set; }

    private float CellWidth => rewadUIType == RewardUIType.NONE ? 172 : 200;

    /// <summary>Sorts the list itself. <see cref="TableViewCellValueChange"/> then shows it.</summary>
    public void SetRewardList(List<GoodsItemBase> data, bool isClickEnable)
    {
        data.Sort((a, b) => b.GoodsQuality.CompareTo(a.GoodsQuality));
        dataList = data;
        ClickEnable = isClickEnable;
        if (rewadUIType == RewardUIType.NONE)
            KeepToMiddle();
    }

    public void TableViewCellValueChange()
    {
        TableView!.DataSource = this;
        TableView.ReloadData(false);
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => dataList.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var goods = dataList[column];
        DebugHelp.LogApp("targetItemData.GoodsType{0} column:{1}", goods.GoodsType, column);
        var cell = tableView.CellLike(BlueprintsObject!);
        cell.Show(goods);
        cell.Object.GetOrAddComponent<ButtonItem>()
            .SetOnClickAction(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, cell.Object, true)
            );
        cell.SetBtnClick(ClickEnable);
        cell.SetCellClickAction(ClickEnable ? OnItemClick : null);
        return cell;
    }

    protected override void OnStarted() => TableView!.DataSource ??= this;

    /// <summary>Few rewards would stand at the left of the room for many.</summary>
    private void KeepToMiddle()
    {
        var rect = Object.Rect!;
        room ??= rect.Width;
        rect.Width = Math.Min(room.Value, dataList.Count * CellWidth);
    }

    private static void OnItemClick(GoodsItemBase goods) =>
        GoodsDataManager.Instance.DisplayGoodDetail(goods, null, true);
}

/// <summary>The same under the name by which scripts ask for it.</summary>
public sealed class UIMailRewardGoodsController : UIRewardGoodsController;
