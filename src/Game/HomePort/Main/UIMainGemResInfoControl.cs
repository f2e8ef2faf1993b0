using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>Counts the player's diamonds, to the last one as long as they are few.</summary>
public sealed class UIMainGemResInfoControl : Component
{
    private const int Few = 9999;

    public Label? value;

    public void Init()
    {
        var owned = unchecked((int)DataPool.Instance.roleDataMgr.Diamond);
        if (owned < Few)
            value!.SetValue(owned);
        else
            value!.SetValue(GetResValueStr(owned));
    }

    public void OnRole() => Init();

    public string GetResValueStr(int value) => ShortNumber.Short(value);

    protected override void OnStarted()
    {
        UIMainResInfoManager.Instance.AddListEvent(Object, Init);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        Init();
    }

    protected override void OnDestroyed()
    {
        UIMainResInfoManager.Instance?.RemoveAction(Object);
    }
}
