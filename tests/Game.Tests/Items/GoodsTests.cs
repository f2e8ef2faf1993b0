/*
 * Checks the goods objects that GoodsDataManager hands out by reward type, the cell that draws
 * them, and the reading of a chest's nested rewards. Most tests go through Make, which fetches the
 * object for a type and then fills it, with FirstOf supplying an id that exists in that type's
 * table. The cell tests load the goods-cell object, fill it one or more times and read its labels,
 * sprites and scale back. The constructor loads the config tables before a test runs, and Dispose
 * takes the window game down afterwards.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Items;

public sealed class GoodsTests : IDisposable
{
    private readonly WindowGame game = new();

    public GoodsTests() => ConfigManagerBase.Instance.LoadAllConfigJson();

    public void Dispose() => game.Dispose();

    private static GoodsItemBase Make(int type, int id = 0, int level = 0, int count = 1)
    {
        // The type alone picks the object; id, level and count reach it only through
        // InitGoodsData, so nothing may be read from it before that call.
        var goods = GoodsDataManager.Instance.GetGoodType(type);
        goods.InitGoodsData(id, level, count);
        return goods;
    }

    /// <summary>The first row of a kind's own table.</summary>
    private static int FirstOf(int type)
    {
        var tables = ConfigManager.GetInstance();
        // Keys.First() throws on an empty table, so these tables need at least one row. Types
        // without an arm, such as GOLD, get id 0.
        return type switch
        {
            RewardType.SHIP => tables.Ship().GetConfig().Keys.First(),
            RewardType.PLANE => tables.Plane().GetConfig().Keys.First(),
            RewardType.GUNS => tables.Gun().GetConfig().Keys.First(),
            RewardType.EQUIP => tables.Equip().GetConfig().Keys.First(),
            RewardType.CAPTAIN => tables.Captain().GetConfig().Keys.First(),
            RewardType.SAILOR => tables.Sailor().GetConfig().Keys.First(),
            RewardType.SHIPSKIN => tables.ShipSkin().GetConfig().Keys.First(),
            RewardType.CHEST => tables.ChestType().GetConfig().Keys.First(),
            _ => 0,
        };
    }

    [Fact]
    public void All_goods_have_a_name_a_picture_and_a_count()
    {
        // Range takes a start and a count, so the last type is GOLD + REWAED_TYPE_TICKET - 1,
        // which is the ticket itself only while GOLD is 1.
        foreach (
            var type in Enumerable
                .Range(RewardType.GOLD, RewardType.REWAED_TYPE_TICKET)
                .Except([RewardType.MATERIAL, 28, 29])
        )
        {
            var goods = Make(type, FirstOf(type), 1, 12_345);
            Assert.Equal((type, type), (goods.iRewardType, goods.GoodsType));
            Assert.False(goods.GoodsName is "" || goods.GoodsName.Contains("NOT FOUND"), $"{type}");
            Assert.True(goods.GoodsIconSprite != null, $"{type} has no icon");
            // The count 12345 is cut to whole thousands, 12K. The two time rewards must show
            // something else.
            var isTime = type is RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME;
            Assert.Equal(!isTime, goods.GoodsRewardNum == "12K");
        }
    }

    [Fact]
    public void Goods_without_a_row_or_a_class_still_show_their_count()
    {
        Assert.Equal("5", Make(RewardType.GUNS, -1, 0, 5).GoodsRewardNum);
        // A type without a class of its own reports GoodsType 0 instead of the type asked for, yet
        // keeps its count.
        var unknown = Make(RewardType.DOCK_COST, 0, 0, 5);
        Assert.Equal((0, "5"), (unknown.GoodsType, unknown.GoodsRewardNum));
        // Make passes level 0 here, and the captain reports level 1.
        Assert.Equal(1, Make(RewardType.CAPTAIN, FirstOf(RewardType.CAPTAIN)).GoodsLevel);
    }

    [Fact]
    public void A_cell_shows_nothing_of_what_it_showed_before()
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UICOMMON, "goods-cell")!;
        var cell = made.Get<GoodsDisplayCell>()!;
        // Taken before the first fill, so the last comparison shows whether a ship or chest has
        // left the name shifted.
        var place = cell.goodsName!.Object.LocalPosition;
        var ship = Make(RewardType.SHIP, FirstOf(RewardType.SHIP));
        cell.InitGoodsData(ship);
        // A count of 1 leaves the number empty; the chest below, with 2, shows X2.
        Assert.Equal((true, ""), (cell.goodTypeIcon!.Enabled, cell.goodNumber!.Text));
        cell.InitGoodsData(Make(RewardType.CHEST, FirstOf(RewardType.CHEST), 1, 2));
        Assert.Equal((false, "X2"), (cell.goodTypeIcon.Enabled, cell.chestNumber!.Text));
        var shut = cell.goodsIcon!.Sprite;
        cell.OpenChest();
        Assert.NotSame(shut, cell.goodsIcon.Sprite);

        // The cell now goes from an opened chest to gold, so whatever the chest hid or moved has
        // to come back.
        cell.InitGoodsData(Make(RewardType.GOLD, count: 20));
        Assert.Equal((true, "20"), (cell.goodNumber.Object.IsActive, cell.goodNumber.Text));
        Assert.True(cell.qualityIcon!.Object.IsActive);
        Assert.False(cell.chestNumber.Object.IsActive);
        Assert.Equal(place, cell.goodsName.Object.LocalPosition);
        // Windows give it back its size alone.
        Assert.Equal((0, 1), (made.LocalScale.X, cell.goodsIcon.Color.A));
    }

    [Fact]
    public void A_skipped_cell_stands_at_once()
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UICOMMON, "goods-cell")!;
        var cell = made.Get<GoodsDisplayCell>()!;
        cell.InitGoodsData(Make(RewardType.GOLD));
        cell.FadeOut(0.2f, 1);
        game.Run(0.5);
        Assert.Equal(0, cell.goodsIcon!.Color.A);
        // The second that follows gives a fade still under way time to spoil the result; scale and
        // alpha must both stay at 1.
        cell.StopAnimation();
        game.Run(1);
        Assert.Equal((1, 1), (made.LocalScale.X, cell.goodsIcon.Color.A));
    }

    [Fact]
    public void A_chest_keeps_its_contents_but_no_experience()
    {
        var chest = new RewardCellData();
        chest.Init(
            JsonData.Parse(
                """
                {"reward_type":21,"reward_id":1,"chest_reward_list":[{"reward_type":1,"reward_num":7},
                {"reward_type":6},{"reward_type":21,"chest_reward_list":[{"reward_type":8}]}]}
                """
            )
        );
        // Of the three rewards inside, the one of type 6 is dropped and the others keep their
        // order. The inner chest still holds its reward of type 8, so nested lists are read too.
        Assert.Equal([1, 21], chest.chestRewardCellDatas.Select(inside => inside.rewardBagType));
        Assert.Single(chest.chestRewardCellDatas[1].chestRewardCellDatas);
    }
}
