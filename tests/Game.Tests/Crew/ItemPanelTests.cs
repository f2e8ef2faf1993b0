using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Crew;

public sealed class ItemPanelTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly UICommandPostEquipShipInfoNew panel;

    public ItemPanelTests()
    {
        WindowGame.LoadTables();
        panel = UICommandPostDataCtrl.Open()!;
        game.Core.Step();
    }

    private static ConfigItemGun Gun => ConfigManager.GetInstance().Gun().GetItemByIndex(6)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_thing_of_the_bag_is_drawn_anew_when_the_bag_changes()
    {
        Push(isLocked: false, ship: 0);
        panel.SetGunId(7);
        panel.OnBag();
        Assert.True(panel.Text_NoShip!.Object.IsActiveInTree);
        Assert.False(panel.Image_Mk!.IsActive);
        var (rows, power) = (panel.Image_AttrInfoTransform!.ChildCount, Power());

        Push(isLocked: true, ship: 3);
        Assert.True(panel.Image_Lock!.IsActive);
        Assert.False(panel.Image_UnLock!.IsActive);
        Assert.Equal("2", panel.Text_Mk!.Text);
        Assert.True(panel.Image_Mk.IsActive);
        Assert.Equal("Kaga", panel.Text_ShipName!.Text);
        Assert.Equal((5, 1), (rows, panel.Image_LabelShow!.ChildCount));
        Assert.Equal(rows, panel.Image_AttrInfoTransform.ChildCount);
        Assert.True(Power() > power, "the modification must show");

        // Once it has left the bag, the panel keeps what it shows.
        DataPool.Instance.bagDataMgr.Init(
            JsonData.Parse("""{"gun_list":[{"gun_id":7,"del":1}]}""")
        );
        game.Run(0.1);
        Assert.Empty(DataPool.Instance.bagDataMgr.ListGunsItem);
        Assert.Equal("Kaga", panel.Text_ShipName.Text);

        int Power() =>
            int.Parse(
                panel.Image_AttrInfoTransform.Child(0).Find("Value")!.Get<Label>()!.Text,
                NumberStyles.Number,
                CultureInfo.InvariantCulture
            );
    }

    [Fact]
    public void What_only_a_building_carries_names_no_ship_and_a_type_has_no_lock()
    {
        panel.ShowGun(Gun);
        panel.SetGunId(0);
        Assert.False(panel.Button_Lock!.Object.IsActiveInTree);
        panel.ShowInShipOrBuild(0, 5, 3, true);
        Assert.Equal((false, true), (panel.ShipInfoObj!.IsActive, panel.Image_Mk!.IsActive));
        panel.ShowInShipOrBuild(0, 0, 0, false);
        Assert.Equal((false, false), (panel.ShipInfoObj.IsActive, panel.Image_Mk.IsActive));
    }

    private void Push(bool isLocked, int ship)
    {
        DataPool.Instance.shipDataMgr.Init(
            new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["ship_id"] = 3,
                        ["type"] = ConfigManager.GetInstance().Ship().GetItemByIndex(20)!.Id,
                    }
                ),
            }
        );
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["gun_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["gun_id"] = 7,
                        ["type"] = Gun.Id,
                        ["lock_status"] = isLocked,
                        ["ship_id"] = ship,
                        ["transform"] = new JsonData { ["lv"] = ship == 0 ? 0 : 2 },
                    }
                ),
            }
        );
        // The bag is read over several frames, and then tells.
        game.Run(0.1);
    }
}
