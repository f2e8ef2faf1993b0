/*
 * Shows a finished product and passes clicks on its look, sell and take buttons to the matching
 * actions. Kind and ProductId are read at the click, so the listeners stay right when the slot
 * shows another product. A button whose action is null does nothing.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Something finished. Its actions get the kind and the production.</summary>
public sealed class UIFactoryArmsCellFinishControl : FactoryProductControl
{
    public Label? Title;
    public Button? btnLook;
    public Button? BtnSell;
    public Button? BtnTake;

    /// <summary>
    /// UIFactoryArmsCell hands over this action and the two below when it starts.
    /// </summary>
    [Derived]
    public Action<int, int>? OnSellEvent { get; set; }

    [Derived]
    public Action<int, int>? OnReceiveEvent { get; set; }

    [Derived]
    public Action<int, int>? OnView { get; set; }

    public void OnBtnLookClick() => OnView?.Invoke(Kind, ProductId);

    public void OnBtnSellClick() => OnSellEvent?.Invoke(Kind, ProductId);

    public void OnBtnReceiveClick() => OnReceiveEvent?.Invoke(Kind, ProductId);

    protected override void OnStarted()
    {
        Title!.Text = Localization.Instance.GetString(Language.FACTORY_COMPLETE);
        btnLook.onClickAddListener(OnBtnLookClick);
        BtnSell.onClickAddListener(OnBtnSellClick);
        BtnTake.onClickAddListener(OnBtnReceiveClick);
    }
}
