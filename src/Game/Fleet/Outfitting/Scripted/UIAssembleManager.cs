using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>What a fitting screen of a script's is about; windows ask <see cref="UIShipAssembleManage"/>.</summary>
public sealed class UIAssembleManager : SingletonMono<UIAssembleManager>
{
    public int ShipId { get; set; }

    /// <summary>See <see cref="AssembleDataType"/>.</summary>
    public int NowDataType { get; set; } = (int)AssembleDataType.MainGun;

    public UIAssembleEquipBoxManger EquipBox { get; private set; } = new();

    public UIAssembleCellCheckBoxManager CellManager { get; private set; } = new();

    public UIAssembleSailorListGroupManager SailorGroupManager { get; private set; } = new();

    public UIAssemblePropertyContrastManager ContrastManager { get; private set; } = new();

    public override void OnAwake()
    {
        (ShipId, NowDataType) = (0, (int)AssembleDataType.MainGun);
        (EquipBox, CellManager, SailorGroupManager, ContrastManager) = (new(), new(), new(), new());
    }
}

/// <summary>Keeps one of its boxes chosen.</summary>
public sealed class UIAssembleCellCheckBoxManager
{
    private readonly List<UICheckBox> listCheckBox = [];

    public UICheckBox? nowCheckBox { get; private set; }

    public int NowCellIndex { get; set; }

    public void AddCheckBox(UICheckBox box)
    {
        if (box.IsSelected)
            nowCheckBox = box;
        box.onCheckBoxClickEvent.Add(OnCheckBoxClick);
        listCheckBox.Add(box);
    }

    public void OnCheckBoxClick(SceneObject go, CheckBoxEventType type)
    {
        nowCheckBox = listCheckBox.Find(box => box.Object == go);
        foreach (var box in listCheckBox)
            box.IsSelected = box == nowCheckBox;
    }
}

/// <summary>The group of sailors that a list shows.</summary>
public sealed class UIAssembleSailorListGroupManager
{
    private int nowGroupType;

    public Action<int>? OnSailorGroupScreenEvent { get; set; }

    public int NowGroupType
    {
        get => nowGroupType;
        set
        {
            nowGroupType = value;
            OnSailorGroupScreenEvent?.Invoke(value);
        }
    }
}

/// <summary>The thing whose values are compared with those of what is fitted.</summary>
public sealed class UIAssemblePropertyContrastManager
{
    private int dataId;

    public Action? OnDataUpdate { get; set; }

    public int DataId
    {
        get => dataId;
        set
        {
            dataId = value;
            OnDataUpdate?.Invoke();
        }
    }
}
