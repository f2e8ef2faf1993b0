using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The players by their best ships of a kind; a tap on one shows her in the dock.</summary>
public sealed class UIRankListShipFightingWindow : UIRankListTableViewBase
{
    public Label? myRank;
    public Label? myShipFighting;
    public Label? maxRank;
    public UIRankListShipTypeControl? typeControl;

    /// <summary>The kind that was asked for last; the list changes once it is there.</summary>
    private int asked = ShipType.AircraftCarrier;

    public int NowType { get; private set; } = ShipType.AircraftCarrier;

    public override int rankingType => RankingType.ShipPower;

    protected override (int, string) Ready =>
        (UIEventType.RequestShipPower, nameof(RequestShipPower));

    private static RankingShipPowerItemData Ranks =>
        UIRankingDataManager.Instance.ShipPowerRankInfo;

    public void RequestShipPower(object? data)
    {
        if (asked != NowType)
            return;
        typeControl!.Object.SetActive(true);
        typeControl.OnDataTypeChangeEvent = OnShipTypeChangeClick;
        InitMyInfo();
        ShowList();
    }

    public void InitMyInfo()
    {
        myRank!.Text = PlaceOf(Ranks.MyRank);
        myShipFighting!.Text =
            $"{Math.Max(0, DataPool.Instance.roleDataMgr.GetShipPower(NowType))}";
        maxRank!.SetValue(Math.Max(0, Ranks.MaxRank));
    }

    public void OnShipTypeChangeClick(int shipType)
    {
        asked = shipType;
        Request(place =>
                Request(list =>
                    {
                        NowType = shipType;
                        Ranks.InitRank(place);
                        Ranks.InitList(list, shipType, true);
                        InitMyInfo();
                        ShowList();
                    })
                    .GetShipPowerRankList(shipType, 0, pagenum)
            )
            .GetShipPowerRank(shipType);

        UserRankingRequest Request(Action<JsonData?> read) =>
            new()
            {
                Owner = this,
                OnSuccess = reply =>
                {
                    if (asked == shipType)
                        read(reply.JsonObject);
                },
                OnError = _ => Return(),
                OnFail = () => Return(),
            };

        void Return()
        {
            if (asked != shipType)
                return;
            asked = NowType;
            typeControl!.SetCheckBoxSelectedClick(NowType);
        }
    }

    /// <summary>Goes to the dock to look at the player's ship.</summary>
    public override void OnCellClick(long uid)
    {
        var request = new UserRankingRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                if (JsonUtil.GetJsonObject(reply.JsonObject, "role") is { } role)
                    OnToShipAssembling(
                        uid,
                        MedalRankingData
                            .Numbers(role, "ship_id_list")
                            .ElementAtOrDefault(NowType - 1)
                    );
            },
        };
        request.GetRoleInfo(uid);
    }

    public void OnToShipAssembling(long uid, int shipId) =>
        ForeignShip.Visit(uid, shipId, WayBack.Here(this, rankingType));

    public override int InitCellNum() => Ranks.ListData.Count;

    public override object? GetDataByUID(long uid) => Ranks.ListData.Find(row => row.Uid == uid);

    public override void InitCell(TableViewCell cell, int row)
    {
        var (player, shown) = (Ranks.ListData[row], (UIRankListShipFightingListCell)cell);
        shown.Show(player.Uid, row + 1, NameOf(player.Name, player.UnionCode), OnCellClick);
        shown.ShipFightingValue = player.GetShipPower(NowType);
        shown.ShipNameValue = player.GetShipName(NowType) is { Length: > 0 } given
            ? given
            : ConfigShipService.Instance.GetShipName(
                player.ShipTypeList.ElementAtOrDefault(NowType - 1)
            );
    }

    protected override void AskForPage(UserRankingRequest request, int index) =>
        request.GetShipPowerRankList(NowType, index, pagenum);

    protected override void AddPage(JsonData? list) => Ranks.InitList(list, NowType, false);
}

/// <summary>The kinds of ships to choose from.</summary>
public sealed class UIRankListShipTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (ShipType.AircraftCarrier, Language.SHARE_SHIP_AIRCEAFTCARRIER),
            (ShipType.BattleShip, Language.SHARE_SHIP_BATTLESHIP),
            (ShipType.Chaser, Language.SHARE_SHIP_CHASER),
            (ShipType.Cruiser, Language.SHARE_SHIP_CRUISER),
        ];
}

/// <summary>Shows a ship with her power.</summary>
public sealed class UIRankListShipFightingListCell : RankListCell
{
    public Label? shipNameValue;
    public Label? shipFightingValue;

    public long ShipFightingValue
    {
        set => shipFightingValue!.Text = $"{value}";
    }

    public string ShipNameValue
    {
        set => shipNameValue!.Text = value;
    }
}
