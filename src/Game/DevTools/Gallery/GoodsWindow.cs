/*
 * Shows sample rewards of many kinds in a list and as single cells, and opens the game's reward
 * and price displays from buttons. The samples are built as JSON by Reward, Rows and Chests and
 * gathered in All; Make turns them into goods items for the list and the cells, while List packs
 * them for the displays that take JSON. OnStarted fills the window once and ties each button to
 * Try by the name of its object. Try counts on the order of All, so new samples belong behind
 * those it picks by position.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Every kind of reward of our tables, in all forms in which the game shows them.</summary>
public sealed class GoodsWindow : UIWindow
{
    public UIRewardGoodsController? Rewards;
    public SceneObject? Cells;
    public GoodsDisplayCell? Cell;
    public SceneObject? Buttons;

    private static GoodsDataManager Goods => GoodsDataManager.Instance;

    /// <summary>One of each kind, as the server would name it.</summary>
    private static IEnumerable<JsonData> All
    {
        // Builds new objects at each access, so a caller may change what it gets without touching
        // the next one's.
        get
        {
            var tables = ConfigManager.GetInstance();
            // These eighteen kinds need no row of a table and go with id 0. Their count matters:
            // Try skips exactly 18 to reach the rewards that come from tables.
            int[] numbers = [1, 2, 3, 4, 5, 7, 14, 15, 16, 18, 19, 22, 23, 24, 25, 26, 27, 30];
            return
            [
                .. numbers.Select(type => Reward(type, 0, 12_345)),
                .. Rows(RewardType.SHIP, tables.Ship().GetConfig().Keys),
                .. Rows(RewardType.PLANE, tables.Plane().GetConfig().Keys),
                .. Rows(RewardType.GUNS, tables.Gun().GetConfig().Keys),
                .. Rows(RewardType.EQUIP, tables.Equip().GetConfig().Keys),
                .. Rows(RewardType.CAPTAIN, tables.Captain().GetConfig().Keys),
                .. Rows(RewardType.SAILOR, tables.Sailor().GetConfig().Keys),
                .. Rows(RewardType.SHIPSKIN, tables.ShipSkin().GetConfig().Keys),
                .. Rows(RewardType.BuffBuild, tables.OrnamentBuild().GetConfig().Keys),
                .. Rows(RewardType.GiftPackage, tables.GiftType().GetConfig().Keys),
                .. Chests(tables),
            ];
        }
    }

    /// <summary>Runs one of the buttons.</summary>
    internal void Try(string choice)
    {
        // This scene is none of those that show rewards.
        var scene = World.Current.Scenes.Active.Name;
        // The list outlives this call, so the check keeps a second click from adding the scene
        // again.
        if (!Goods.all_DisplayTipStr.Contains(scene))
            Goods.all_DisplayTipStr.Add(scene);
        var prices = ResourceConversionManager.Instance;
        // The choice is the name of the button's object; a name without a case here does nothing.
        switch (choice)
        {
            case "gains":
                Goods.ShortRewardDisplay(List(All.Take(3)), true);
                break;
            case "list":
                // The first four kinds, followed by one chest of each rank.
                Goods.ShortRewardDisplay(
                    List(All.Take(4).Concat(Chests(ConfigManager.GetInstance()))),
                    false
                );
                break;
            case "one":
                // Behind the eighteen plain kinds come ship, plane and gun, provided that each of
                // these tables has a row.
                Goods.ReceiveRewardDispaly(List(All.Skip(18).Take(3)), true);
                break;
            case "pages":
                // If the window can't be pushed or lacks the component, the chain ends quietly and
                // the list is not even built.
                UIManager
                    .Instance.PushWindow(AssetFamilyName.UIREWARD, nameof(UIAllGoodsDisplay))
                    ?.Get<UIAllGoodsDisplay>()
                    ?.DataList = [.. All.Select(Make)];
                break;
            case "burst":
                // Makes five separate pictures, each with a flight of its own.
                for (var i = 0; i < 5; i++)
                    Burst("MainResourceIconGold");
                break;
            case "price":
                prices.ShowResourceConversion(420, _ => UITipUtil.Show("Paid."));
                break;
            case "repair":
                prices.mShowResourceConversion(1420, 0, 0, 0, 0, _ => UITipUtil.Show("Paid."));
                break;
            case "cost":
                prices.mShowResourceConversion(0, 12_000, 800, 0, 0, _ => UITipUtil.Show("Paid."));
                break;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Rewards!.SetRewardList([.. All.Select(Make)], false);
        Rewards.TableViewCellValueChange();
        // All holds the chests too, so they appear here with the effect and once more below,
        // opened.
        foreach (var reward in All)
            Show(reward).PlayUiFx(0.4f);
        foreach (var chest in Chests(ConfigManager.GetInstance()))
            Show(chest).OpenChest();
        // Object names act as the choices of Try, so renaming a button in the template cuts it off
        // from its case.
        foreach (var button in Buttons!.GetAllInChildren<Button>())
            button.onClickAddListener(() => Try(button.Object.Name));
    }

    /// <summary>A picture flies to the window's corner.</summary>
    private void Burst(string icon)
    {
        var made = new SceneObject("Gain", Object);
        var picture = made.Add<Image>();
        picture.Sprite = AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        made.Rect!.Size = new Vector2(20);
        var flight = made.Add<ObtainAction>();
        flight._rotation_action = made.Add<RotationAction>();
        flight.Reach = 40;
        // The target is given in the window's own coordinates and turned into world ones, so it
        // moves along with the window.
        flight.SetEndPosition(Object.PointToWorld(new Vector3(520, 280, 0)));
    }

    private GoodsDisplayCell Show(JsonData reward)
    {
        // Cell is only a pattern: the copy goes under Cells and is switched on, whatever the state
        // of the pattern.
        var made = Cell!.Object.Clone(Cells);
        made.SetActive(true);
        var cell = made.Get<GoodsDisplayCell>()!;
        cell.InitGoodsData(Make(reward));
        // Stopped before the cell is handed back, so the caller can start the one animation it
        // wants to show.
        cell.StopAnimation();
        return cell;
    }

    /// <summary>
    /// Reads the three fields that Reward writes; a sample made in another way must have them all.
    /// </summary>
    private static GoodsItemBase Make(JsonData reward) =>
        Goods.Make(
            reward["reward_type"]!.ToInt32(),
            reward["reward_id"]!.ToInt32(),
            1,
            reward["reward_num"]!.ToInt32()
        );

    /// <summary>
    /// Takes only the first id; an empty table adds nothing, and the samples after it move up.
    /// </summary>
    private static IEnumerable<JsonData> Rows(int type, IEnumerable<int> ids) =>
        ids.Take(1).Select(id => Reward(type, id, 1));

    /// <summary>One of each look, with something in it.</summary>
    private static IEnumerable<JsonData> Chests(ConfigManager tables) =>
        tables
            .ChestType()
            .GetItems()
            .DistinctBy(chest => chest.Rank)
            .Select(chest =>
            {
                // Two of the chest, with contents that depend on its rank: a chest of rank 3 holds
                // 1500 gold and one gun, the last in the table.
                var reward = Reward(RewardType.CHEST, chest.Id, 2);
                reward["chest_reward_list"] = JsonData.NewArray(
                    Reward(RewardType.GOLD, 0, 500 * chest.Rank),
                    Reward(RewardType.GUNS, tables.Gun().GetConfig().Keys.Last(), 1)
                );
                return reward;
            });

    /// <summary>
    /// The one place where the field names are written, so that Make and the game's displays get
    /// the same form.
    /// </summary>
    private static JsonData Reward(int type, int id, int count) =>
        new()
        {
            ["reward_type"] = type,
            ["reward_id"] = id,
            ["reward_num"] = count,
        };

    /// <summary>
    /// Packs the rewards into one JSON array first, since the displays take a single JSON object
    /// and not a sequence.
    /// </summary>
    private static IEnumeratorJsonObj? List(IEnumerable<JsonData> rewards) =>
        JsonUtil.GetObjAsHash(JsonData.NewArray(rewards));
}
