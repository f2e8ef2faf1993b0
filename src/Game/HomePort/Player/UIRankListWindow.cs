using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The players with the most trophies; a tap on one shows his profile.</summary>
public sealed class UIRankListWindow : ClosableWindow
{
    /// <summary>The server tells no more at once.</summary>
    private const int Longest = 100;

    public UICSList? Rows;

    private IReadOnlyList<JsonData> ranked = [];

    public void Show(IReadOnlyList<JsonData> players)
    {
        ranked = players;
        Rows!.Init(ranked.Count, Fill);
    }

    public void OnCellClick(int index)
    {
        var player = ranked[index];
        var profile = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UILookPlayerInfo", false)!
            .Get<UILookPlayerInfoWindow>()!;
        profile.Uid = JsonUtil.GetInt64(player, "uid", 0);
        profile.Init(
            Text("name"),
            Number("head"),
            Number("fight_power"),
            Number("prize"),
            Number("total_ship_num"),
            Number("level"),
            Numbers("ship_fight_power"),
            Numbers("ship_id_list"),
            Numbers("ship_type_list"),
            Text("union_name"),
            Text("arena_section"),
            Text("arena_rankings"),
            [.. JsonUtil.GetValues(player, "ship_name_list").Select(name => $"{name}")]
        );

        string Text(string key) => $"{player[key]}";
        int Number(string key) => JsonUtil.GetInt32(player, key, 0);
        int[] Numbers(string key) =>
            [.. JsonUtil.GetValues(player, key).Select(number => number.ToInt32())];
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        new UserRankingRequest
        {
            OnSuccess = reply =>
            {
                if (!Object.IsGone())
                    Show(JsonUtil.GetValues(reply.JsonObject, "rank_list"));
            },
        }.GetPrizeRankList(new JsonData { ["pagenum"] = Longest });
    }

    private void Fill(UICSListItem cell, int index)
    {
        var player = ranked[index];
        cell.GetTargetUIComponent<Image>("Image_Own")!
            .Object.SetActive(
                JsonUtil.GetInt64(player, "uid", 0) == DataPool.Instance.roleDataMgr.Cid
            );
        cell.GetTargetUIComponent<Label>("Text_Place")!.Text = $"{index + 1}";
        cell.GetTargetUIComponent<Label>("Text_Name")!.Text = $"{player["name"]}";
        cell.GetTargetUIComponent<Label>("Text_Trophies")!.Text = JsonUtil
            .GetInt32(player, "prize", 0)
            .ToCurrencyFormat();
        cell.SetAction(OnCellClick);
    }
}
