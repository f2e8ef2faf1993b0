using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A column of the strip: two things, one above the other.</summary>
public sealed class UIWarehouseTableCell : HorizontalTabelViewCell
{
    /// <summary>From above.</summary>
    public UIWarehouseCellItem[] Items = [];

    private Action<int, int>? cellClickAction;
    private Action? flipAction;
    private Action? particleEnd;

    public int Column { get; private set; }

    public void SetColumn(int column) => Column = column;

    /// <summary>Comes with the column and the place in it.</summary>
    public void SetCellClickAction(Action<int, int> action) => cellClickAction = action;

    public void SetFlipAction(Action action) => flipAction = action;

    public void SetParticleEnd(Action action) => particleEnd = action;

    public void Refresh(int index, BagAllItemData? data, bool isFirstLoad, bool isNeedAnimation)
    {
        var item = Items[index];
        item.RefreshData(data);
        item.ClickAction = () => cellClickAction?.Invoke(Column, index);
        item.FlipAction = () => flipAction?.Invoke();
        item.ParticleEnd = () => particleEnd?.Invoke();
        if (data != null)
            item.PlayAnimation(isFirstLoad, isNeedAnimation);
    }

    /// <summary>Turns the choice of a place over, and answers whether it is chosen now.</summary>
    public bool SetSelect(int index) => Items.ElementAtOrDefault(index)?.SetSelect() ?? false;

    public void RefreshIsSelect(int index, bool isUse) => Items[index].SetInUse(isUse);

    public void PlayParticle(int index) => Items[index].PlayParticle();

    public void CellSetInteractable(int index) => Items[index].SetInteractable();
}

/// <summary>One thing of such a column.</summary>
public sealed class UIWarehouseCellItem : WarehouseItemCell
{
    private const float FadeTime = 0.9f;

    public Image? PlaneTypeIcon;

    /// <summary>What is shown as the thing is sold.</summary>
    public SceneObject? Particle;

    private SceneObject? particleObj;

    [Derived]
    public Action? ClickAction { get; set; }

    [Derived]
    public Action? FlipAction { get; set; }

    /// <summary>Runs once the sold thing has faded.</summary>
    [Derived]
    public Action? ParticleEnd { get; set; }

    public override void RefreshData(BagAllItemData? data)
    {
        ResetAnimation();
        base.RefreshData(data);
        if (data == null)
            return;
        var marks = UIQualityIconManage.Instance;
        Show(
            PlaneTypeIcon!,
            data.bag_type switch
            {
                BagType.Type.Gun or BagType.Type.Torpedo => marks.GetGunTypeIcon(data.GunType, 1),
                BagType.Type.Plane => marks.GetPlaneType(data.PlaneData?.PlaneType ?? 0, 1),
                BagType.Type.Equip => marks.GetEquipType(data.EquipData?.EquipType ?? 0, 1),
                _ => null,
            }
        );
    }

    public void PlayAnimation(bool isFirstLoad, bool isNeedAnimation) =>
        Object
            .Get<Animation>()!
            .Play(
                isFirstLoad ? "UIWarehouseListCellAppear"
                : isNeedAnimation ? "UIWarehouseListCellFlip"
                : "UIWarehouseListCellStay"
            );

    /// <summary>The clip that turns it over calls this at its end.</summary>
    public void OnFlipEnd() => FlipAction?.Invoke();

    public void PlayParticle()
    {
        particleObj = Particle!.Clone(Object);
        particleObj.SetActive(true);
        CallLater(nameof(OnParticleEnd), FadeTime);
    }

    public void OnParticleEnd()
    {
        ResetAnimation();
        cellButton!.IsInteractable = true;
        ParticleEnd?.Invoke();
    }

    protected override void OnStarted() =>
        cellButton.onClickAddListener(() => ClickAction?.Invoke());

    private void ResetAnimation()
    {
        CancelCalls(nameof(OnParticleEnd));
        particleObj?.DestroyNow();
        particleObj = null;
    }
}
