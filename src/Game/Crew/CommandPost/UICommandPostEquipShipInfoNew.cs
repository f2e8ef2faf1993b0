using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// Tells all about one ship, gun, plane, piece of equipment or paint, with the buttons that its opener chooses. Something
/// out of the player's bag can be locked here, and follows what happens to it while the panel is open.
/// </summary>
public sealed partial class UICommandPostEquipShipInfoNew : Component
{
    public Image? Image_EquipQualityBG;
    public Image? Image_CaptainIcon;
    public Label? Text_CurrentFightValue;
    public Label? Text_CaptainName;
    public Label? Text_TopLevel;
    public Button? Button_exit;

    /// <summary>The mark of the thing's kind.</summary>
    public Image? Image_SailorType;

    public Image? Image_LevelBg;

    /// <summary>What tags are copied from, and where they go.</summary>
    public SceneObject? Image_TopLabelBgBlueprint;

    public SceneObject? Image_LabelShow;
    public Label? Text_EquipWeight;

    /// <summary>What buttons are copied from, and where they go.</summary>
    public SceneObject? Button_normal;

    public SceneObject? Image_ButtonPar;

    /// <summary>The block with the ship that carries the thing.</summary>
    public SceneObject? ShipInfoObj;

    public Label? Text_CaptainEnlistmentInfo;
    public ShipTypeControl? Image_ShipTypeControl;
    public Label? Text_ShipName;
    public Label? Text_ShipNameLevel;
    public Label? Text_NoShip;

    public SceneObject? Image_Mk;
    public Label? Text_Mk;
    public SceneObject? Image_Lock;
    public SceneObject? Image_UnLock;
    public Button? Button_Lock;

    /// <summary>Where rows with attributes go, and what they are copied from.</summary>
    public SceneObject? Image_AttrInfoTransform;

    public SceneObject? Image_CommandInfoAttrCell;

    private bool isAttrBgShow = true;
    private bool isSetUp;
    private Action? exitAction;

    /// <summary>The thing in the player's bag, at most one of the three; 0 for none.</summary>
    private int equipId;

    private int gunId;
    private int planeId;

    [Derived]
    public bool IsLock { get; private set; }

    public void SetStart()
    {
        if (!isSetUp)
            GetComponentCollector();
        isSetUp = true;
    }

    public void SetItemName(string name, Sprite? type, int level)
    {
        Text_CaptainName!.Text = name;
        Image_SailorType!.Object.SetActive(type != null);
        Image_SailorType.SetSprite(type);
        Text_TopLevel!.Text = $"T{level}";
    }

    public void SetIcon(Sprite? icon) => Image_CaptainIcon.SetSprite(icon);

    public void SetQuality(int quality)
    {
        Image_EquipQualityBG.SetSprite(UIQualityIconManage.Instance.GetFactoryQuality(quality));
        Image_LevelBg.SetSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.captainDataMgr.GetCaptainShieldName(quality)
        );
    }

    public void SetFightText(string fight) =>
        Text_CurrentFightValue!.Text = DetailParts.Fight(fight);

    public void SetWeightText(int weight)
    {
        Text_EquipWeight!.Text = DetailParts.Grouped(weight);
        // Paints have none, and don't show its sign either.
        Text_EquipWeight.Object.Parent!.SetActive(true);
    }

    /// <summary>Adds a label for each tag: a text, or the name of one.</summary>
    public void SetTangList(JsonData? tag)
    {
        foreach (var text in JsonUtil.GetValues(tag))
        {
            var label = Image_TopLabelBgBlueprint!.Clone(Image_LabelShow);
            label.SetActive(true);
            label.Get<ContentAdaptation>()!.SetText(text.ToString());
        }
    }

    /// <summary>Adds a row with an attribute.</summary>
    public void AddAttr(string key, string value, int attrType)
    {
        var row = Image_CommandInfoAttrCell!.Clone(Image_AttrInfoTransform);
        row.SetActive(true);
        row.Get<UICommandPostAttreTipCell>()!
            .initCaptainTipCell(key, DetailParts.Grouped(value) ?? value, attrType, isAttrBgShow);
        isAttrBgShow = !isAttrBgShow;
    }

    /// <summary>Shows a button for each name; a click runs the action of the same place.</summary>
    public void SetButton(IReadOnlyList<string>? buttonNames, IReadOnlyList<Action?> actions) =>
        DetailParts.ShowButtons(Image_ButtonPar!, Button_normal!, buttonNames, actions);

    /// <summary>Has a button say that the thing is in use, whatever it did before.</summary>
    public void LockButton(int index) => DetailParts.Lock(Image_ButtonPar!, index);

    /// <summary>Runs when the player leaves by the button in the corner.</summary>
    public void SetExitButtonEvent(Action? action) => exitAction = action;

    public void ExitWindow()
    {
        exitAction?.Invoke();
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted() => Button_exit.onClickAddListener(ExitWindow);

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    private void GetComponentCollector()
    {
        ShipInfoObj!.SetActive(false);
        Button_Lock.onClickAddListener(OnButtonLock);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }
}
