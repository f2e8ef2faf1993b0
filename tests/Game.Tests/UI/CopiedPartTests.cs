/*
 * Checks cells and marks that are filled or copied at run time: reward cells, the marks on a
 * squadron's bar and the captain cells of the command post. The constructor loads the config
 * tables first, because the cells look up their names there and the tests take their expected
 * texts from the same rows. Two tests load a single prefab and call its Init method, while the
 * last opens a whole window and searches the world for its cells.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.UI;

/// <summary>Small parts that windows make copies of.</summary>
public sealed class CopiedPartTests : IDisposable
{
    private readonly WindowGame game = new();

    public CopiedPartTests() => WindowGame.LoadTables();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Rewards_of_a_fight_tell_what_counts_of_their_kind()
    {
        // A ship above level 1 shows that the level is read from its row, not fixed as in the
        // captain's "LV 1".
        var ship = Tables.Ship().GetItems().First(row => row.Level > 1);
        Assert.Equal($"LV {ship.Level} {ship.ShipName}", Tell(RewardType.SHIP, ship.Id, 3));
        var captain = Tables.Captain().GetItemByIndex(0)!;
        Assert.Equal($"LV 1 {captain.CaptainName}", Tell(RewardType.CAPTAIN, captain.Id, 1));
        var gun = Tables.Gun().GetItemByIndex(0)!;
        // Guns leave the number text empty, hence the leading space; the count of 2 is not shown.
        Assert.Equal($" {gun.GunName}", Tell(RewardType.GUNS, gun.Id, 2));
        Assert.Equal("4,900 Gold", Tell(RewardType.GOLD, 0, 4900));
        Assert.Equal("249 Experience", Tell(RewardType.EXP, 0, 249));
        // The count is in seconds here: 5400 is 1 h 30 min. Only the start is compared, which
        // leaves the name after it open.
        Assert.StartsWith("1 h 30 min ", Tell(RewardType.MILITARY_TIME, 0, 5400));

        static string Tell(int type, int id, int count)
        {
            var cell = Load<PvpCompleteRewardCell>("reward");
            cell.Init(
                new RewardListData(null)
                {
                    RewardType = type,
                    RewardId = id,
                    RewardNum = count,
                }
            );
            return $"{cell.Num!.Text} {cell.TextName!.Text}";
        }
    }

    [Fact]
    public void A_squadrons_bar_is_cut_at_the_end_of_each_plane()
    {
        var bar = Load<PlaneBlood>("PlaneBlood");
        // Four planes are 17.25 apart on a bar that ends at 34.5, so the marks stand at the end of
        // each quarter, the last on the bar's edge. A single plane needs no mark, and the old ones
        // must go.
        bar.InitMask(4);
        Assert.Equal(
            [-17.25f, 0, 17.25f, 34.5f],
            bar.MaskParent!.Children.Select(mark => mark.LocalPosition.X)
        );
        bar.InitMask(1);
        Assert.Empty(bar.MaskParent.Children);
    }

    [Fact]
    public void Who_has_no_captain_sees_them_in_the_order_of_their_table()
    {
        WindowGame.Windows.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPost");
        game.Run(0.5);
        var seen = game
            .World.FindAll<UICommandPostCell>()
            .Select(cell => cell.peopleName!.Text)
            .Where(name => name != "")
            .ToList();
        // The lower bound matters: with no cells seen, the comparison below would match an empty
        // list with an empty list.
        Assert.InRange(seen.Count, 4, 50);
        Assert.Equal(
            Tables.Captain().GetItems().Take(seen.Count).Select(row => row.CaptainName),
            seen
        );
    }

    private static T Load<T>(string name)
        where T : Component =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, name)!.Get<T>()!;
}
