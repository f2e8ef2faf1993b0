using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Items;

/// <summary>Buys the shop's cards and uses them; the player's cards change with the server's push.</summary>
public sealed class RoleShopRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.SHOP_GET_INFO, empty_JO);

    /// <summary>The packages that the shop offers for some days; both names ask the same.</summary>
    public void GetGiftShopItemList() => Request(ProtocolRoute.SHOP_GIFT_GET_ITEM_LIST, empty_JO);

    public void GetGigtItemList() => GetGiftShopItemList();

    /// <param name="cardId">A card, or a package that is offered at present.</param>
    public void BuyCard(int cardId) => Ask(ProtocolRoute.SHOP_BUY_CARD, cardId);

    public void UseCard(int cardId) => Ask(ProtocolRoute.SHOP_USE_CARD, cardId);

    private void Ask(string route, int cardId) => Pay(route, new JsonData { ["card_id"] = cardId });
}
