using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A tab of the arena, and what it shows.</summary>
public sealed class ArenaBtnControlData(string name, string icon, SceneObject? go)
{
    public string name = name;
    public Sprite? sprite = AssetLoader.Instance.LoadSprite(AssetFamilyName.UICOMPETITION, icon);
    public SceneObject? go = go;

    public void ChangeLinkGroupGoState(bool state) => go?.SetActive(state);
}

/// <content>The tabs and their lists, and the way into a challenge.</content>
public sealed partial class UICompetitionWindow
{
    private const int Best = 5;

    /// <summary>Seconds for which the section's ranking is taken for the latest.</summary>
    private const int GroupLasts = 300;

    /// <summary>The tab with the section's ranking.</summary>
    private const int SectionTab = 3;

    private List<ArenaBtnControlData> BtnControlDatas = [];
    private List<ArenaRankInfo> leftRankList = [];
    private List<ArenaDefender> defenderList = [];
    private List<ArenaSectionRank> topFiveSectionRankList = [];
    private List<ArenaSectionRank> otherSectionRankList = [];
    private List<ConfigItemSeasonReward> seasonRewardList = [];
    private int chosenTab;
    private bool isGroupRankInit;
    private int GroupInitTime;

    private UICSList? ListOf(string name) => GetTargetUIComponent<UICSList>(name);

    private void BeginTabs()
    {
        BtnControlDatas =
        [
            Tab(Language.ARENA_MATCH, "match", "UIGroup_challenge"),
            Tab(Language.ARENA_SEASON_REWARD, "reward", "UIGroup_reward"),
            Tab(Language.ARENA_SCORE_RANK, "rank", "UIGroup_scoreRank"),
            Tab(Language.ARENA_NOW_RANK, "rank", "UIGroup_rank"),
        ];
        var tabs = ListOf("UICSList_btns");
        tabs?.Object.GetOrAdd<ToggleGroup>();
        tabs?.Init(BtnControlDatas.Count, FillTab, canDrag: false);
        ChooseTab(0);

        ArenaBtnControlData Tab(int text, string icon, string group) =>
            new(
                Localization.Instance.GetString(text),
                "com_arena_icon_" + icon,
                GetTargetUIComponent<UIGroup>(group)?.Object
            );
    }

    private void ChooseTab(int index)
    {
        chosenTab = index;
        foreach (var (at, tab) in BtnControlDatas.Index())
            tab.ChangeLinkGroupGoState(at == index);
        if (index == SectionTab)
            SwitchGroupRank();
    }

    private void FillTab(UICSListItem cell, int index)
    {
        var tab = BtnControlDatas[index];
        Write(cell, "Text_btnName", tab.name);
        cell.GetTargetUIComponent<Image>("Image_icon")?.Sprite = tab.sprite;
        if (cell.GetTargetUIComponent<Toggle>("Toggle_pipei") is not { } toggle)
            return;
        toggle.Group = ListOf("UICSList_btns")!.Object.Get<ToggleGroup>();
        toggle.SetQuietly(index == chosenTab);
        toggle.Changed.Clear();
        toggle.Changed.Add(isOn =>
        {
            if (!isOn)
                return;
            ChooseTab(index);
            uiTopPanelTempBase?.SetDisplayUIDetailIndex(index);
        });
        cell.SetAction(_ => toggle.IsOn = true);
    }

    private void ShowScores() =>
        ListOf("UICSList_info_rank")
            ?.Init(
                leftRankList.Count,
                (cell, index) =>
                {
                    var line = leftRankList[index];
                    cell.GetTargetUIComponent<Label>("Text_score")?.Object.SetActive(false);
                    Write(
                        cell,
                        "Text_playerName",
                        $"{line.nick}  <color=#FFFFFF><size=17>{line.score}</size></color>"
                    );
                    cell.GetTargetUIComponent<Slider>("Slider_score")?.Value =
                        index == 0 ? 1 : (float)line.score / Math.Max(1, leftRankList[0].score);
                    cell.GetTargetUIComponent<Image>("Image_rankNumberBg")?.Sprite =
                        UIQualityIconManage.Instance.GetRankNumberBg(line.rankings);
                    var number = cell.GetTargetUIComponent<Label>("Text_rankNumber");
                    number?.Object.SetActive(line.rankings > 3);
                    number?.Text = $"{line.rankings}";
                    cell.GetTargetUIComponent<Image>("Image_playerHead")?.Sprite =
                        UIQualityIconManage.Instance.GetPlayerHead(line.head);
                }
            );

    private void ShowDefenders() =>
        ListOf("UICSList_challenge")
            ?.Init(defenderList.Count, FillDefender, canDrag: false, arrangeType: 3);

    private void FillDefender(UICSListItem cell, int index)
    {
        var defender = defenderList[index];
        Write(cell, "Text_section", ArenaBaseInfo.NameOf(defender.arena_section));
        Write(cell, "Text_des_fight", Localization.Instance.GetString(Language.ARENA_FIGHT_POWER));
        Write(cell, "Text_number_ranknumber", $"{defender.arena_rankings}");
        Write(cell, "Text_challengeName", defender.nick);
        Write(cell, "Text_number_power", defender.arena_fight_power.ToCurrencyFormat());
        cell.GetTargetUIComponent<Image>("ExImage_challengeHead")?.Sprite =
            UIQualityIconManage.Instance.GetPlayerHead(defender.head);
        Write(cell, "Text_challenge", Localization.Instance.GetString(Language.ARENA_CHALLENGE));
        var button = cell.GetTargetUIComponent<Button>("Button_challenge");
        button?.Clicked.Clear();
        button.onClickAddListener(() => Challenge(index, defender));
    }

