using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A button with the kinds of things, which unfold over the warehouse. Only scripts use it.</summary>
public sealed class UINewWarehouseBottomCtrl : UnfoldingPanel
{
    public CheckBoxControl? typeControl;

    private List<Button> allBtns = [];

    /// <summary>Comes with 0 when a kind is chosen.</summary>
    [Derived]
    public Action<int>? OnShipCellSelectEvent { get; set; }

    /// <summary>See <see cref="BagType.Type"/>.</summary>
    public int SelectGoodType { get; private set; }

    protected override float FullHeight => 418;

    public static Sprite? GetStaffTypeIcon(int kind) =>
        kind switch
        {
            BagType.Type.All => Sign("TypeAll"),
            BagType.Type.Equip => Sign("CheckBoxEquip"),
            BagType.Type.Gun => Sign("CheckBoxGun"),
            BagType.Type.Plane => Sign("CheckBoxPlane"),
            _ => null,
        };

    public void OnShipTypeChangeClick(int kind)
    {
        Fold();
        SelectGoodType = kind;
        btnType!.Object.Find("TypeIcon")!.Get<Image>().SetSprite(GetStaffTypeIcon(kind));
        OnShipCellSelectEvent?.Invoke(0);
    }

    /// <summary>Keeps the player from choosing another kind, until the list is reset.</summary>
    public void OnShipLevelUpChange(int bagType, int type, ICollection<int> ships) =>
        SetKindsEnabled(false);

    public void OnResetShipList() => SetKindsEnabled(true);

    protected override void OnCreated() =>
        allBtns = typeControl!.Object.GetAllInChildren<Button>(inactive: true);

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.onClickAddListener(OnShipTypeChangeClick);
    }

    private void SetKindsEnabled(bool areEnabled)
    {
        foreach (var button in allBtns)
            button.IsInteractable = areEnabled;
    }

    private static Sprite? Sign(string name) =>
        AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_TYPE, name);
}
