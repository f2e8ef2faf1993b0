/*
 * Checks the ways in which received rewards are shown: the short list with chests, gains that rise
 * on the scene, single rewards one by one, the pages at the end with their flight to the counters,
 * and the previews. Receive passes rewards to GoodsDataManager as the JSON array it reads and runs
 * a few frames' worth of time, after which tests look at the top window or at Gains. The display
 * mode lives in the GoodsDataManager singleton and outlasts a single call, so the singleton is
 * destroyed before and after a test. A message box named Home lies at the bottom, and finding it
 * on top again means that the reward windows are gone.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Items;

public sealed class RewardTests : IDisposable
{
    private const string Gold = """{"reward_type":1,"reward_num":7}""";
    private const string Oil = """{"reward_type":3,"reward_num":8}""";
    private const string Exp = """{"reward_type":6,"reward_num":9}""";
    private const string Buff = """{"reward_type":31,"reward_num":1}""";
    private const string Chest =
        """{"reward_type":21,"reward_id":1,"reward_num":1,"chest_reward_list":[{"reward_type":2,"reward_num":5}]}""";

    private readonly WindowGame game = new();

    public RewardTests()
    {
        // Without this, a display mode chosen by an earlier test would decide which window opens
        // here.
        GoodsDataManager.Destroy();
        // Three rows are enough for the chests in the JSON. Tests that need real items, such as
        // chest 14, call WindowGame.LoadTables themselves.
        ConfigManager
            .GetInstance()
            .ChestType()
            .Fill("Id;Rank;Icon", "1;1;Chest1", "2;2;Chest2", "3;3;Chest3");
        // The lowest window can't be closed.
        UIMessageUtil.ShowMsgBoxEx("Home", "");
    }

    public void Dispose()
    {
        GoodsDataManager.Destroy();
        game.Dispose();
    }

    /// <summary>
    /// The same panel serves guns, so Text_CaptainName holds the gun's name when a gun is shown.
    /// </summary>
    private UICommandPostEquipShipInfoNew Panel =>
        game.World.FindFirst<UICommandPostEquipShipInfoNew>()!;

    private static SceneObject Top => WindowGame.Windows.GetTopWindowSceneObject()!;

    /// <summary>
    /// Gains are found by walking the roots of the active scene, not the window stack, and come in
    /// tree order.
    /// </summary>
    private static IEnumerable<string> Gains =>
        World
            .Current.Scenes.Active.Roots.SelectMany(root => root.GetAllInChildren<GainRes>())
            .Select(gain => gain.ResNum!.Text);

    private void Receive(params string[] rewards)
    {
        GoodsDataManager.Instance.ShowRewardUI(
            JsonUtil.GetObjAsHash(JsonData.Parse($"[{string.Join(',', rewards)}]"))
        );
        // Kept short so that a list is still at the start of its play and gains are still on their
        // way up when a test looks.
        game.Run(0.05);
    }

    [Fact]
    public void Plain_rewards_come_first_and_then_each_chest_with_its_contents()
    {
        Receive(Gold, Chest, Buff, Oil);
        var window = Top.Get<UIShortRewardWindows>()!;
        var cells = window
            .allCellParent!.GetAllInChildren<GoodsDisplayCell>()
            .Select(cell => (cell.cellRewardType, cell.ChecstNum));
        // Pairs of reward type and chest number: the chest and its contents share 1, plain rewards
        // have 0. In tree order the chest comes first, then the plain rewards, then the contents.
        // The reward of type 31 gets no cell.
        Assert.Equal([(21, 1), (1, 0), (3, 0), (2, 1)], cells);
        Assert.Empty(Gains);
        Assert.False(window.ButtonSelect!.Object.IsActive);
        // The first click only cuts the play short, which brings up ButtonSelect; the second click
        // closes the window.
        game.Click(window.closeBtn);
        game.Click(window.ButtonSelect);
        Assert.NotNull(Top.Get<UIMessageBoxWindow>());
        Assert.Empty(game.Core.Errors);
    }

    [Fact]
    public void The_list_stays_where_the_play_has_moved_it()
    {
        // Twelve plain rewards and a chest with one thing inside are more than the view holds, so
        // the play has to scroll.
        Receive([.. Enumerable.Repeat(Gold, 12), Chest]);
        var window = Top.Get<UIShortRewardWindows>()!;
        game.Run(4.5);
        game.Click(window.closeBtn);
        game.Run(1);
        var list = window.GoodsTabview!;
        // The list has moved by exactly one height of its view, and skipping the rest must not
        // throw it back to the top.
        Assert.Equal(list.Object.Rect!.Height, list.Content!.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void The_play_may_end_in_the_frame_in_which_its_window_goes()
    {
        Receive(Gold, Chest);
        var window = Top.Get<UIShortRewardWindows>()!;
        // The window is taken away first, so the skip meets a play whose window has already gone;
        // it must log no error.
        WindowGame.Windows.PopWindow();
        window.SkipShowReward();
        Assert.Empty(game.Core.Errors);
    }

    [Fact]
    public void Each_chest_opens_before_its_own_contents_come_out()
    {
        // The second chest is empty, and the list moves on twice.
        const string Content = """{"reward_type":2,"reward_num":5}""";
        Receive([
            .. Enumerable.Repeat(Gold, 7),
            Full("1", $"{Content},{Content},{Content},{Content}"),
            Full("2", ""),
            Full("3", Content),
        ]);
        var window = Top.Get<UIShortRewardWindows>()!;
        var chests = window.ChestGoodsTabview!.GetAllInChildren<GoodsDisplayCell>().ToArray();
        // Remembered before the play reaches the chests, since an open chest is recognised only by
        // a sprite that differs from this one.
        var shut = chests.Select(chest => chest.goodsIcon!.Sprite).ToArray();
        game.Run(5);
        // The play is still busy with the first chest after 5 seconds. By 14 seconds the third is
        // open, while the empty second one keeps its shut sprite.
        Assert.Equal([true, false, false], IsOpen());
        game.Run(9);
        Assert.Equal([true, false, true], IsOpen());
        game.Run(3);
        Assert.True(window.ButtonSelect!.Object.IsActive);

        IEnumerable<bool> IsOpen() =>
            chests.Zip(shut, (chest, sprite) => chest.goodsIcon!.Sprite != sprite);
        static string Full(string id, string contents) =>
            $$"""{"reward_type":21,"reward_id":{{id}},"reward_num":1,"chest_reward_list":[{{contents}}]}""";
    }

    [Fact]
    public void The_dots_and_the_flight_go_by_the_page_in_view()
    {
        WindowGame.Windows.PushWindowSimple("uimain", true);
        var pages = WindowGame
            .Windows.PushWindow("uireward", nameof(UIAllGoodsDisplay))!
            .Get<UIAllGoodsDisplay>()!;
        // The counts run from 1 to 17, so the number on a cell tells which one it is. Three dots
        // and a single cell on the last page mean eight to a page.
        pages.DataList =
        [
            .. Enumerable
                .Range(1, 17)
                .Select(count => GoodsDataManager.Instance.Make(RewardType.GOLD, 0, 0, count)),
        ];
        game.Run(3);
        var strip = pages.horizontalTableView!;
        Assert.Equal("100", Dots());
        strip.ScrollX = strip.Object.Rect!.Width * 2;
        game.Run(0.1);
        // Dragged back a little, the last page still fills most of the view.
        strip.ScrollX = strip.Object.Rect!.Width * 1.8f;
        // At 1.8 widths the view is nearer to page 2 than to page 1, counted from 0, so the third
        // dot stays lit.
        Assert.Equal("001", Dots());
        pages.CompleteDisplay();
        game.Run(0.1);
        var flight = game.World.FindFirst<UIGoodsFlyToSourcePosition>()!;
        // Only the page in view takes off, and the last page holds just the seventeenth reward.
        var flying = Assert.Single(flight.Object.GetAllInChildren<GoodsDisplayCell>());
        Assert.Equal("17", flying.goodNumber!.Text);
        game.Run(1.6);
        var counter = game
            .World.FindFirst<UIMainWindow>()!
            .Object.Find("Window/TopPanel/ResInfoPanel/HLayout/ResGold")!;
        // The centre of the rectangle is used because an object's position is its pivot, which
        // need not be in the middle.
        var place = counter.PointToWorld(new Vector3(counter.Rect!.Center, 0));
        Assert.InRange(Vector3.Distance(flying.Object.Position, place), 0, 1);
        game.Run(2);
        Assert.Null(game.World.FindFirst<UIGoodsFlyToSourcePosition>());

        string Dots()
        {
            // Time has to pass before the dots take up a new scroll position, so every reading
            // runs the game a little first.
            game.Run(0.05);
            return string.Concat(
                pages
                    .indexParent!.GetAllInChildren<Image>()
                    .Select(dot => dot.Color == pages.displayColor ? 1 : 0)
            );
        }
    }

    [Fact]
    public void What_is_collected_flies_to_where_he_reads_how_much_he_has()
    {
        var role = new JsonData();
        foreach (var resource in MinedResource.All)
            role[resource.Member] = 10 + resource.Reward;
        DataPool.Instance.roleDataMgr.Init(role);
        WindowGame.Windows.PushWindowSimple("uimain", true);
        game.Run(1);
        Assert.All(
            MinedResource.All,
            resource =>
                Assert.Equal(
                    $"{10 + resource.Reward}",
                    HomePlaces.Of(resource.Reward)!.GetInChildren<Label>()!.Text
                )
        );
    }

    [Fact]
    public void A_tap_on_a_reward_of_a_strip_tells_more()
    {
        WindowGame.LoadTables();
        var gun = ConfigManager.GetInstance().Gun().GetItemByIndex(3)!;
        var strip = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIREWARD, "reward-strip")!
            .Get<UIRewardGoodsController>()!;
        // Clicks reach the strip only as part of the canvas, so it is hung there by hand instead
        // of being opened as a window.
        strip.Object.SetParent(WindowGame.Windows.GetCurrentCanvas()!.Object, false);
        var goods = GoodsDataManager.Instance;
        strip.SetRewardList(
            [
                goods.Make(RewardType.CHEST, 14, 1, 1),
                goods.Make(RewardType.GOLD, 0, 0, 5),
                goods.Make(RewardType.GUNS, gun.Id, 1, 1),
            ],
            true
        );
        strip.TableViewCellValueChange();
        game.Run(0.1);
        var cells = strip
            .Object.GetAllInChildren<UIMailRewardGoodsItemCell>()
            .ToDictionary(cell => cell.goodName!.Text, cell => cell.Object.Get<ButtonItem>());
        game.Click(cells["Gold"]);
        Assert.Contains("mines", Top.Get<UIItemPreviewWindow>()!.Decp!.Text);
        game.Click(cells[gun.GunName]);
        Assert.Equal(gun.GunName, Panel.Text_CaptainName.Text);
        // The gun's panel has to go first, or it would lie over the strip for the next click.
        WindowGame.Windows.PopWindow();
        // A chest shows five of its six things, the arms among them; each tells more in its turn.
        game.Click(cells[ConfigManager.GetInstance().ChestType().GetItem(14)!.Name]);
        var list = Top.Get<UIPreviewRewardListWindow>()!;
        Assert.Equal(5, list.RewardParent!.ChildCount);
        // The children follow the order of RewardList, so child 1 belongs to entry 1.
        game.Click(list.RewardParent.Child(1).Get<UIPreviewRewardItem>()!.CellInfoBtn);
        Assert.Equal(list.RewardList[1].GoodsName, Panel.Text_CaptainName.Text);
    }

    [Theory]
    [InlineData(RewardType.SHIPSKIN)]
    [InlineData(RewardType.BuffBuild)]
    public void The_preview_of_what_makes_better_says_how(int kind)
    {
        WindowGame.LoadTables();
        var tables = ConfigManager.GetInstance();
        var id =
            kind == RewardType.SHIPSKIN
                ? tables.ShipSkin().GetItemByIndex(1)!.Id
                : tables.OrnamentBuild().GetItemByIndex(1)!.Id;
        var goods = GoodsDataManager.Instance.Make(kind, id, 1, 1);
        GoodsDataManager.Instance.DisplayGoodDetail(goods, null, true);
        var text = Top.Get<UIItemPreviewWindow>()!.Decp!.Text;
        Assert.StartsWith(goods.GoodsName, text);
        // The name is cut off first, because a digit in it would satisfy the check without any
        // effect being told.
        Assert.Matches(@"\d", text[goods.GoodsName.Length..]);
    }

    [Fact]
    public void Experience_has_this_list_and_all_later_ones_rise_until_a_window_wants_it_otherwise()
    {
        Receive(Exp, Gold);
        Assert.Equal(["+9", "+7"], Gains);
        // This list holds no experience, yet its reward rises too: the mode set by the first list
        // is still in force.
        Receive(Oil);
        Assert.Equal(["+9", "+7", "+8"], Gains);
        Assert.NotNull(Top.Get<UIMessageBoxWindow>());
        // Setting the mode by hand is what ends the rising and brings the list window back.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        Receive(Gold);
        Assert.NotNull(Top.Get<UIShortRewardWindows>());
    }

    [Fact]
    public void A_window_can_ask_for_gains()
    {
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.OneByOne;
        // The reward with a count of 0 gives no gain, so two remain of three.
        Receive(Gold, """{"reward_type":3,"reward_num":0}""", Oil);
        Assert.Equal(["+7", "+8"], Gains);
        game.Run(3);
        Assert.Empty(Gains);
    }

    [Fact]
    public void One_reward_follows_the_other_until_all_are_shown()
    {
        GoodsDataManager.Instance.ReceiveRewardDispaly(
            JsonUtil.GetObjAsHash(JsonData.Parse($"[{Gold},{Oil}]")),
            true
        );
        game.Run(1);
        var window = Top.Get<UIRewardWindows>()!;
        Assert.Equal(
            ("2", "7"),
            (window.tipNum!.Text, window.currentDisplayGood!.goodNumber!.Text)
        );
        Assert.Equal(1, window.currentDisplayGood.goodsIcon!.Color.A);
        game.Click(window.nextBtn);
        Assert.Equal("1", window.tipNum.Text);
        // After the last reward this click leads on to the page view, which shows both rewards
        // once more.
        game.Click(window.nextBtn);
        game.Run(3);
        var pages = Top.Get<UIAllGoodsDisplay>()!;
        Assert.Equal(2, pages.DataList.Count);
        game.Click(pages.completeBtn);
        game.Run(3);
        Assert.NotNull(Top.Get<UIMessageBoxWindow>());
        Assert.Empty(game.Core.Errors);
    }
}
