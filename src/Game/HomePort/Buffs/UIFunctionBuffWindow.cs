using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>All bonuses that a player can have for a time, in force or not.</summary>
public sealed class UIFunctionBuffWindow : UIAnimationWindow
{
    public UIFunctionBuffMonthCardControl? monthCardControl;
    public UIFunctionBuffProtectControl? protectControl;
    public UIFunctionBuffDockWeightControl? dockWeightControl;

    public static void Open() =>
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIFunctionBuff, false);

    public override void OnEnter()
    {
        base.OnEnter();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnRole, this);
        news.AddNotification(ProtocolFeature.OnRoleShop, this);
    }

    public void OnRole()
    {
        monthCardControl!.InitData();
        protectControl!.InitData();
    }

    public void OnRoleShop()
    {
        protectControl!.InitData();
        dockWeightControl!.InitData();
    }
}
