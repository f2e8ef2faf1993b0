using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>What a battery's guns are worth together.</summary>
public sealed class UIFortInfoControl : Component
{
    public Label? fightCapacity;

    /// <summary>A row for one more value, and where the rows go.</summary>
    public SceneObject? attrCell;
    public SceneObject? attrPanel;

    [Derived]
    public int FightCapacity
    {
        set => fightCapacity!.SetValue(value);
    }

    public void RefreshGunInfo(List<int> allgunIDList) =>
        FightCapacity = allgunIDList.Sum(gun =>
            ConfigGunService
                .Instance.GetGunInfo(DataPool.Instance.bagDataMgr.GetGunType(gun))
                ?.FightCapacity
            ?? 0
        );

    /// <summary>Adds a row for scripts that tell more of a battery.</summary>
    /// <param name="index">The attribute, a row of the table AbilityInFor.</param>
    public void AddAttr(int index, string value)
    {
        if (
            (double.TryParse(value, CultureInfo.InvariantCulture, out var number) && number == 0)
            || ConfigAbilityInForService.Instance.GetInfo(index) is not { } ability
        )
            return;
        var row = attrCell!.Clone(attrPanel);
        row.SetActive(true);
        row.Find("AttrName")!.Get<Label>()!.Text = ability.Name;
        row.Find("AttrIcon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_ABILITY, ability.Icon);
        row.Find("AttrValue")!.Get<Label>()!.Text = Spelling.Fill(ability.Unit, value);
    }
}
