/*
 * Checks the helpers that windows share: the news of a risen level, the notes that wait for a
 * scene, and the sums and texts for durations, prices, storage and cards. Levels and items go in
 * through the data pool and scene changes through the event emitter, and the results are read from
 * the window stack or from return values. The manager and the data are reached through static
 * instances, so what one step leaves behind matters to the next one within a test.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Tests.UI.WindowGame;

namespace Saltmere.Game.Tests.UI;

public sealed class UICommonManagerTests : IDisposable
{
    private readonly WindowGame game = new();

    private static UICommonManager Common => UICommonManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Risen_levels_are_shown_one_after_another()
    {
        // The home screen's main window is still to come; any window named like it serves.
        var main = Windows.PushWindow(AssetFamilyName.UIOPTION, "UISetting")!;
        main.Get<UIWindow>()!.SetUIWndAsset("uimain", "UIMain", null);
        Common.AddUITipNotify();
        // The first level only sets the mark to rise from, so the main window stays alone.
        Reach(5);
        Assert.Equal(1, Windows.CurrentWindowCount());
        Reach(7);
        // The same level again must not queue a window. What waits is 5 to 7 and then 7 to 8.
        Reach(7);
        Reach(8);
        var window = Top();
        Assert.Equal((5, 7), (window.NowLevel, window.NextLevel));
        game.Click(window.closeBtn);
        // The next window in the queue opens in a frame after the close, not within the click.
        game.Core.Step();
        Assert.Equal((7, 8), (Top().NowLevel, Top().NextLevel));
        game.Click(Top().closeBtn);
        game.Run(1);
        Assert.Equal(1, Windows.CurrentWindowCount());

        // Whoever a lesson leads by the hand isn't told, nor later on.
        GuideDataManager.Instance.CurrentData = new() { Type = 1, Model_type = 1 };
        Reach(9);
        GuideDataManager.Instance.CurrentData = new();
        Common.OpenUpWindow();
        Assert.Equal(1, Windows.CurrentWindowCount());

        Common.OnPlayerLogout();
        // After a logout the jump from 9 to 30 opens nothing, as the next player's level is no
        // rise.
        Reach(30);
        Assert.Equal(1, Windows.CurrentWindowCount());

        static void Reach(int level) =>
            DataPool.Instance.roleDataMgr.Init(new JsonData { ["level"] = level });

        static UIPlayerUpInfoWindow Top() =>
            Windows.GetTopWindowSceneObject()!.Get<UIPlayerUpInfoWindow>()!;
    }

    [Fact]
    public void A_note_opens_its_window_when_the_player_is_back()
    {
        var called = 0;
        Common.AddUITipNotify();
        // This note has an action and no window, the next one a window and no action. The dock's
        // is served first, and the window opens on the arrival at the main scene that follows it.
        Common.PushChangeSceneData(Note("scene_dock", "", () => called++));
        Common.PushChangeSceneData(Note("scene_main", "UIHelpWindow", null));
        Common.SetLastSceneParameter(1);
        Assert.Single(game.Core.Errors);
        Arrive("scene_main");
        Assert.Equal(0, called);
        Arrive("scene_dock");
        Assert.Equal(1, called);
        Arrive("scene_main");
        // The window comes about a second after the arrival: not yet at 0.9 s, but there at 1.1 s.
        game.Run(0.9);
        Assert.Equal(0, Windows.CurrentWindowCount());
        game.Run(0.2);
        Assert.Equal("uihelpwindow", Windows.GetTopWndName());
        Assert.Null(Common.PopChangeSceneData(false));

        // Who goes on at once finds it nowhere else.
        Common.PushChangeSceneData(Note("scene_main", "UIHelpWindow", null));
        Arrive("scene_main");
        game.Run(0.5);
        game.Enter("scene_dock");
        game.Run(2);
        Assert.Equal(0, Windows.CurrentWindowCount());

        // Plays an arrival in the game's order: first the event, then a few frames in the old
        // scene, then the new one. An action that ran on the event alone would run in the scene
        // that is about to go.
        void Arrive(string scene)
        {
            EventEmitter.Instance.Emit(GuideEventType.kSceneLoadCompleted, scene);
            var before = called;
            game.Run(0.1);
            // The old scene still stands when the event comes.
            Assert.Equal(before, called);
            game.Enter(scene);
        }

        static ChangeSceneData Note(string scene, string window, Action? action)
        {
            var note = new ChangeSceneData();
            note.InitChangeSceneData(scene, "uiplayersystem", "", window, "UIHelpWindow", action);
            return note;
        }
    }

    /// <summary>
    /// The rest below the largest unit is dropped, not rounded: 125 seconds are 2 minutes and 5
    /// seconds, told as "2 minutes". Zero stands for no end at all.
    /// </summary>
    [Theory]
    [InlineData(0, "Forever")]
    [InlineData(59, "59 seconds")]
    [InlineData(125, "2 minutes")]
    [InlineData(7200, "2 hours")]
    [InlineData(2 * 86400 + 5 * 3600, "2 days")]
    public void A_duration_is_told_in_its_largest_unit(int seconds, string text) =>
        Assert.Equal(text, Common.GetSkinUseTimeStr(seconds));

    [Theory]
    [InlineData(59, 2)]
    [InlineData(60, 3)]
    public void Time_has_its_price(int seconds, int diamonds)
    {
        // With a unit of 30 seconds, the price is the full units plus one: 59 / 30 gives 1 and
        // costs 2, while 60 / 30 gives 2 and costs 3.
        Const.DIAMOND_UNIT_TIME = 30;
        Assert.Equal(diamonds, Common.GetCostValue(seconds));
        var end = TimeSync.Instance.GetServerTime() + seconds;
        // This one takes an end time and works out what is left, which may be a second less. 59
        // seconds instead of 60 cost 2 instead of 3, hence the range.
        Assert.InRange(Common.GetGamCostValue(end), diamonds - 1, diamonds);
    }

    [Fact]
    public void A_full_warehouse_is_told()
    {
        var bag = DataPool.Instance.bagDataMgr;
        bag.BagSumCapacity = 1;
        Assert.False(Common.IsWarehouseCapacityOut());
        // One item in a capacity of one is already full. The question itself brings up the tip,
        // which is there a frame later.
        bag.ListAllItem.Add(new BagAllItemData());
        Assert.True(Common.IsWarehouseCapacityOut());
        game.Core.Step();
        Assert.StartsWith("Your warehouse is full.", game.World.FindFirst<UITipWindow>()!.TipText);
    }

    [Fact]
    public void Cards_that_have_run_out_add_nothing()
    {
        DataPool.Instance.roleDataMgr.Init(
            JsonData.Parse("""{"month_card_list":[{"card_id":1,"end_time":5}]}""")
        );
        // The card ended long ago, so 600 is the yield without a card's share.
        Assert.Equal(600, Common.GetResAdd(10, 1));
        Assert.Equal(0, Common.GetDockCostAdd(200));
    }
}
