using Saltmere.Core.Events;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.Activities;

/// <summary>Asks about the sign-ins, and signs.</summary>
public sealed class SignRequest : BaseRequest
{
    /// <summary>Signs in, or makes up for a missed day. The home screen's sign hears of it once the server agrees.</summary>
    /// <param name="owner">For whom the action is.</param>
    public static void Sign(Action? onSigned = null, Component? owner = null)
    {
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        new SignRequest
        {
            Owner = owner,
            Always = _ =>
            {
                DataPool.Instance.signDataMgr.Today_Ischeckin = 1;
                PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnSign);
            },
            OnSuccess = _ => onSigned?.Invoke(),
        }.SignSend();
    }

    public void GetInfoSend() => Request(ProtocolRoute.DAILYCHECKSIGN_GETINFO_HANDLER, new());

    /// <summary>The server decides which day it signs; the new state comes by a push.</summary>
    public void SignSend() => Claim(ProtocolRoute.DAILYCHECKSIGN_SIGN_HANDLER, new());
}
