using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Game.Activities;

/// <summary>Shows on the home screen that today isn't signed yet.</summary>
public sealed class UISignNumberControl : Component
{
    public SceneObject? signNumPanel;

    private static SignDataManager Data => DataPool.Instance.signDataMgr;

    /// <summary>The player has signed.</summary>
    public void OnSign() => signNumPanel!.SetActive(false);

    /// <summary>He has signed elsewhere, or a new day has begun.</summary>
    public void OnSignChange() => signNumPanel!.SetActive(Data.Today_Ischeckin == 0);

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSign, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSignChange, this);
        if (Data.Today_Ischeckin == 1 || Data.IsFirstSendReq)
        {
            OnSignChange();
            return;
        }
        Data.IsFirstSendReq = true;
        new SignRequest
        {
            Owner = this,
            Always = reply => Data.Init(reply.JsonObject),
            OnSuccess = _ => OnSignChange(),
        }.GetInfoSend();
    }
}
