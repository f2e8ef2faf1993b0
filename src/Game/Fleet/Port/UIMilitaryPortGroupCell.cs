using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A berth of a military port.</summary>
public sealed class UIMilitaryPortGroupCell : PortTile
{
    private const float EffectSeconds = 1;

    /// <summary>Shown while nobody lies here.</summary>
    public SceneObject? linkObj;

    /// <summary>Plays over a ship that has just come.</summary>
    public SceneObject? EffectObject;

    /// <summary>Comes with the ship that was tapped.</summary>
    [Derived]
    public Action<int>? OnClickEvent { get; set; }

    /// <summary>Whether a ship lies here.</summary>
    public bool CellEnable => showPanel!.IsActive;

    public Button BntClick => Object.Get<Button>()!;

    public override void InitNull()
    {
        base.InitNull();
        ShowTaken(false);
    }

    public override void LoadData(ShipItemData data)
    {
        ShowTaken(true);
        base.LoadData(data);
    }

    public void ShowEffect() => PlayOnce(EffectObject, Object, EffectSeconds);

    /// <summary>Shows a copy of an effect for a while.</summary>
    internal static void PlayOnce(SceneObject? effect, SceneObject? parent, float seconds)
    {
        if (effect?.Clone(parent) is not { } shown)
            return;
        shown.SetActive(true);
        shown.Destroy(seconds);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BntClick.onClickAddListener(() =>
        {
            if (ShipId != 0)
                OnClickEvent?.Invoke(ShipId);
        });
    }

    protected override string DescribeName(ShipItemData data) => data.ShipConfig?.ShipName ?? "";

    protected override void ShowState(ShipItemData data) =>
        ShowMark(data.IsDamage(), data.IsNotWeapon(), isUse: false);

    protected override void ShowWorth(ShipItemData data)
    {
        base.ShowWorth(data);
        LoadValue = ShipDataInfoManager
            .Instance.GetNowShipLoad(data)
            .ToString(CultureInfo.InvariantCulture);
    }

    private void ShowTaken(bool isTaken)
    {
        IsShow = isTaken;
        linkObj!.SetActive(!isTaken);
        BntClick.IsInteractable = isTaken;
    }
}
