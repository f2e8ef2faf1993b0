using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

public sealed class UIFactoryTopControl : UITopPanelTempBase
{
    /// <summary>See <see cref="FactoryType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>What the button for the odds does.</summary>
    [Derived]
    public Action? OnProbabilityAction { get; set; }

    protected override int[] Counters => [RES_TYPE.DIAMOND];

    public void InitTitle()
    {
        TopNode.SetDisplayUIDetailIndex(NowType == FactoryType.ArmsFactory ? 1 : 0);
        if (NowType is FactoryType.ShipFactory or FactoryType.ArmsFactory)
            TitleName = Localization.Instance.GetString(
                NowType == FactoryType.ShipFactory
                    ? Language.FACTORY_SHIP_TITLE
                    : Language.FACTORY_EQUIP_TITLE
            );
    }

    public void InitProbabilityBtn()
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIFACTORY,
            "UIFactoryProbabilityBtn"
        );
        if (made == null)
            return;
        TopNode.AddResInfo(made);
        made.Get<Button>().onClickAddListener(() => OnProbabilityAction?.Invoke());
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitTitle();
        InitProbabilityBtn();
    }
}
