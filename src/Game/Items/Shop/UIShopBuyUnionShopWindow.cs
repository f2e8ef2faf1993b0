/*
 * Shows the guild shop's offers of the chosen tab and buys them with guild coins. InitData joins
 * the items held by the shared data manager with their configured rows, wraps each pair in an
 * Offer and hands its values to a cell. A cell knows nothing of ids: it only runs the two actions
 * that InitData has given it. Requests for news, a refresh or a purchase go to the server, and the
 * base class fills the strip again on a shop notification.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guild;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>What the guild's shop has for its coins today: ships, arms and crew, a tab for each, the strongest first.</summary>
public sealed class UIShopBuyUnionShopWindow : UIShopBuyWindowBase
{
    public static class PageType
    {
        public const int Unknown = 0;
        public const int BuyShip = 1;
        public const int BuyEquip = 2;
        public const int BuyCrew = 3;
    }

    public UICheckBoxControl? typeControl;

    /// <summary>Other goods at once, and the time until there are some anyway.</summary>
    public Button? btnRefresh;

    public Label? refreshCost;
    public Label? refreshTime;

    /// <summary>See <see cref="PageType"/>.</summary>
    [Derived]
    public int NowTabType { get; private set; } = PageType.BuyShip;

    private static UnionShopDataManager Shop => DataPool.Instance.unionShopDataMgr;

    /// <summary>
    /// The tab must be stored before the refill, because InitData filters by it. InitFromLeft also
    /// scrolls back to the start, which a refill after a notification does not do.
    /// </summary>
    public void OnTypeChangeClick(int typeId)
    {
        NowTabType = typeId;
        InitFromLeft();
    }

    public override void InitData()
    {
        // An item without a configured row drops out here, since a null Tab equals no tab; that is
        // why the row can be taken as present below. Strength decides the order and quality only
        // breaks ties: (500, 2) stands before (300, 5), but after (500, 3).
        var offers = Shop
            .ListUnionShopItemData.Select(item => (item, row: RowOf(item.Id)))
            .Where(offer => offer.row?.Tab == NowTabType)
            .Select(offer => new Offer(offer.item, offer.row!))
            .OrderByDescending(offer => (offer.Power, offer.Goods.GoodsQuality));
        foreach (var offer in offers)
        {
            var cell = GetBuyCell<UIShopBuyUnionShopCell>();
            cell.Show(offer.Goods, offer.Power, offer.Cost, offer.IsSold);
            // Each pass of the loop has its own offer, so both actions keep the one their cell
            // shows.
            cell.OnCellBuyConfirmEvent = () => OnBuyConfirmClick(offer.Id);
            cell.OnCellShowInfEvent = () =>
                OnBuyShowInfoClick(offer.Goods.GoodsItemsTypeId, offer.Type, offer.Level);
        }
        // Set again at each fill, so the countdown follows the RefreshTime that the data manager
        // holds by then. Its callback asks the server for the goods anew.
        UITimeCountDownCommon.Count(
            refreshTime!,
            Shop.RefreshTime,
            () => new UnionShopRequest().Info(),
            Localization.Instance.GetString(Language.GUILD_SHOP_RENEWS)
        );
    }

    public static void OnBuyShowInfoClick(int unionId, int rewType, int level = 1) =>
        UIArms2DInfoCommonWindow.Open(rewType, unionId, level);

    public void OnUnionShopRefreshClick() => new UnionShopRequest().Refresh();

    protected override void OnStarted()
    {
        // Fills the strip for the first time, with the ship tab, from what the data manager holds
        // already.
        base.OnStarted();
        typeControl!.OnDataTypeChangeEvent = OnTypeChangeClick;
        refreshCost!.SetValue(Const.UNION_STORE_RESET_COST);
        btnRefresh.onClickAddListener(OnUnionShopRefreshClick);
        if (Shop.IsUnionShopInit)
            new UnionShopRequest().Info();
    }

    /// <summary>Buys one of the goods, if there is room for it.</summary>
    public void OnBuyConfirmClick(int buyId)
    {
        // Looks the item and its row up again by id, since the data may have changed after the
        // cell was made. If either is gone, nothing happens.
        if (Shop.GetUnionShopItemData(buyId) is not { } item || RowOf(buyId) is not { } row)
            return;
        var offer = new Offer(item, row);
        // Coins are tested first, then the room that the open tab needs: berths for ships, the
        // warehouse for arms, nothing more for crew. With 10 berths a ship is refused at 10 taken
        // and passes at 9. The tab can stand for the kind of goods because InitData shows only
        // rows of that tab.
        if (DataPool.Instance.guildDataMgr.UnionCoin < offer.Cost)
            UITipUtil.ShowEx(Language.UNION_GOLD_NO_ENOUGH);
        else if (NowTabType == PageType.BuyShip && Berths.Taken >= Berths.Count)
            UITipUtil.ShowEx(Language.DOCK_STORAGE_LIMITED);
        else if (
            NowTabType != PageType.BuyEquip
            || !UICommonManager.Instance.IsWarehouseCapacityOut()
        )
            new UnionShopRequest
            {
                OnSuccess = Tell(Language.UNION_STORE_MESSAGE_BUY_OK, offer.Goods.GoodsName),
            }.Buy(offer.Id);
    }

    private static ConfigItemUnionShop? RowOf(int id) =>
        ConfigManager.GetInstance().UnionShop().GetItem(id);

    /// <summary>What a row of the shop brings.</summary>
    private sealed class Offer
    {
        public Offer(UnionShopItemData item, ConfigItemUnionShop row)
        {
            // Only the first entry of the commodity counts; the rest of the row's goods, if any,
            // would not be shown.
            var brings = row.Commodity?[0];
            (Id, Cost, IsSold) = (row.Id, row.Cost, item.RemainNum <= 0);
            Type = JsonUtil.GetInt32(brings, "reward_type", 0);
            Level = JsonUtil.GetInt32(brings, "reward_lv", 1);
            Goods = GoodsDataManager.Instance.Make(
                Type,
                JsonUtil.GetInt32(brings, "reward_id", 0),
                Level,
                1
            );
            var id = Goods.GoodsItemsTypeId;
            // Only captains and sailors have a strength that depends on the level. Any type not
            // named here gets 0 and so sorts behind all offers with a positive strength.
            Power = Type switch
            {
                RewardType.SHIP => ConfigShipService.Instance.GetFightCapacity(id),
                RewardType.PLANE => ConfigPlaneService.Instance.GetFightCapacity(id),
                RewardType.GUNS => ConfigGunService.Instance.GetFightCapacity(id),
                RewardType.EQUIP => ConfigEquipService.Instance.GetFightCapacity(id),
                RewardType.CAPTAIN => ConfigCaptainService.Instance.GetFightCapacity(id, Level),
                RewardType.SAILOR => ConfigSailorService.Instance.GetFightCapacity(id, Level),
                _ => 0,
            };
        }

        public int Id { get; }
        public int Type { get; }
        public int Level { get; }
        public int Cost { get; }
        public bool IsSold { get; }
        public GoodsItemBase Goods { get; }
        public int Power { get; }
    }
}

/// <summary>Something in the guild's shop.</summary>
public sealed class UIShopBuyUnionShopCell : Component
{
    public Label? costValue;
    public Label? titleName;
    public Label? powerValue;
    public Image? icon;
    public Image? kindIcon;
    public Button? btnBuy;
    public Button? btnShowInfo;
    public SceneObject? imgSellOutPanel;

    /// <summary>
    /// Read at the click, not at the start, so it can be set or replaced after the cell has
    /// started; null makes the click do nothing more than play its sound.
    /// </summary>
    [Derived]
    public Action? OnCellBuyConfirmEvent { get; set; }

    [Derived]
    public Action? OnCellShowInfEvent { get; set; }

    public void Show(GoodsItemBase goods, int power, int cost, bool isSold)
    {
        Object.Get<Image>()!.Sprite = UIQualityIconManage.Instance.GetUnionStoreQuality(
            goods.GoodsQuality
        );
        titleName!.Text = goods.GoodsName;
        // Trailing blanks of the translated text are cut, so exactly one space stands before the
        // number.
        powerValue!.Text =
            $"{Localization.Instance.GetString(Language.SHARE_FIGHTCAPACITY).TrimEnd()} {power}";
        costValue!.Text = cost.ToCurrencyFormat();
        // Goods without a big picture fall back to their ordinary icon.
        icon!.Sprite = goods.GoodsaBigIconSprite ?? goods.GoodsIconSprite;
        kindIcon!.Sprite = goods.GoodsTypeSprite;
        kindIcon.Object.SetActive(goods.GoodsTypeSprite != null);
        // A sold offer stays in the strip under its panel, but loses the buy button and cannot be
        // opened for details.
        imgSellOutPanel!.SetActive(isSold);
        btnBuy!.Object.SetActive(!isSold);
        btnShowInfo!.IsInteractable = !isSold;
    }

    protected override void OnStarted()
    {
        btnBuy.onClickAddListener(() =>
        {
            SoundManager.PlaySoundEffect(Object, default, "Buyitem", 1, 1, false);
            OnCellBuyConfirmEvent?.Invoke();
        });
        btnShowInfo.onClickAddListener(() => OnCellShowInfEvent?.Invoke());
    }
}
