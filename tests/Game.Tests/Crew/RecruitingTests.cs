using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Tests.Crew;

public sealed class RecruitingTests : IDisposable
{
    private readonly WindowGame game = new();

    public RecruitingTests() => WindowGame.LoadTables();

    private static DataPool Data => DataPool.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(0, 0, "free")]
    [InlineData(600, 2, "Recruit_Gold 1")]
    [InlineData(600, 0, "MainResourceIconDiamond 160")]
    public void The_button_says_what_the_next_recruit_costs(int wait, int tickets, string price)
    {
        Data.roleDataMgr.Init(JsonData.Parse($$"""{"recruit_golden":{{tickets}}}"""));
        Data.captainDataMgr.SetRefreshTime(
            new RequestData(
                200,
                null,
                new JsonData
                {
                    ["golden_refresh_time"] =
                        wait == 0 ? 0 : TimeSync.Instance.GetServerTime() + wait,
                }
            )
        );
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit")!
            .Get<UICommandRecruteWindown>()!;
        game.Run(0.1);
        var button = window.higherSingleBtn!.Object;
        var cost = button.Find("LowerRecuteIcon")!;
        Assert.Equal(wait != 0, window.higherTime!.Object.IsActive);
        Assert.Equal(
            price,
            button.Find("FreeDes")!.IsActive
                ? "free"
                : $"{cost.Get<Image>()!.Sprite!.Name} {cost.Find("Text")!.Get<Label>()!.Text}"
        );
    }

    [Fact]
    public void Whoever_comes_again_is_marked_on_his_later_cards_only()
    {
        var types = ConfigManager.GetInstance().Captain().GetItems().Select(row => row.Id).ToList();
        var list = new[] { types[0], types[1], types[0] }.Select(Card).ToList();
        var card = new SceneObject("Card").Add<UICommandRecruiteResultCellInfo>();
        Assert.Equal(
            [false, false, true],
            list.Select((each, i) => card.IsTheSameCaptain(each, list, i))
        );

        static GoodsItemBase Card(int type)
        {
            var goods = GoodsDataManager.Instance.GetGoodType(RewardType.CAPTAIN);
            goods.InitGoodsData(type, 1, 0);
            return goods;
        }
    }

    [Fact]
    public void A_captain_is_promoted_as_far_as_chips_medals_and_stars_go()
    {
        var row = ConfigManager.GetInstance().Captain().GetItemByIndex(0)!;
        Push(level: 19, medals: 100_000, chips: row.Chip1 - 1);
        UICommandPostDataCtrl
            .OpenOwnCaptain()!
            .SetCaptainData(Data.captainDataMgr.ListCaptainItem[0], false, null, null);
        game.Run(0.1);
        var panel = game.Core.World.FindFirst<UICommandPostCaptainInfo>()!;
        Assert.Equal((false, true, true), Ways());
        Push(level: 19, medals: 0, chips: row.Chip1);
        Assert.Equal((true, true, false), Ways());
        Push(level: 20, medals: 100_000, chips: 0);
        Assert.Equal((false, false, false), Ways());
        Assert.True(panel.Txt_MaxLevelTip!.Object.IsActive);

        (bool Star, bool Comparison, bool Level) Ways() =>
            (
                panel.starLeveUpBtn!.IsInteractable,
                panel.BtnLevelUpPanel!.Object.IsActive,
                panel.levelUpBtn!.IsInteractable
            );

        void Push(int level, int medals, int chips)
        {
            Data.roleDataMgr.Init(JsonData.Parse($$"""{"medal":{{medals}}}"""));
            Data.captainDataMgr.Init(
                JsonData.Parse(
                    $$"""{"captain_list":[{"captain_id":1,"type":{{row.Id}},"star":1,"lv":{{level}},"chip":{{chips}}}]}"""
                )
            );
            game.Run(0.1);
        }
    }
}
