using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The players by trophies.</summary>
public sealed class UIRankListTrophyWindow : UIRankListTableViewBase
{
    public Label? meRank;

    public override int rankingType => RankingType.Medal;

    protected override (int, string) Ready =>
        (UIEventType.RequestMedalOver, nameof(RequestMedalOver));

    private static RankingMedalItemData Ranks => UIRankingDataManager.Instance.MedalInfo;

    public void RequestMedalOver(object? data)
    {
        meRank!.Text = PlaceOf(Ranks.MyRank);
        ShowList();
    }

    public override int InitCellNum() => Ranks.ListData.Count;

    public override object? GetDataByUID(long uid) => Ranks.ListData.Find(row => row.Uid == uid);

    public override void InitCell(TableViewCell cell, int row)
    {
        var player = Ranks.ListData[row];
        var shown = (UIRankListShareListCell)cell;
        shown.Show(player.Uid, row + 1, NameOf(player.Name, player.UnionCode), OnCellClick);
        shown.TrophyValue = player.MedalNum;
    }

    protected override void AskForPage(UserRankingRequest request, int index) =>
        request.GetPrizeRankList(new JsonData { ["index"] = index, ["pagenum"] = pagenum });

    protected override void AddPage(JsonData? list) => Ranks.InitList(list, RankType.Trophy);
}

/// <summary>The players by the power of all their ships.</summary>
public sealed class UIRankListFightingWindow : UIRankListTableViewBase
{
    public Label? meRank;
    public Label? meFighting;
    public Label? maxRank;

    public override int rankingType => RankingType.FightPower;

    protected override (int, string) Ready =>
        (UIEventType.RequestGetFightPowerRank, nameof(RequestGetFightPowerRank));

    private static RankingMedalItemData Ranks => UIRankingDataManager.Instance.FightPowerInfo;

    public void RequestGetFightPowerRank(object? data)
    {
        meRank!.SetValue(Ranks.MyRank);
        meFighting!.SetValue(DataPool.Instance.roleDataMgr.FightPower);
        maxRank!.SetValue(Ranks.MaxRank);
        ShowList();
    }

    public override int InitCellNum() => Ranks.ListData.Count;

    public override object? GetDataByUID(long uid) => Ranks.ListData.Find(row => row.Uid == uid);

    public override void InitCell(TableViewCell cell, int row)
    {
        var player = Ranks.ListData[row];
        var shown = (UIRankListShareListCell)cell;
        shown.Show(player.Uid, row + 1, NameOf(player.Name, player.UnionCode), OnCellClick);
        shown.TrophyValue = player.FightPower;
    }

    protected override void AskForPage(UserRankingRequest request, int index) =>
        request.GetFightPowerRankList(new JsonData { ["index"] = index, ["pagenum"] = pagenum });

    protected override void AddPage(JsonData? list) => Ranks.InitList(list, RankType.Fight);
}

/// <summary>A player in a list of ranks: his place, his name and a button.</summary>
public abstract class RankListCell : TableViewCell
{
    /// <summary>The first places have pictures.</summary>
    private const int Medals = 3;

    public Label? rankValue;
    public Label? nameValue;
    public Button? btnLook;

    /// <summary>Marks the player's own row.</summary>
    public SceneObject? own;

    private Action<long>? onLook;

    public long Uid { get; private set; }

    public int RankValue
    {
        set
        {
            rankValue!.SetValue(value);
            var picture = rankValue!.Object.Parent!.Find("RankImage")!;
            picture.SetActive(value <= Medals);
            if (value <= Medals)
                picture.Get<Image>()!.SetSprite(AssetFamilyName.UIRANK, $"UIRank_{value}");
        }
    }

    public string NameValue
    {
        set => nameValue!.Text = value;
    }

    public bool IsMeRank
    {
        set => own!.SetActive(value);
    }

    public void Show(long uid, int place, string name, Action<long> look)
    {
        (Uid, RankValue, NameValue, onLook) = (uid, place, name, look);
        IsMeRank = uid == DataPool.Instance.roleDataMgr.Cid;
    }

    protected override void OnStarted() => btnLook.onClickAddListener(() => onLook?.Invoke(Uid));
}

/// <summary>Shows trophies, or fight power.</summary>
public sealed class UIRankListShareListCell : RankListCell
{
    public Label? trophyValue;

    public int TrophyValue
    {
        set => trophyValue!.SetValue(value);
    }
}