    /// <summary>Whoever was tapped is challenged, also when the list changes while the player thinks about the price.</summary>
    private void Challenge(int index, ArenaDefender defender)
    {
        if (isChallenging)
            return;
        Await(reply =>
            {
                var cost = JsonUtil.GetInt32(reply, "cost", 0);
                if (cost == 0)
                    StartChallenge(index, defender);
                else
                    UIMessageUtil.ShowHarvestDlg(
                        Localization.Instance.GetString(Language.ARENA_BUY_CHALLENGE_TIMES),
                        Localization.Instance.GetStringFormat(Language.ARENA_BUY_TIME_TIP, ""),
                        () => BuyChallenge(index, defender),
                        new HarvestWindowContentData(0, 0, 0, 0, cost, 0, 0)
                    );
            })
            .CheckChallengeTime();
    }

    private void BuyChallenge(int index, ArenaDefender defender) =>
        Await(reply =>
            {
                baseInfo.challenge_times = JsonUtil.GetInt32(reply, "challenge_times", 0);
                UpdateBaseInfo();
                StartChallenge(index, defender);
            })
            .BuyChallengeTime();

    private void StartChallenge(int index, ArenaDefender defender)
    {
        var request = Await(ShowChange);
        request.Always += reply => EnterFight(reply.JsonObject);
        request.StartChallenge(index, defender);
    }

    /// <summary>Takes no other challenge until this request is answered.</summary>
    private ArenaRequest Await(Action<JsonData?> answered)
    {
        isChallenging = true;
        return new ArenaRequest
        {
            Owner = this,
            Always = _ => isChallenging = false,
            OnSuccess = reply => answered(reply.JsonObject),
            OnError = _ => isChallenging = false,
            OnFail = () => isChallenging = false,
        };
    }

    /// <summary>The fight has begun, whatever the player has opened meanwhile.</summary>
    private void EnterFight(JsonData? reply)
    {
        if (JsonUtil.GetInt32(reply, "result_code", -1) != 0)
            return;
        // The result's window opens the arena again by itself.
        WayBack.Remember(null);
        // The fight comes a moment later.
        isChallenging = true;
        FightRoad.EnterOnce(reply, FightType.Arena, () => isChallenging = false);
    }

    /// <summary>Places have changed meanwhile, and there is no fight.</summary>
    private void ShowChange(JsonData? reply)
    {
        switch (JsonUtil.GetInt32(reply, "result_code", -1))
        {
            case 1:
                defenderList = ArenaDefender.Read(reply);
                ShowDefenders();
                baseInfo.section = JsonUtil.GetInt32(reply, "section", 0);
                baseInfo.section_rankings = JsonUtil.GetInt32(reply, "section_rankings", 0);
                UpdateBaseInfo();
                break;
            case 2:
                var position = JsonUtil.GetInt32(reply, "position", -1);
                if (position >= 0 && position < defenderList.Count)
                    defenderList[position] = new(JsonUtil.GetJsonObject(reply, "defender"));
                ShowDefenders();
                break;
        }
    }

    private void ShowSeasonRewards()
    {
        seasonRewardList =
        [
            .. ConfigSeasonRewardService
                .Instance.GetSeasonRewarList(baseInfo.season_num)
                ?.Values.AsEnumerable()
                ?? [],
        ];
        ListOf("UICSList_reward")
            ?.Init(
                seasonRewardList.Count,
                (cell, index) =>
                {
                    var row = seasonRewardList[index];
                    Write(cell, "Text_des_rankNumber", row.Des);
                    var rank = cell.GetTargetUIComponent<Image>("Image_rankBg");
                    rank?.Object.SetActive(row.RankNum is >= 1 and <= 3);
                    rank?.Sprite = UIQualityIconManage.Instance.GetRankNumberBg(row.RankNum);
                    cell.Object.GetInChildren<UICompetitionRewardItem>(inactive: true)
                        ?.ShowRewardList(row.Rewards);
                }
            );
    }

    /// <summary>Asks for the section's ranking, unless it is new.</summary>
    private void SwitchGroupRank()
    {
        if (isGroupRankInit && TimeSync.Instance.GetServerTime() - GroupInitTime <= GroupLasts)
            return;
        new ArenaRequest
        {
            Owner = this,
            OnSuccess = reply => ShowSection(reply.JsonObject),
        }.GetArenaSectionRanking();
    }

    internal void ShowSection(JsonData? reply)
    {
        var ranking = JsonUtil
            .GetValues(reply, "ranking_list")
            .Select(line => new ArenaSectionRank(line))
            .ToList();
        topFiveSectionRankList = [.. ranking.Take(Best)];
        otherSectionRankList = [.. ranking.Skip(Best)];
        (isGroupRankInit, GroupInitTime) = (true, TimeSync.Instance.GetServerTime());
        ListOf("UICSList_topFive")
            ?.Init(
                topFiveSectionRankList.Count,
                (cell, index) => FillRank(cell, topFiveSectionRankList[index]),
                canDrag: false,
                arrangeType: 2
            );
        ListOf("UICSList_besideTopFive")
            ?.Init(
                otherSectionRankList.Count,
                (cell, index) =>
                {
                    FillRank(cell, otherSectionRankList[index]);
                    cell.GetTargetUIComponent<Image>("Image_up")?.Object.SetActive(index < 3);
                },
                itemsPerCell: 3
            );
    }

    private static void FillRank(UICSListItem cell, ArenaSectionRank rank)
    {
        Write(cell, "Text_number_rankNumber", $"{rank.arena_rankings}");
        Write(cell, "Text_playerName", rank.nick);
    }

    private static void Write(UICSListItem cell, string part, string text) =>
        cell.GetTargetUIComponent<Label>(part)?.Text = text;
}
