using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// Keeps the button or box on its object shut until the player's level and buildings open it, and says why. A child "Lock"
/// shows as long, with the player's level that opens it on its "Level".
/// </summary>
public sealed class UnlockHandler : Component, IPointerClick
{
    /// <summary>A row of the table Unlock; 0 for no lock.</summary>
    public int unlockId;

    private UICheckBox? checkBox;
    private Button? button;

    public static UnlockHandler AddUnlockHandler(SceneObject go, int unlockId)
    {
        var handler = go.GetOrAdd<UnlockHandler>();
        handler.SetUnlockId(unlockId);
        return handler;
    }

    public void SetUnlockId(int unlockId)
    {
        this.unlockId = unlockId;
        CheckCondition();
    }

    public void CheckCondition()
    {
        checkBox = Object.Get<UICheckBox>();
        button = Object.Get<Button>();
        if (unlockId < 1)
            return;
        var isOpen = DataPool.Instance.ConditionManager.CheckConditionValid(
            unlockId,
            out _,
            out var isHide
        );
        SetSelectableComponentState(isOpen);
        Object.SetActive(isOpen || !isHide);
    }

    public void SetSelectableComponentState(bool valid)
    {
        checkBox?.IsInteractable = valid;
        button?.IsInteractable = valid;
        var sign = Object.Find("Lock");
        sign?.SetActive(!valid);
        if (!valid)
            sign?.Find("Level")?.Get<Label>()?.Text = $"{ConditionManager.LevelOf(unlockId)}";
    }

    public void OnRole() => RefreshSoon(CheckCondition);

    public void OnBuild() => RefreshSoon(CheckCondition);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (
            unlockId > 0
            && !DataPool.Instance.ConditionManager.CheckConditionValid(unlockId, out var tip, out _)
            && tip != null
        )
            UITipUtil.Show(tip, true);
    }

    protected override void OnCreated()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }

    protected override void OnStarted() => CheckCondition();
}
