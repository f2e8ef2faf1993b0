using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// What is being made better, how far it is, and the strip of things that can be given for it. All of it follows the
/// player's data, and keeps what he has chosen.
/// </summary>
public sealed class UIAllEquipModifyBottomCtrl : Component, IHorizontalTabelViewDataSource
{
    private const int FewestCells = 6;
    private const float CellWidth = 200;

    private static readonly Color idle = new(0.5f, 0.5f, 0.5f, 1);

    public HorizontalTabelView? TableView;
    public UIAllEquipModifyAtrrCtrl? Levels;
    public Image? Icon;
    public Image? QualityFrame;
    public Label? Name;

    /// <summary>Only for ships.</summary>
    public ShipTypeControl? ShipTypeControl;

    public Label? Text_GoodLevel;
    public Label? Text_ExpProcess;

    /// <summary>What has been collected for the next level, over what the chosen things add to it.</summary>
    public Image? Image_CurrentExp;

    public Image? Image_BeyondExp;
    public Label? Text_CurrentSelectNumber;
    public Button? Button_Modify;

    /// <summary>Says that the player has nothing to give.</summary>
    public SceneObject? NoSpares;

    private readonly HashSet<int> chosen = [];
    private List<Spare> materials = [];
    private Improvable? type;
    private Spare? main;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Whether nothing can be added any more. Of the plainer forms of a class the server says so.</summary>
    private bool IsAtTop => type!.Quality == ShipQuality.Orange && main!.Level >= type.Top;

    /// <summary>What is made better; null for nothing.</summary>
    internal Spare? Main => main;

    /// <param name="kind">See <see cref="BagType.Type"/>.</param>
    public void SetEquipType(int kind, int id)
    {
        chosen.Clear();
        Read(kind, id);
        if (main == null)
            return;
        ShowMain(main);
        Levels!.SetAtrrDataList(type!.Levels);
        Show(isNew: true);
    }

    public void OnBag() => RefreshSoon(Refresh);

    public void OnShip() => RefreshSoon(Refresh);

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(materials.Count, FewestCells);

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(TableView!.Object.Find("Cell")!.Get<UIAllModifyListCell>()!);
        var spare = materials.ElementAtOrDefault(column);
        cell.Show(spare, spare != null && chosen.Contains(spare.Id));
        cell.onCellSelect = SelectCell;
        return cell;
    }

    public void SelectCell(int id, bool isSelected)
    {
        if (isSelected)
            chosen.Add(id);
        else
            chosen.Remove(id);
        ShowProgress();
    }

    /// <summary>The same for scripts, which also know the thing's type and its column.</summary>
    public void SelectCell(int GoodId, int GoodTypeID, int index, bool select) =>
        SelectCell(GoodId, select);

    public void OnModifyClick()
    {
        if (main == null)
            return;
        if (IsAtTop)
        {
            UITipUtil.ShowEx(Language.IMPROVED_FULLY);
            return;
        }
        if (chosen.Count == 0)
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.MODIFY_NOMATERIAL_DES));
            return;
        }
        var given = materials.FindAll(each => chosen.Contains(each.Id));
        var request = new ShipRequest { Owner = this, OnSuccess = _ => TakeAway(given) };
        switch (main.Kind)
        {
            case BagType.Type.Ship:
                request.SendShipLevelUp(Body("ship"));
                break;
            case BagType.Type.Equip:
                request.SendEquipLevelUp(Body("equip"));
                break;
            case BagType.Type.Plane:
                request.SendPlaneLevelUp(Body("plane"));
                break;
            default:
                request.SendGunLevelUp(Body("gun"));
                break;
        }

        JsonData Body(string name) =>
            new()
            {
                [$"main_{name}_id"] = main.Id,
                [$"mix_{name}_id_list"] = JsonData.NewArray(
                    given.Select(each => (JsonData)each.Id)
                ),
            };
    }

    protected override void OnCreated()
    {
        TableView!.DataSource = this;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
    }

    protected override void OnStarted() => Button_Modify.onClickAddListener(OnModifyClick);

    /// <summary>The player's data say only some frames later that they are gone.</summary>
    private void TakeAway(List<Spare> given)
    {
        materials.RemoveAll(given.Contains);
        chosen.ExceptWith(given.Select(each => each.Id));
        if (main != null)
            Show(isNew: false);
    }

    private void Refresh()
    {
        if (main == null)
            return;
        Read(main.Kind, main.Id);
        if (main != null)
            Show(isNew: false);
    }

    private void Read(int kind, int id)
    {
        var all = Spare.All(kind).ToList();
        main = all.Find(each => each.Id == id);
        type = main == null ? null : Improvable.Of(Tables, main.Kind, main.Type);
        materials =
        [
            .. all.Where(each =>
                each.Id != id
                && !each.IsUsed
                && !each.IsLocked
                && type?.Class.Contains(each.Type) == true
            ),
        ];
        chosen.IntersectWith(materials.Select(each => each.Id));
    }

    private void ShowMain(Spare shown)
    {
        var details = shown.Describe()!;
        Icon!.Sprite = details.Icon;
        Name!.Text = details.Name;
        QualityFrame!.Sprite = UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(
            details.Quality
        );
        var ship = shown.Kind == BagType.Type.Ship ? Tables.Ship().GetItem(shown.Type) : null;
        ShipTypeControl!.Object.SetActive(ship != null);
        if (ship != null)
            ShipTypeControl.InitFlatIcon(ship.Kind, ship.Quality, ship.Level);
    }

    private void Show(bool isNew)
    {
        NoSpares!.SetActive(materials.Count == 0);
        Levels!.RefreshData(main!.Level);
        TableView!.ReloadData(ScrollXStill: !isNew);
        ShowProgress();
    }

    private void ShowProgress()
    {
        var (its, at) = (type!, main!);
        var need = its.GetNeed(at.Level);
        var pending = materials
            .Where(each => chosen.Contains(each.Id))
            .Sum(each => each.Total + (Improvable.Of(Tables, each.Kind, each.Type)?.Exp ?? 0));
        var now = IsAtTop ? need : at.Collected;
        Text_CurrentSelectNumber!.Text = $"{chosen.Count}/{materials.Count}";
        Text_GoodLevel!.Text = string.Create(CultureInfo.InvariantCulture, $"MK.{at.Level}");
        Text_ExpProcess!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{(IsAtTop ? need : now + pending)}/{need}"
        );
        Image_CurrentExp!.Amount = Math.Min((float)now / need, 1);
        Image_BeyondExp!.Amount = IsAtTop ? 0 : Math.Min((float)(now + pending) / need, 1);
        Button_Modify!.Object.Get<Image>()!.Color =
            IsAtTop || chosen.Count == 0 ? idle : Color.White;
    }
}
