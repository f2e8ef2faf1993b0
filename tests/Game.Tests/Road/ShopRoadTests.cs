using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>What a player buys in the shop.</summary>
public sealed class ShopRoadTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly Hand hand;

    public ShopRoadTests() => hand = new Hand(game);

    private static DataPool Data => DataPool.Instance;

    private static bool IsAtPeace => FunctionBuff.Of(FunctionBuff.BuffType.Protect) != null;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Peace_berths_and_a_paint_are_there_at_once_and_the_next_day()
    {
        game.AwaitPort();
        game.ChangePlayer(player => player["role"]["diamond"] = 3000);
        LogInAgain();

        UIFunctionBuffWindow.Open();
        game.Run(0.5);
        hand.Tap(Find<UIFunctionBuffWindow>().protectControl!.btnBuy);
        game.Run(0.5);
        hand.Tap(Find<UIShopBuyListCell>().Button);
        game.Await(() => Find<UIShopBuyListCell>().btnCardUse!.Object.IsActive, "the card");
        Assert.False(IsAtPeace);
        hand.Tap(Find<UIShopBuyListCell>().btnCardUse);
        game.Await(() => IsAtPeace, "peace");
        game.Await(() => Find<UIShopBuyListCell>().Button!.Object.IsActive, "the next one");

        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipStorage);
        game.Run(0.5);
        hand.Tap(Find<UIShopBuyListCell>().Button);
        Assert.Equal("Berths +4", game.Answer(box => box.btnOk));
        game.Await(() => Data.buildDataMgr.BuyDockStorage == 4, "the berths");

        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyShipSkin);
        game.Run(0.5);
        var paint = Find<UIShopBuySkinCell>();
        hand.Tap(paint.btnSkilInfo);
        game.Run(0.5);
        hand.Tap(Find<UISkinInfoWindow>().btnConfirm);
        game.Answer(box => box.btnOk);
        game.Await(() => paint.owned!.IsActive, "the paint");
        // What can't be bought again doesn't stay open.
        Find<UIShopBuySkinCell>();
        var (id, diamonds) = (paint.SkinId, Data.roleDataMgr.Diamond);

        LogInAgain();
        game.Await(() => Data.bagDataMgr.IsHaveSkin(id), "the paint of yesterday");
        Assert.True(IsAtPeace);
        Assert.Equal((4, diamonds), (Data.buildDataMgr.BuyDockStorage, Data.roleDataMgr.Diamond));
    }

    /// <summary>Each time something else has come under his finger: "Use", and then the price of the next card.</summary>
    [Fact]
    public void Whoever_taps_twice_by_mistake_buys_one_card_and_uses_it_when_he_means_to()
    {
        game.AwaitPort();
        game.ChangePlayer(player => player["role"]["diamond"] = 3000);
        LogInAgain();
        UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Protect);
        game.Run(1);
        var card = Find<UIShopBuyListCell>();
        var price = ConfigManager.GetInstance().RoleShop().GetItem(card.BuyId)!.DiamondCost;

        hand.TapTwice(card.Button!, 0.4);
        game.Run(1);
        Assert.Equal((1, false), (Data.roleShopDataMgr.GetCradNum(card.BuyId), IsAtPeace));
        hand.TapTwice(Find<UIShopBuyListCell>().btnCardUse!, 0.4);
        game.Run(1);
        Assert.Equal((0, true), (Data.roleShopDataMgr.GetCradNum(card.BuyId), IsAtPeace));
        Assert.Equal(3000 - price, Data.roleDataMgr.Diamond);
    }

    /// <summary>The first of a kind in the open window.</summary>
    private T Find<T>()
        where T : Component
    {
        T? found = null;
        game.Await(
            () =>
                (found = UIManager.Instance.GetTopWindowSceneObject()?.GetInChildren<T>()) != null,
            typeof(T).Name
        );
        return found!;
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
    }
}
