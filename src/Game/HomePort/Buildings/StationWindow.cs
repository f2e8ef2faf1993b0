using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Factory;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// Base of the windows in which arms get a place at a building: its places above, what is free in the player's store below.
/// </summary>
public abstract class StationWindow : UIAnimationWindow
{
    private static readonly Vector3 sunk = new(0, -250, 0);

    /// <summary>The way to the factory; the panel around it shows while the store has nothing.</summary>
    public Button? returnBtn;

    /// <summary>What has a place here, as a <see cref="Core.Data.BagType.Type"/>.</summary>
    protected abstract int Kind { get; }

    public override bool IsHideMainCamera() => true;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }

    public void OnClickReturnBtn()
    {
        UIManager.Instance.PopWindow();
        UIMainWindow.OpenFactory(FactoryType.ArmsFactory)?.Get<UIFactoryWindow>()!.Wanted = Kind;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        returnBtn.onClickAddListener(OnClickReturnBtn);
    }

    /// <summary>Shows the store, or the way to the factory while there is nothing in it.</summary>
    protected void ShowStore(SceneObject store, bool isEmpty)
    {
        returnBtn!.Object.Parent!.SetActive(isEmpty);
        store.LocalPosition = isEmpty ? sunk : Vector3.Zero;
    }

    /// <summary>Opens the panel that tells all about a thing, with one button that puts it here or takes it away.</summary>
    protected static UICommandPostEquipShipInfoNew? Offer(bool isUse, Action chosen)
    {
        var panel = UICommandPostDataCtrl.Open();
        panel?.SetButton(
            [
                Localization.Instance.GetString(
                    isUse ? Language.SHARE_BTN_USER : Language.SHARE_BTN_DISMOUNT
                ),
            ],
            [
                () =>
                {
                    UIManager.Instance.PopWindow();
                    chosen();
                },
            ]
        );
        return panel;
    }
}
