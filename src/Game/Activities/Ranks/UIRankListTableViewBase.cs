using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>
/// Base of the lists of ranks. A list stays hidden until its data are there, and asks for further rows when its last one
/// comes into view.
/// </summary>
public abstract class UIRankListTableViewBase : Component, ITableViewDataSource, INeedsRect
{
    /// <summary>Places below this one aren't told.</summary>
    private const int LastPlace = 100;

    protected const int pagenum = 20;

    public TableView? tableView;

    /// <summary>The model of the rows.</summary>
    public SceneObject? cellObj;

    private bool isArriveMaxNum;
    private bool isAsking;

    /// <summary>See <see cref="RankingType"/>.</summary>
    public abstract int rankingType { get; }

    public TableViewCell CellObj => cellObj!.Get<TableViewCell>()!;

    /// <summary>The event that tells that the data are there, and the method here that hears it.</summary>
    protected abstract (int Event, string Method) Ready { get; }

    public int GetNumberOfRowsForTableView(TableView tableView) => InitCellNum();

    public float GetHeightForRowInTableView(TableView tableView, int row) => cellObj!.Rect!.Height;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(CellObj);
        InitCell(cell, row);
        if (row == InitCellNum() - 1)
            AskForMore();
        return cell;
    }

    public void OnReloadData() => tableView!.ReloadData();

    /// <summary>Shows a player's profile.</summary>
    public virtual void OnCellClick(long uid)
    {
        var profile = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UILookPlayerInfo", false)
            ?.Get<UILookPlayerInfoWindow>();
        if (profile == null)
            return;
        if (GetDataByUID(uid) is MedalRankingData player)
            profile.Init(
                player.Name,
                player.Head,
                player.FightPower,
                player.MedalNum,
                player.TotalShipNum,
                player.Lv,
                player.FightPowerList,
                player.ShipIDList,
                player.ShipTypeList,
                player.UnionName,
                player.ArenaSection,
                player.ArenaRankings,
                player.ShipNameList
            );
        profile.Uid = uid;
    }

    /// <summary>The number of rows that are known.</summary>
    public abstract int InitCellNum();

    /// <summary>Fills the cell of a row.</summary>
    public abstract void InitCell(TableViewCell cell, int row);

    /// <summary>What is known of a player; null for nothing.</summary>
    public abstract object? GetDataByUID(long uid);

    /// <summary>Sends the request for a page, counted from 0.</summary>
    protected abstract void AskForPage(UserRankingRequest request, int index);

    protected abstract void AddPage(JsonData? list);

    /// <summary>Shows the list from its top; further pages begin anew.</summary>
    protected void ShowList()
    {
        isArriveMaxNum = isAsking = false;
        Object.Find("InfoBg")!.SetActive(true);
        Object.Find("ListData")!.SetActive(true);
        tableView!.dataSource = this;
        tableView.ReloadData();
        tableView.scrollY = 0;
    }

    /// <summary>The player's place, as far as the list goes; 0 is none.</summary>
    protected string PlaceOf(int rank) =>
        rank > LastPlace || rank > InitCellNum()
            ? Localization.Instance.GetString(Language.ARENA_NO_IN_RANK)
            : $"{rank}";

    /// <summary>The name with that of the guild.</summary>
    protected static string NameOf(string name, string unionCode) =>
        unionCode == "" ? name : $"[{unionCode}] {name}";

    protected override void OnEnabled() =>
        EventEmitter.Instance.AddEventListener(Ready.Event, this, Ready.Method);

    protected override void OnDisabled() =>
        EventEmitter.Instance.RemoveAllListenerByComponent(this);

    private void AskForMore()
    {
        var known = InitCellNum();
        if (isArriveMaxNum || isAsking || known % pagenum != 0)
            return;
        isAsking = true;
        AskForPage(
            new UserRankingRequest
            {
                Owner = this,
                OnSuccess = reply =>
                {
                    if (InitCellNum() != known || !isAsking)
                        return;
                    AddPage(reply.JsonObject);
                    isArriveMaxNum = InitCellNum() == known;
                    isAsking = false;
                    OnReloadData();
                },
                OnError = _ => isAsking = false,
                OnFail = () => isAsking = false,
            },
            known / pagenum
        );
    }
}
