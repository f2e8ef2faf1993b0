using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>Asks for what becomes of sailors; the list of sailors changes with the server's next push.</summary>
public sealed class SailorRequest : BaseRequest
{
    /// <param name="dismissArray">The ids of the sailors.</param>
    public void Dismiss(JsonData dismissArray) =>
        UseOnce(ProtocolRoute.SAILOR_SELL, new JsonData { ["sailor_id_list"] = dismissArray });

    /// <summary>Has a sailor learn other skills.</summary>
    /// <param name="buffType">One that he has.</param>
    public void BuffReset(int sailorId, int buffType) =>
        Pay(
            ProtocolRoute.SAILOR_BUFF_RESET,
            new JsonData { ["sailor_id"] = sailorId, ["buff_type"] = buffType }
        );

    /// <summary>For scripts: sailors have one level here.</summary>
    public void Upgrade(int sailorId) =>
        Request(ProtocolRoute.SAILOR_UPGRADE, new JsonData { ["sailor_id"] = sailorId });
}

/// <summary>Has a sailor learn other skills.</summary>
public sealed class SailorResetBuffRequest : BaseRequest
{
    public void ResetBuff(int sailorId, int buffType) =>
        Pay(
            ProtocolRoute.SAILOR_BUFF_RESET,
            new JsonData { ["sailor_id"] = sailorId, ["buff_type"] = buffType }
        );
}

/// <summary>Lets one sailor go.</summary>
public sealed class SailorSellRequest : BaseRequest
{
    public void Sell(int sailorId) =>
        Request(ProtocolRoute.SAILOR_SELL, new JsonData { ["sailor_id"] = sailorId });
}

public sealed class SailorUpgradeRequest : BaseRequest
{
    public void Upgrade(int sailorId) =>
        Request(ProtocolRoute.SAILOR_UPGRADE, new JsonData { ["sailor_id"] = sailorId });
}

/// <summary>Asks the recruiting offices for people, and when they take on somebody for free again.</summary>
public sealed class SailorRecruitRequest : BaseRequest
{
    /// <param name="msg">The offer's "box_id", with its "card_num" and "diamond".</param>
    public void Recruit(JsonData msg) => Pay(ProtocolRoute.SAILOR_RECRUIT, msg);

    public void CheckRefreshTime(JsonData? msg = null) =>
        Request(ProtocolRoute.SAILOR_CONSCRIPTION_REFRESHTIME, msg ?? empty_JO);
}
