using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;

namespace Saltmere.Game.Crew;

/// <summary>Tells all about one captain, with a button for what his opener does with him.</summary>
public sealed class UICommandPostCaptainInfoNew : UICommandPostCaptainPanel
{
    private CaptainItemData? currentCaptainData;

    /// <param name="isDisplayBtn">Whether it is a preview, and not one of the player's own captains.</param>
    /// <param name="equipCaptainAction">Gets his id when the button is pressed.</param>
    /// <param name="eventName">What the button says; null for none.</param>
    public void SetCurrentCaptainData(
        CaptainItemData data,
        bool isDisplayBtn,
        bool isShowBtn,
        Action<int>? equipCaptainAction,
        string? eventName
    )
    {
        if (isShowBtn)
            ShowCaptainAction(eventName, data.CaptainId, equipCaptainAction);
        else
            ShowAction(null, data.CaptainId, null);
        CaptainDataChange(data, isDisplayBtn);
        if (equipCaptainAction != null)
            Text_CurrentFightValue.SetValue(data.FightCapacity);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
        CheckLevelEXP();
    }

    /// <summary>For scripts: what they show of his level.</summary>
    public void CheckLevelEXP() { }

    public void OnCaptain() => CaptainDataChange(currentCaptainData!, false);

    /// <param name="isdetailUI">Whether it is a preview; changes nothing.</param>
    public void CaptainDataChange(CaptainItemData data, bool isdetailUI)
    {
        currentCaptainData = data;
        ShowCaptain(data);
    }
}
