using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;

namespace Saltmere.Practice.Game.Features;

/// <summary>Name, portrait, protection and the tutorial's progress; and the server's time.</summary>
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
        routes.AddChange(ProtocolRoute.BEGINNER_GUIDE_COMPLETE_STAGE, CompleteGuide);
        routes.AddChange(ProtocolRoute.GUIDEHANDLE_SETOPTIONALSTATE, SetOptionalGuide);
    }

    private static Reply ChangeName(Request request)
    {
        var name = request.Text("name");
        if (!PlayerName.IsLengthFit(name) || !PlayerStore.IsNameFit(name))
            return Reply.Refuse(Refusal.UnfitName);
        if (!request.Server.Players.IsNameFree(name, request.Player))
            return Reply.Refuse(Refusal.NameTaken);
        var role = request.Player["role"];
        var free = JsonUtil.GetInt32(role, "change_name_num", 0);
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
        var role = request.Player["role"];
        role["protect_end_time"] =
            Math.Max(JsonUtil.GetInt64(role, "protect_end_time", 0), ServerTime.Now)
            + offer.BuyTime * 60L;
        return Changed(request);
    }

    private static Reply CompleteGuide(Request request)
    {
        var guide = Guide(request);
        guide["mandatory_guidance_id"] = request.Int("guide_id");
        guide["mandatory_guidance_step_id"] = request.Int("step_id");
        return Reply.Ok();
    }

    private static Reply SetOptionalGuide(Request request)
    {
        var guide = Guide(request);
        var states = guide["optional_guidance_state_list"] ??= new JsonData();
        states[request.Int("guide_id").ToString(CultureInfo.InvariantCulture)] = request.Int(
            "state"
        );
        return Reply.Ok();
    }

    private static JsonData Guide(Request request) =>
        request.Player["role"]["beginner_guide"] ??= new JsonData();

    private static Reply Changed(Request request)
    {
        request.TellRole();
        return Reply.Ok();
    }
}
