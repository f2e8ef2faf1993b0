using Saltmere.Core.Data;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>What members pay with in their guild.</summary>
public static class GuildCoins
{
    /// <summary>The server's code for too few of them.</summary>
    private const int TooFew = 34;

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    /// <summary>Whether the player's title and coins allow a work, and no other one is under way.</summary>
    /// <param name="right">One of <see cref="GuildPriviledgeType"/>.</param>
    public static bool CanBegin(int right, int price) =>
        Guild.HasPriviledge(right) && Guild.UnionCoin >= price && Site == null;

    private static GuildBuildItemData? Site =>
        Guild.DicBuilds.Values.FirstOrDefault(each => each.UpEndTime != 0);

    /// <summary>Has a request tell how coins are earned when it is refused for want of them.</summary>
    public static T ForCoins<T>(this T request)
        where T : BaseRequest
    {
        request.OnError += reply =>
        {
            request.IsShowTip = reply.Code != TooFew;
            if (!request.IsShowTip)
                Explain();
        };
        return request;
    }

    /// <summary>Tells how they are earned, and leads to a building that can be hastened for some.</summary>
    public static void Explain()
    {
        var box = UIMessageUtil.ShowMsgBoxEx(
            Localization.Instance.GetString(Language.UNION_COIN_TITLE),
            Localization.Instance.GetString(Language.GUILD_COINS_LACK)
        );
        if (Site is not { } site)
        {
            box?.HideCancelBtn();
            return;
        }
        box?.SetBtnConfirmTitle(Localization.Instance.GetString(Language.GUILD_HASTEN));
        box?.OnConfirmCallBack = _ => UIGuildAccelerateWindow.OpenForBuilding(site.GuildBuildType);
    }
}
