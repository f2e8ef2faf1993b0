using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// Tells all about one ship, gun, plane, piece of equipment or paint, with the buttons that its opener chooses. Something
/// out of the player's bag can be locked here, and follows what happens to it while the panel is open.
/// </summary>
public sealed partial class UICommandPostEquipShipInfoNew : UICommandPostInfo
{
    private bool isSetUp;
    private Action? exitAction;

    /// <summary>The thing in the player's bag, at most one of the three; 0 for none.</summary>
    private int equipId;

    private int gunId;
    private int planeId;

    public Label Text_EquipWeight => Part<Label>();

    /// <summary>A remark below the values.</summary>
    public Label Text_Tip => Part<Label>();

    public SceneObject Image_Mk => Part<Image>().Object;

    public Label Text_Mk => Part<Label>();

    public SceneObject Image_Lock => Part<Image>().Object;

    public SceneObject Image_UnLock => Part<Image>().Object;

    public Button Button_Lock => Part<Button>();

    [Derived]
    public bool IsLock { get; private set; }

    public void SetStart()
    {
        if (!isSetUp)
            GetComponentCollector();
        isSetUp = true;
    }

    /// <summary>The sign of a ship's kind.</summary>
    public static string GetShipName(int iShipType) => ShipTypeControl.GetShipName(iShipType);

    public void SetItemName(string name, Sprite? type, int level)
    {
        Text_CaptainName.Text = name;
        Image_SailorType.Object.SetActive(type != null);
        Image_SailorType.SetSprite(type);
        Text_TopLevel.Text = $"T{level}";
    }

    public void SetIcon(Sprite? icon) => Image_CaptainIcon.SetSprite(icon);

    public void SetQuality(int quality) => ShowQuality(quality);

    public void SetFightText(string fight) =>
        Text_CurrentFightValue.Text = DetailParts.Fight(fight);

    public void SetWeightText(int weight)
    {
        Text_EquipWeight.Text = DetailParts.Grouped(weight);
        // Paints have none, and don't show its sign either.
        Text_EquipWeight.Object.Parent!.SetActive(true);
    }

    public void ShowTip(string text) => Text_Tip.Text = text;

    /// <summary>For scripts.</summary>
    public void SetSoilorAction(Action<int> action) { }

    public void SetTangList(JsonData? tag)
    {
        foreach (var text in JsonUtil.GetValues(tag))
            AddTag(text.ToString());
    }

    /// <summary>Shows a button for each name; a click runs the action of the same place.</summary>
    public void SetButton(IReadOnlyList<string>? buttonNames, IReadOnlyList<Action?> actions) =>
        DetailParts.ShowButtons(
            Image_ButtonPar,
            Object.Find("Button_normal")!,
            buttonNames,
            actions
        );

    /// <summary>Has a button say that the thing is in use, whatever it did before.</summary>
    public void LockButton(int index) => DetailParts.Lock(Image_ButtonPar, index);

    /// <summary>Runs when the player leaves by the button in the corner.</summary>
    public void SetExitButtonEvent(Action? action) => exitAction = action;

    public void ExitWindow()
    {
        exitAction?.Invoke();
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted() => Button_exit.onClickAddListener(ExitWindow);

    private void GetComponentCollector()
    {
        ShipInfoObj.SetActive(false);
        Button_Lock.onClickAddListener(OnButtonLock);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
    }
}
