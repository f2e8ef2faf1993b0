using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Base of the cells of which one is chosen.</summary>
public abstract class UnionChoiceCell : HorizontalTabelViewCell
{
    public Label? cellTitleDes;
    public Button? selectBtn;
    public SceneObject? unselectBG;
    public SceneObject? selectBG;

    private bool isSelect;

    /// <summary>Told with what is chosen.</summary>
    [Derived]
    public Action<int>? changeConfigAction { get; set; }

    [Derived]
    public int currentConfigID { get; private set; }

    [Derived]
    public bool IsSelect
    {
        get => isSelect;
        set
        {
            unselectBG!.SetActive(!value);
            selectBG!.SetActive(value);
            isSelect = value;
        }
    }

    public void SetSelect(bool enable) => IsSelect = enable;

    public void SetCurrentConfigID(int ConfigID) => currentConfigID = ConfigID;

    public void ChangeConfigID()
    {
        IsSelect = true;
        changeConfigAction?.Invoke(currentConfigID);
    }

    protected override void OnStarted() => selectBtn.onClickAddListener(ChangeConfigID);
}

/// <summary>A team of ships: its name, and how many there are of each kind.</summary>
public sealed class UIUnionBottomListCell : UnionChoiceCell
{
    public List<SceneObject> allShipInfo = [];

    public void InitCell(ConfigItemUnionShipTeam data) => cellTitleDes!.Text = data.Name;

    public void InitShipCellInfo(int shipInfoIndex, string shipName, int level, int number)
    {
        var slot = allShipInfo[shipInfoIndex];
        slot.SetActive(number > 0);
        slot.Get<Label>()!.Text = shipName;
        slot.Find("Level")!
            .Get<Image>()
            .SetSprite(UIQualityIconManage.Instance.GetGoodLevel(level));
        slot.Find("ShipNum")!.Get<Label>()!.Text = string.Format(
            CultureInfo.InvariantCulture,
            "X{0}",
            number
        );
    }
}

/// <summary>A team of planes.</summary>
public sealed class UIUnionPlaneBottomListCell : UnionChoiceCell
{
    private const int White = 1;

    public List<SceneObject> allShipInfo = [];

    public void InitCell(ConfigItemUnionPlaneTeam data) => cellTitleDes!.Text = data.Name;

    public void InitPlaneCellInfo(int planeInfoIndex, string planeName, int planeType, int number)
    {
        var slot = allShipInfo[planeInfoIndex];
        slot.SetActive(number > 0);
        slot.Get<Label>()!.Text = planeName;
        slot.Find("PlaneType")!
            .Get<Image>()
            .SetSprite(UIQualityIconManage.Instance.GetPlaneType(planeType, White));
        slot.Find("PlaneNum")!.Get<Label>()!.Text = string.Format(
            CultureInfo.InvariantCulture,
            "X{0}",
            number
        );
    }
}
