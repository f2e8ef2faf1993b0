using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A row with an attribute and its value; a tap explains the attribute.</summary>
public sealed class UICommandPostAttreTipCell : ChangingRow
{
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
        var ability = ShowIcon(abilityInForID);
        Object
            .Find("AttrDes")!
            .GetOrAdd<ButtonItem>()
            .SetOnClickAction(
                ability == null
                    ? null
                    : () => UIResInfoCell.Explain(Object, ability.Name, ability.Tips)
            );
    }

    /// <summary>Shows a number, and no change.</summary>
    public void initAttriTipCell(string desValue, float OriginalValue, int abilityInForID)
    {
        ShowIcon(abilityInForID);
        Begin(desValue, OriginalValue);
    }

    /// <summary>Shows a number, and by how much it has changed since the last one.</summary>
    public void initAttriTipCell(
        string desValue,
        float AddValueDes,
        int abilityInForID,
        bool isDisplayBG
    )
    {
        ShowIcon(abilityInForID);
        Follow(desValue, AddValueDes);
    }

    private ConfigItemAbilityInFor? ShowIcon(int abilityInForID)
    {
        var ability = ConfigAbilityInForService.Instance.GetInfo(abilityInForID);
        icon.SetSprite(AssetFamilyName.ATLAS_ABILITY, ability?.Icon ?? "");
        return ability;
    }
}
