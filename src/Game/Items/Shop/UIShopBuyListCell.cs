using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>An offer in the shop: its button buys it, or uses one that the player has.</summary>
public class UIShopBuyListCell : Component
{
    public Label? titleDes;
    public Label? buyDes;
    public Label? buyNum;
    public Label? costValue;
    public Image? buyIcon;

    /// <summary>What a card brings, beside its amount.</summary>
    public Image? ResIcon;

    public Button? btnCardUse;
    public Button? Button;

    /// <summary>The Id of the offer's row.</summary>
    [Derived]
    public int BuyId { get; set; }

    [Derived]
    public Action<int>? OnBuyConfirmEvent { get; set; }

    [Derived]
    public Action<int>? OnUseCardConfirmEvent { get; set; }

    [Derived]
    public string BuyIconName
    {
        set => buyIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, value);
    }

    [Derived]
    public string ResIconName
    {
        set
        {
            ResIcon!.Object.SetActive(true);
            ResIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, value);
        }
    }

    /// <summary>The player has one to use.</summary>
    [Derived]
    public bool IsCardUse
    {
        set
        {
            Button!.Object.SetActive(!value);
            btnCardUse!.Object.SetActive(value);
        }
    }

    public void OnBuyConfirmClick()
    {
        SoundManager.PlaySoundEffect(Object, default, "Buyitem", 1, 1, false);
        OnBuyConfirmEvent?.Invoke(BuyId);
    }

    public void OnUseCardClick() => OnUseCardConfirmEvent?.Invoke(BuyId);

    protected override void OnStarted()
    {
        btnCardUse.onClickAddListener(OnUseCardClick);
        Button.onClickAddListener(OnBuyConfirmClick);
    }
}
