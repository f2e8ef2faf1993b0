using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Makes ships or arms; the opener says which before the first frame.</summary>
public sealed class UIFactoryWindow : UIAnimationWindow
{
    /// <summary>Where the panel of the kind goes.</summary>
    public SceneObject? dataPanel;

    public UIFactoryTopControl? topControl;

    private UIFactoryShipControl? shipFactory;
    private UIFactoryArmsControl? armsFactory;

    /// <summary>See <see cref="FactoryType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>The kind for which the player was led here: the opener says it before the first frame; 0 for none.</summary>
    [Derived]
    public int Wanted { get; set; }

    public override bool IsHideMainCamera() => true;

    public override void OnResume()
    {
        base.OnResume();
        topControl!.InitUpdate();
    }

    public void OnTypeChangeClick(int typeId)
    {
        NowType = topControl!.NowType = typeId;
        topControl.InitTitle();
        topControl.OnProbabilityAction = OnShowProbability;
        InitData();
    }

    /// <summary>Shows what the building can make.</summary>
    public void OnShowProbability()
    {
        var building = NowType == FactoryType.ArmsFactory ? BUILD_TYPE.ARSENAL : BUILD_TYPE.DOCK;
        var odds = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryProbability")
            ?.Get<UIFactoryProbabilityWindow>();
        odds?.SetFactoryType(NowType);
        odds?.SetBuildId(building, DataPool.Instance.buildDataMgr.GetBuildLv(building));
    }

    public void InitData()
    {
        if (NowType == FactoryType.ShipFactory)
        {
            shipFactory = Load("UIFactoryShipPanel")?.Get<UIFactoryShipControl>();
            OnShip();
        }
        else if (NowType == FactoryType.ArmsFactory)
        {
            armsFactory = Load("UIFactoryArmsPanel")?.Get<UIFactoryArmsControl>();
            OnBag();
        }
    }

    /// <summary>Where a free slot takes the order for what is wanted; null while all are at work.</summary>
    internal SceneObject? FindWay()
    {
        var free = Object.GetAllInChildren<FactoryIdleControl>();
        return (free.Find(slot => slot.NowType == Wanted) ?? free.FirstOrDefault())?.FindWay(
            Wanted
        );
    }

    public void OnShip() => shipFactory?.RefreshData();

    public void OnBag() => armsFactory?.RefreshData();

    protected override void OnStarted()
    {
        base.OnStarted();
        if (NowType != FactoryType.Unknown)
            OnTypeChangeClick(NowType);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnShip, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
        StartRoutine(
            AssetLoader.Instance.LoadAssetBundleAsync(
                AssetFamilyName.UIFX,
                UIFactoryLottery.BoxName
            )
        );
    }

    private SceneObject? Load(string panel)
    {
        dataPanel!.DestroyChildrenByTrans();
        (shipFactory, armsFactory) = (null, null);
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFACTORY, panel);
        made?.SetParent(dataPanel, keepWorld: false);
        return made;
    }
}
