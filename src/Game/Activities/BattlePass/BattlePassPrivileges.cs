using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A row of two privileges.</summary>
public sealed class UIBattlePassPrivilegeCellData
{
    public string leftSesc = "";

    /// <summary>Null for an empty half.</summary>
    public Sprite? leftBuffSprite;
    public string leftBuffValue = "";
    public bool lefthasBuff;
    public string rightSesc = "";
    public Sprite? rightBuffSprite;
    public string rightBuffValue = "";
    public bool righthasBuff;

    /// <param name="chose">The left half, or else the right one.</param>
    public void Init(string desc, Sprite? buffSprite, string buffValue, bool hasBuff, bool chose)
    {
        if (chose)
            (leftSesc, leftBuffSprite, leftBuffValue, lefthasBuff) = (
                desc,
                buffSprite,
                buffValue,
                hasBuff
            );
        else
            (rightSesc, rightBuffSprite, rightBuffValue, righthasBuff) = (
                desc,
                buffSprite,
                buffValue,
                hasBuff
            );
    }
}

/// <summary>What the player's pass makes better.</summary>
public sealed class BattlePassPrivilegeTableViewController : Component, ITableViewDataSource
{
    private const int Percent = 2;
    private const float Height = 142;

    public UIBattlePassPrivilegeCell? CellBlueprint;
    public TableView? TableView;

    public List<UIBattlePassPrivilegeCellData> ListData { get; } = [];

    public void GetPrivilegeListData()
    {
        ListData.Clear();
        var isLeft = true;
        foreach (var buff in DataPool.Instance.roleDataMgr.BattleBuffLsit)
        {
            var bonus = buff.attributeAdditionBufData!;
            if (ConfigManager.GetInstance().battlePassBuff().GetItem(bonus.ID) is not { } row)
                continue;
            if (isLeft)
                ListData.Add(new());
            ListData[^1]
                .Init(
                    row.Name,
                    AssetLoader.Instance.LoadSprite(AssetFamilyName.UIBATTLEPASS, row.Icon),
                    $"{bonus.AddValue}{(bonus.AddType == Percent ? "%" : "")}",
                    true,
                    isLeft
                );
            isLeft = !isLeft;
        }
    }

    public void RefreshData()
    {
        GetPrivilegeListData();
        CurrencDataChange();
    }

    public void OnBattlePass() => RefreshData();

    public void CurrencDataChange()
    {
        TableView!.dataSource = this;
        TableView.ReloadData();
    }

    public int GetNumberOfRowsForTableView(TableView tableView) => ListData.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => Height;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(CellBlueprint!);
        cell.Refresh(ListData[row]);
        return cell;
    }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBattlePass, this);
        RefreshData();
    }
}

public sealed class UIBattlePassPrivilegeCell : TableViewCell
{
    public UIBattlePassBuffChildCell? leftCell;
    public UIBattlePassBuffChildCell? rightCell;

    public void Refresh(UIBattlePassPrivilegeCellData data)
    {
        leftCell!.Init(data.leftBuffSprite, data.leftSesc, data.leftBuffValue, data.lefthasBuff);
        rightCell!.Init(
            data.rightBuffSprite,
            data.rightSesc,
            data.rightBuffValue,
            data.righthasBuff
        );
    }
}

/// <summary>One privilege.</summary>
public sealed class UIBattlePassBuffChildCell : Component
{
    public Image? ImgBuff;
    public Label? BuffDesc;
    public Label? BuffAddValue;

    public void Init(Sprite? ImgBuff, string BuffDesc, string BuffAddValue, bool hasbuff)
    {
        Object.SetActive(ImgBuff != null);
        if (ImgBuff == null)
            return;
        this.ImgBuff.SetSprite(ImgBuff);
        this.BuffDesc!.SetValue(BuffDesc);
        this.BuffAddValue!.SetValue(BuffAddValue);
        this.ImgBuff!.Material = hasbuff ? null : ImageExtension.GrayMaterial;
    }
}
