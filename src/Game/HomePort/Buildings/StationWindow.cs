using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// Base of the windows in which arms get a place at a building: its places above, what is free in the player's store below.
/// </summary>
public abstract class StationWindow : UIAnimationWindow, IHorizontalTabelViewDataSource
{
    /// <summary>The strip shows as many cells at least.</summary>
    private const int FewestCells = 6;

    private const float CellWidth = 170;
    private const int ArmsProduction = 2;
    private static readonly CellSlide rise = new(new Vector3(0, -300, 0), 0.25f, 0.03f);

    /// <summary>Where the places go, and what one looks like.</summary>
    public SceneObject? places;
    public ArmsCell? placeModel;

    public Label? fightPower;
    public UICheckBoxControl? kinds;
    public HorizontalTabelView? firstStrip;
    public HorizontalTabelView? secondStrip;

    /// <summary>Shown in place of the store while that is empty.</summary>
    public SceneObject? emptyPanel;
    public SceneObject? store;
    public Button? returnBtn;

    private readonly List<ArmsCell> posts = [];
    private readonly List<BagAllItemData> listData = [];
    private StripPair? strips;
    private int kind;

    /// <summary>The building; set before the first frame.</summary>
    [Derived]
    public int BuildId { get; set; }

    protected Island.BuildItemData? Building =>
        DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);

    /// <summary>What stands there, in the order of the places; 0 for an empty one.</summary>
    protected abstract IReadOnlyList<int> Placed { get; }

    /// <summary>All places, those that a higher level opens included.</summary>
    protected abstract int PlaceCount { get; }

    protected abstract int OpenPlaces { get; }

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }

    public void OnBuild()
    {
        ShowPlaces();
        ShowStore();
    }

    public void OnBag() => OnBuild();

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(listData.Count, FewestCells);

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(tableView.Object.Find("Cell")!.Get<ArmsCell>()!);
        var item = listData.ElementAtOrDefault(column);
        cell.Show(item == null ? null : Describe(item.Id), item?.Id ?? 0);
        // The sign of a free place belongs to the building alone.
        cell.empty!.SetActive(false);
        cell.Tapped = id => Offer(id, isUse: true);
        return cell;
    }

    /// <summary>The level that opens a place.</summary>
    protected abstract int OpensAt(int place);

    /// <summary>How something of the player's looks.</summary>
    protected abstract GoodsItemBase Describe(int id);

    /// <summary>Lists what is free.</summary>
    protected abstract void Fill(List<BagAllItemData> free, int kind);

    protected abstract void ShowDetails(UICommandPostEquipShipInfoNew panel, int id);

    /// <summary>Asks the server to put something here, or to take it away.</summary>
    protected abstract void Use(int id, bool isUse);

    protected override void OnStarted()
    {
        base.OnStarted();
        strips = new StripPair(firstStrip!, secondStrip!, rise, rise);
        firstStrip!.DataSource = secondStrip!.DataSource = this;
        returnBtn.onClickAddListener(() =>
        {
            UIManager.Instance.PopWindow();
            UIMainWindow.OpenFactory(ArmsProduction);
        });
        ShowPlaces();
        // The first kind is told as well, and fills the store.
        kinds!.OnDataTypeChangeEvent = OnKind;
    }

    private void OnKind(int chosen)
    {
        kind = chosen;
        strips!.Turn();
        ShowStore();
    }

    private void ShowPlaces()
    {
        while (posts.Count < PlaceCount)
        {
            var post = placeModel!.Object.Clone(places).Get<ArmsCell>()!;
            post.Object.SetActive(true);
            post.Tapped = id => Offer(id, isUse: false);
            posts.Add(post);
        }
        var power = 0;
        for (var i = 0; i < posts.Count; i++)
        {
            var id = Placed.ElementAtOrDefault(i);
            var arms = id == 0 ? null : Describe(id);
            if (i >= OpenPlaces)
                posts[i].ShowLocked(OpensAt(i));
            else
                posts[i].Show(arms, id);
            power += int.TryParse(arms?.GoodsFightPower, out var its) ? its : 0;
        }
        fightPower!.SetValue(power);
    }

    private void ShowStore()
    {
        Fill(listData, 0);
        emptyPanel!.SetActive(listData.Count == 0);
        store!.SetActive(listData.Count > 0);
        Fill(listData, kind);
        listData.Sort(
            (a, b) =>
                (b.FightCapacity, b.Quality, a.Id).CompareTo((a.FightCapacity, a.Quality, b.Id))
        );
        strips!.Current.ReloadData();
    }

    /// <summary>Shows something in full, with what can be done with it here.</summary>
    private void Offer(int id, bool isUse)
    {
        var panel = UICommandPostDataCtrl.Open();
        if (panel == null)
            return;
        ShowDetails(panel, id);
        panel.SetButton(
            [
                Localization.Instance.GetString(
                    isUse ? Language.SHARE_BTN_USER : Language.SHARE_BTN_DISMOUNT
                ),
            ],
            [
                () =>
                {
                    UIManager.Instance.PopWindow();
                    Use(id, isUse);
                },
            ]
        );
    }
}
