using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A row with an attribute and its value; a tap explains the attribute.</summary>
public sealed class UICommandPostAttreTipCell : Component
{
    public Label? skillDesValue;
    public Label? currentValue;
    public Image? icon;

    /// <summary>The ground of every second row.</summary>
    public SceneObject? bgImageObject;

    /// <param name="AddValueDes">The value as it is shown.</param>
    /// <param name="abilityInForID">The row of the table AbilityInFor that has the picture and the explanation.</param>
    public void initCaptainTipCell(
        string desValue,
        string AddValueDes,
        int abilityInForID,
        bool isDisplayBG
    )
    {
        bgImageObject?.SetActive(isDisplayBG);
        skillDesValue!.Text = desValue;
        currentValue!.Text = AddValueDes;
        var ability = ConfigAbilityInForService.Instance.GetInfo(abilityInForID);
        icon.SetSprite(
            ability == null
                ? null
                : AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_ABILITY, ability.Icon)
        );
        Object
            .Find("AttrDes")!
            .GetOrAdd<ButtonItem>()
            .SetOnClickAction(
                ability == null
                    ? null
                    : () => UIResInfoCell.Explain(Object, ability.Name, ability.Tips)
            );
    }
}
