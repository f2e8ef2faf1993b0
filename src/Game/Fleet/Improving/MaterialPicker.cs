using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Base of the lists from which the player chooses spare ships or arms, to be broken down into material. What he has
/// chosen stays so until it goes. Only scripts open them.
/// </summary>
public abstract class MaterialPicker : UIWarehouseTableControlBase
{
    private const float FadeTime = 2;

    /// <summary>Of the text that tells what was gained.</summary>
    public Color addValueOrigleCOlor = Color.White;

    public TableView? tableView;

    private readonly List<int> chosen = [];
    private List<Spare> spares = [];
    private Label? currentMaterialsValue;
    private Label? addValue;
    private UIShipModifyCostInfoCell? sum;

    /// <summary>The ids of what is chosen, in that order.</summary>
    public IReadOnlyList<int> current_list => chosen;

    /// <summary>The types of the same things.</summary>
    public List<int> current_type_list => [.. Chosen.Select(spare => spare.Type)];

    /// <summary>The material that the player was last asked about.</summary>
    public long sellResultNum { get; private set; }

    /// <summary>See <see cref="BagType.Type"/>.</summary>
    protected abstract int Kind { get; }

    /// <summary>The name that the request has for a list of them.</summary>
    protected abstract string List { get; }

    protected abstract float RowHeight { get; }

    private IEnumerable<Spare> Chosen => chosen.Select(id => spares.Find(spare => spare.Id == id)!);

    public override void TypeChange(int bag_type) => ClearData();

    public override void RefreshData(int bag_type)
    {
        CurrentType = bag_type;
        tableView!.ReloadData();
    }

    public override int GetNumberOfRowsForTableView(TableView tableView) => (spares.Count + 2) / 3;

    public override float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public void OnBag() => RefreshSoon(Refresh);

    public void OnShip() => RefreshSoon(Refresh);

    public void OnRole() => RefreshSoon(Refresh);

    public void ClearData()
    {
        chosen.Clear();
        Refresh();
    }

    /// <summary>Asks whether to break down what is chosen now, whatever comes while the question is open.</summary>
    public void OnWarehouseClick()
    {
        var ids = chosen.ToArray();
        var types = current_type_list;
        var gain = sellResultNum = UIArmsSellCommonWindow.GetMaterial(Kind, types);
        UIArmsSellCommonWindow.OpenBreakdown(
            Kind,
            types,
            _ =>
            {
                // An earlier order may have been answered while he was asked.
                if (!ids.Except(Spare.All(Kind).Select(spare => spare.Id)).Any())
                    SendRequest(ids, gain);
            }
        );
    }

    protected static T Row<T>(TableView tableView)
        where T : TableViewCell => tableView.CellLike(tableView.Object.Find("Cell")!.Get<T>()!);

    /// <summary>The ids in a row.</summary>
    protected IEnumerable<int> InRow(int row) =>
        spares.Skip(row * 3).Take(3).Select(spare => spare.Id);

    /// <summary>Chooses a thing, or gives it up.</summary>
    /// <param name="index">Its place in the row, from 0.</param>
    public override void OnItemClick(int column, int index)
    {
        base.OnItemClick(column, index);
        if (InRow(column).Skip(index).Take(1).ToArray() is [var id])
            Toggle(id);
    }

    private void Toggle(int id)
    {
        if (spares.Find(spare => spare.Id == id) is { IsLocked: true })
            UITipUtil.Show(Localization.Instance.GetString(Language.Bag_Has_Lock), true);
        else if (!chosen.Remove(id))
            chosen.Add(id);
        Refresh();
    }

    protected override void OnCreated() => tableView!.dataSource = this;

    protected override void OnStarted()
    {
        var panel = Object.Parent!.Parent!.Find("BottomPanel/ShipModifyResInfo")!;
        panel.Find("Button")!.Get<Button>().onClickAddListener(OnWarehouseClick);
        currentMaterialsValue = panel.Find("Icon/Dec/value")!.Get<Label>();
        addValue = panel.Find("Icon/Addvalue")!.Get<Label>();
        sum = panel.GetInChildren<UIShipModifyCostInfoCell>();
        Refresh();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnBag, this);
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnRole, this);
    }

    private void Refresh()
    {
        spares = [.. Spare.All(Kind).Where(IsOffered)];
        chosen.RemoveAll(id => !spares.Exists(spare => spare.Id == id));
        currentMaterialsValue!.Text = ShortNumber.Short(
            DataPool.Instance.roleDataMgr.ModifyMaterialsNum
        );
        sum?.Init(
            $"{chosen.Count}/{spares.Count}",
            UIArmsSellCommonWindow.GetMaterial(Kind, current_type_list).ToCurrencyFormat()
        );
        tableView!.ReloadData();
    }

    /// <summary>Guns and torpedoes have one list in the bag; and nobody breaks down the ship that he is fitting out.</summary>
    private bool IsOffered(Spare spare) =>
        !spare.IsUsed
        && Kind switch
        {
            BagType.Type.Ship => spare.Id != UIShipAssembleManage.Instance.ShipId,
            BagType.Type.Gun or BagType.Type.Torpedo => ConfigGunService
                .Instance.GetGunInfo(spare.Type)
                ?.GunPosition
                == BagType.GunPosition.Torpedo
                == (Kind == BagType.Type.Torpedo),
            _ => true,
        };

    private void SendRequest(int[] ids, long gain) =>
        new BagRequest
        {
            Owner = this,
            OnSuccess = _ =>
            {
                addValue!.Text = string.Create(CultureInfo.InvariantCulture, $"+{gain}");
                Tween.Value(
                    addValue.Object,
                    1,
                    0,
                    FadeTime,
                    alpha => addValue.Color = addValueOrigleCOlor.WithAlpha(alpha)
                );
            },
        }.Decompose(new JsonData { [List] = JsonData.NewArray(ids.Select(id => (JsonData)id)) });
}

/// <summary>What the chosen things are worth.</summary>
public sealed class UIShipModifyCostInfoCell : Component
{
    public Label? des;
    public Label? materials_Num;

    public void Init(string des, string materilasNum) =>
        (this.des!.Text, materials_Num!.Text) = (des, materilasNum);
}
