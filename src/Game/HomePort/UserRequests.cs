using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;

namespace Saltmere.Game.HomePort;

public sealed class UserBagRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_BAG_INFO, empty_JO);
}

public sealed class UserBuildRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_BUILD_INFO, empty_JO);
}

public sealed class UserCaptainRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_CAPTAIN_INFO, empty_JO);
}

public sealed class UserDailyTaskRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_DAILY_TASK, empty_JO);
}

public sealed class UserFleetRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_FLEET_INFO, empty_JO);
}

public sealed class UserRoleRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_ROLE_INFO, empty_JO);

    public void BindAccounterInfo() => Request(ProtocolRoute.REWARD_BIND_THIRD_RECEIVE, empty_JO);

    public void ChangeName(string name) =>
        Pay(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = name });

    public void SendCompleteGuideId(int guideId, int currentStepID) =>
        Request(
            ProtocolRoute.BEGINNER_GUIDE_COMPLETE_STAGE,
            new JsonData { ["guide_id"] = guideId, ["step_id"] = currentStepID }
        );

    public void SendCompleteUnforceFinishID(int finishID, int state) =>
        Request(
            ProtocolRoute.GUIDEHANDLE_SETOPTIONALSTATE,
            new JsonData { ["guide_id"] = finishID, ["state"] = state }
        );

    public void Timecalibration() =>
        Request(
            ProtocolRoute.CLI_SYNC_SERVER_TIME,
            new JsonData { ["now_server_time"] = TimeSync.Instance.GetServerTime() }
        );
}

public sealed class UserSailorRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_SAILOR_INFO, empty_JO);
}

public sealed class UserShipRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.USER_SHIP_INFO, empty_JO);
}

public sealed class UserBuyOilRequest : BaseRequest
{
    public void BuyOil(int buyType) =>
        Request(ProtocolRoute.USER_BUY_OIL, new JsonData { ["buy_type"] = buyType });
}

public sealed class UserBuyGoldRequest : BaseRequest
{
    public void BuyGold(int buyType) =>
        Request(ProtocolRoute.USER_BUY_GOLD, new JsonData { ["buy_type"] = buyType });
}

public sealed class UserBuySteelRequest : BaseRequest
{
    public void BuySteel(int buyType) =>
        Request(ProtocolRoute.USER_BUY_STEEL, new JsonData { ["buy_type"] = buyType });
}

public sealed class UserBuyAluminumRequest : BaseRequest
{
    public void BuyAluminum(int buyType) =>
        Request(ProtocolRoute.USER_BUY_ALUMINUM, new JsonData { ["buy_type"] = buyType });
}

public sealed class UserBuyProtectTimeRequest : BaseRequest
{
    public void BuyProtectTime(int buyType) =>
        Pay(ProtocolRoute.USER_BUY_PROTECT_TIME, new JsonData { ["buy_type"] = buyType });
}

public sealed class UserRankingRequest : BaseRequest
{
    public void GetPrizeRankInfo() => Request(ProtocolRoute.USER_PRIZE_RANK, empty_JO);

    public void GetPrizeRankList(JsonData data) =>
        Request(ProtocolRoute.USER_PRIZE_RANK_LIST, data);

    public void GetShipPowerRank(int iShipType) =>
        Request(
            ProtocolRoute.USER_SHIP_POWER_RANK,
            new JsonData { ["ship_type"] = iShipType, ["pagenum"] = 20 }
        );

    public void GetShipPowerRankList(int iShipType, int index, int pagenum) =>
        Request(
            ProtocolRoute.USER_SHIP_POWER_RANK_LIST,
            new JsonData
            {
                ["ship_type"] = iShipType,
                ["index"] = index,
                ["pagenum"] = pagenum,
            }
        );

    public void GetFightPowerRank() =>
        Request(ProtocolRoute.USER_FIGHT_POWER_RANK, new JsonData { ["pagenum"] = 20 });

    public void GetFightPowerRankList(JsonData msg) =>
        Request(ProtocolRoute.USER_FIGHT_POWER_RANK_LIST, msg);

    public void GetRoleInfo(long userID) =>
        Request(ProtocolRoute.USER_ROLE_GET_RANK_INFO, new JsonData { ["uid"] = userID });
}

/// <summary>How many stars the player gives the game.</summary>
public sealed class StarRatingRequest : BaseRequest
{
    public void GetStarRatingState() => Request(ProtocolRoute.STAR_RATINGS_STATE, empty_JO);

    public void SetStarRatingNum(int starNum) =>
        Request(ProtocolRoute.STAR_RATINGS_SET_STATE, new JsonData { ["star"] = starNum });
}

public sealed class UserRequest : BaseRequest
{
    public void NameCheck(string name) =>
        Request(ProtocolRoute.USER_NAME_CHECK, new JsonData { ["name"] = name });

    public void BuyShipSkin(int shipId, int skinType) =>
        Request(
            ProtocolRoute.USER_SHOP_BUY_SHIPSKIN,
            new JsonData { ["skin_type"] = skinType, ["ship_id"] = shipId }
        );

    public void BuyMonthCard(int cardType) =>
        Pay(ProtocolRoute.USER_SHOP_BUY_MONTH_CARD, new JsonData { ["card_type"] = cardType });

    public void GetMonthCardDailyReward() =>
        Claim(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD, empty_JO);

    public void SetPlayerIcon(int iconId) =>
        Request(ProtocolRoute.PLAYERHEAD_SETICON, new JsonData { ["head"] = iconId });
}
