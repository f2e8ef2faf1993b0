using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the counters over a scene: a number, how full the store is, and a popup that tells more.</summary>
public abstract class UIMainResInfoBase : Component
{
    public Label? value;
    public Image? filled;

    /// <summary>Takes the tap.</summary>
    public Image? tipEvent;

    /// <summary>Where a popup hangs.</summary>
    public SceneObject? resIconPanel;

    protected SceneObject? tipObj;

    private SceneObject? dispalyImage;

    /// <summary>What is counted: 1 to 4 gold, oil, steel, aluminium; 13 stored time.</summary>
    [Derived]
    public int NowType { get; protected set; }

    [Derived]
    public int Value
    {
        set => SetValue(GetResValueStr(value));
    }

    [Derived]
    public float FilledValue
    {
        set => filled!.Amount = value;
    }

    /// <summary>Shows the player's data as they are now.</summary>
    public virtual void Init() { }

    public virtual void OnDownClick(SceneObject obj) { }

    /// <summary>Takes the popup away.</summary>
    public virtual void OnUpClick(SceneObject? obj)
    {
        dispalyImage?.SetActive(false);
        if (!tipObj.IsGone())
            tipObj.DestroyNow();
        tipObj = null;
    }

    public virtual void ShowMaxInfo(string value) =>
        ShowPopup(nameof(UIMainResInfoCell), -40)?.Get<UIMainResInfoCell>()!.Init(NowType);

    public void OnBackBtnCkicl() => OnUpClick(null);

    public void OnRole() => Init();

    public void SetValue(string? text)
    {
        if (text == null)
            DebugHelp.LogError("[UIMainResInfoBase] SetValue Is Nil ");
        else if (value == null)
            DebugHelp.LogError("Current UIMainResinfoBase Text is Error:{0}", Object.Name);
        else
            value.Text = text;
    }

    public string GetResValueStr(int value) => ShortNumber.Short(value);

    protected SceneObject? ShowPopup(string template, float below)
    {
        tipObj = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, template);
        tipObj?.SetParent(resIconPanel, keepWorld: false);
        tipObj?.LocalPosition = new Vector3(0, below, 0);
        tipObj?.LocalScale = Vector3.One;
        return tipObj;
    }

    protected override void OnStarted()
    {
        UIMainResInfoManager.Instance.AddListEvent(Object, Init);
        dispalyImage = Object.Find("DisplayImage");
        if (tipEvent != null)
            EventTriggerListener.Get(tipEvent.Object).OnClick = OnDownClick;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        Init();
    }

    protected override void OnDestroyed()
    {
        UIMainResInfoManager.Instance?.RemoveAction(Object);
    }
}
