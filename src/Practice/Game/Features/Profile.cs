using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;

namespace Saltmere.Practice.Game.Features;

/// <summary>Name, portrait and protection; and the server's time.</summary>
internal sealed class Profile : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.CLI_SYNC_SERVER_TIME,
            _ => Reply.Ok("server_time", ServerTime.Now)
        );
        routes.Add(
            ProtocolRoute.USER_NAME_CHECK,
            request =>
                Reply.Ok(
                    "valid",
                    PlayerName.IsLengthFit(request.Text("name"))
                        && request.Server.Players.IsNameFree(request.Text("name"), request.Player)
                )
        );
        routes.AddChange(ProtocolRoute.USER_NAME_CHANGE, ChangeName);
        routes.AddChange(ProtocolRoute.PLAYERHEAD_SETICON, SetHead);
        routes.AddChange(ProtocolRoute.USER_BUY_PROTECT_TIME, BuyProtection);
    }

    private static Reply ChangeName(Request request)
    {
        var name = request.Text("name");
        if (!PlayerName.IsLengthFit(name) || !PlayerStore.IsNameFit(name))
            return Reply.Refuse(Refusal.UnfitName);
        if (!request.Server.Players.IsNameFree(name, request.Player))
            return Reply.Refuse(Refusal.NameTaken);
        var role = request.Player["role"];
        var free = role.Int("change_name_num");
        if (free > 0)
            role["change_name_num"] = free - 1;
        else if (!Wallet.Pay(request, "diamond", Const.CHANGE_PLAYER_NAME_COST))
            return Reply.Refuse(Refusal.Diamonds);
        role["nick"] = name;
        return Changed(request);
    }

    private static Reply SetHead(Request request)
    {
        var head = request.Int("head");
        if (request.Server.Tables.PlayerHeadIcon().GetItem(head) == null)
            return Reply.Refuse("head");
        request.Player["role"]["head"] = head;
        return Changed(request);
    }

    private static Reply BuyProtection(Request request)
    {
        if (
            request.Server.Tables.ProtectTimeBuy().GetItem(request.Int("buy_type")) is not { } offer
        )
            return Reply.Refuse("offer");
        if (!Wallet.Pay(request, "diamond", offer.DiamondCost))
            return Reply.Refuse(Refusal.Diamonds);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE.BOUGHT);
        return ShopCards.Protect(request, offer.BuyTime * 60L);
    }

    private static Reply Changed(Request request)
    {
        request.TellRole();
        return Reply.Ok();
    }
}
