using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The windows in which one thing or person is shown in full. Each holds a panel of one kind; what is meant for another
/// kind does nothing.
/// </summary>
public sealed class UICommandPostDataCtrl : UIAnimationWindow
{
    private UICommandPostCaptainInfo? captainInfo;
    private UICommandPostCaptainInfoNew? captainInfoNew;
    private UICommandPostSaillorInfoNew? sailorInfoNew;
    private UICommandPostEquipShipInfoNew? equipShipInfoNew;

    /// <summary>Opens the window of ships, arms and paints over the present one, and gives its panel.</summary>
    public static UICommandPostEquipShipInfoNew? Open() =>
        Push("UICommandPostAllEquipShip")?.GetEquipShipDataNew();

    public static UICommandPostDataCtrl? OpenCaptain() => Push("UICommandPostAll");

    /// <summary>The window in which the player promotes a captain of his; it covers the present one.</summary>
    public static UICommandPostDataCtrl? OpenOwnCaptain() => Push("UICommandPostCaptain", true);

    public static UICommandPostDataCtrl? OpenSailor() => Push("UICommandPostAllSalior");

    public void GetComponentCommand()
    {
        var panel = Object.Find("Window/Dym");
        captainInfo = panel?.Get<UICommandPostCaptainInfo>();
        captainInfoNew = panel?.Get<UICommandPostCaptainInfoNew>();
        sailorInfoNew = panel?.Get<UICommandPostSaillorInfoNew>();
        equipShipInfoNew = panel?.Get<UICommandPostEquipShipInfoNew>();
    }

    /// <summary>The panel, ready to be filled once; null in a window for something else.</summary>
    public UICommandPostEquipShipInfoNew? GetEquipShipDataNew()
    {
        if (equipShipInfoNew == null)
            GetComponentCommand();
        equipShipInfoNew?.SetStart();
        return equipShipInfoNew;
    }

    /// <summary>Shows a captain, who says something.</summary>
    /// <inheritdoc cref="UICommandPostCaptainInfoNew.SetCurrentCaptainData"/>
    public void SetCaptainDataNew(
        CaptainItemData data,
        bool IsDisplayBtn,
        bool IsShowBtn,
        Action<int>? equipCaptain,
        string? eventName
    )
    {
        GetComponentCommand();
        if (captainInfoNew == null)
            return;
        captainInfoNew.SetCurrentCaptainData(
            data,
            IsDisplayBtn,
            IsShowBtn,
            equipCaptain,
            eventName
        );
        CaptainProcess.Greet(data.CaptainType, CaptionVoiceType.normalSpeech);
    }

    /// <summary>The same in the window where captains are promoted.</summary>
    /// <inheritdoc cref="UICommandPostCaptainInfo.SetCurrentCaptainData"/>
    public void SetCaptainData(
        CaptainItemData data,
        bool IsDisplayBtn,
        Action<int>? equipCaptain,
        string? eventName
    )
    {
        GetComponentCommand();
        if (captainInfo == null)
            return;
        captainInfo.SetCurrentCaptainData(data, IsDisplayBtn, equipCaptain, eventName);
        CaptainProcess.Greet(data.CaptainType, CaptionVoiceType.normalSpeech);
    }

    public void SetSailorDataNew(
        SailorItemData data,
        Action<int>? equipSailorAction,
        string? eventName
    )
    {
        GetComponentCommand();
        sailorInfoNew?.SetCurrentSailorData(data, equipSailorAction, eventName);
    }

    /// <summary>The same in the older panel.</summary>
    public void SetSailorData(
        SailorItemData data,
        Action<int>? equipSailorAction,
        string? eventName
    ) =>
        Object
            .Find("Window/Dym")
            ?.Get<UICommandPostSaillorInfo>()
            ?.SetCurrentSailorData(data, equipSailorAction, eventName);

    private static UICommandPostDataCtrl? Push(string window, bool hidePre = false) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, window, hidePre)
            ?.Get<UICommandPostDataCtrl>();
}
