using System.Globalization;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>A slot: idle, at work, or with something finished. The tag on it is its number on the server.</summary>
public abstract class FactoryCell : Component
{
    public FactoryIdleControl? idleBuild;
    public FactoryInControl? inBuild;
    public FactoryProductControl? finishBuild;
    public Label? NumText;

    /// <summary>Its place in the panel, from 0.</summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>The production; 0 for none.</summary>
    [Derived]
    public int ProductId { get; set; }

    /// <summary>The row of what is made.</summary>
    [Derived]
    public int ProductType { get; set; }

    /// <summary>In server seconds. Negative while the player hasn't decided yet.</summary>
    [Derived]
    public int EndTime { get; set; }

    public int TagUser => Object.Get<UITag>()!.TagUser;

    private FactoryCellType State =>
        ProductId == 0 ? FactoryCellType.Leisure
        : EndTime < 0 ? FactoryCellType.NotCreateBuilding
        : EndTime - TimeSync.Instance.GetServerTime() < 1 ? FactoryCellType.FinishBuilding
        : FactoryCellType.InBuilding;

    public void RefreshCell()
    {
        switch (State)
        {
            case FactoryCellType.Leisure:
                SetVisiable(true, false, false);
                break;
            case FactoryCellType.NotCreateBuilding:
                NotCreateBuildProduct();
                break;
            case FactoryCellType.FinishBuilding:
                SetVisiable(false, false, true);
                InitFinishBuilding();
                break;
            default:
                SetVisiable(false, true, false);
                InitInBuild();
                break;
        }
    }

    public void SetVisiable(bool idle, bool building, bool finish)
    {
        idleBuild!.IsShow = idle;
        inBuild!.IsShow = building;
        finishBuild!.IsShow = finish;
    }

    public void SetConfirmBtnEnable(bool isOn) => idleBuild!.SetConfirmBtnEnable(isOn);

    /// <summary>Asks for the box with what was drawn.</summary>
    public abstract void NotCreateBuildProduct();

    public virtual void InitInBuild()
    {
        (inBuild!.ProductId, inBuild.ProductType) = (ProductId, ProductType);
        inBuild.EndTime = EndTime;
        inBuild.Init();
    }

    public virtual void InitFinishBuilding()
    {
        (finishBuild!.ProductId, finishBuild.ProductType) = (ProductId, ProductType);
        finishBuild.Init();
    }

    protected override void OnStarted() =>
        NumText!.Text = TagUser.ToString(CultureInfo.InvariantCulture);
}
