using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the cells that show one thing of the bag.</summary>
public abstract class WarehouseItemCell : HorizontalTabelViewCell
{
    public Button? cellButton;
    public Image? Quality;
    public Label? Name;
    public Image? Icon;

    /// <summary>Marks what is in use, and what was chosen.</summary>
    public SceneObject? LockObject;

    /// <summary>What it shows; null while it is hidden.</summary>
    [Derived]
    public BagAllItemData? data { get; private set; }

    [Derived]
    public bool isSelect { get; private set; }

    /// <summary>Shows a thing; without one the cell hides.</summary>
    public virtual void RefreshData(BagAllItemData? data)
    {
        this.data = data;
        Object.SetActive(data != null);
        if (data == null)
            return;
        Quality!.Sprite = UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(data.Quality);
        Name!.Text = data.Name;
        Icon!.Sprite = data.GoodIconSprite;
        SetInUse(data.IsUse);
        cellButton!.IsInteractable = true;
    }

    /// <summary>Turns the choice over, and answers whether the thing is chosen now.</summary>
    public bool SetSelect()
    {
        SetInUse(!isSelect);
        return isSelect;
    }

    public void SetInUse(bool islock)
    {
        isSelect = islock;
        LockObject!.SetActive(islock);
    }

    public void SetInteractable() => cellButton!.IsInteractable = false;

    protected static void Show(Image mark, Sprite? sprite)
    {
        mark.Sprite = sprite;
        mark.Object.SetActive(sprite != null);
    }
}
