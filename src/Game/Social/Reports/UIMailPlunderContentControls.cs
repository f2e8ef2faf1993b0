using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A row of resources that a battle or a mail brought.</summary>
public sealed class UIMailPlunderContentControls : Component
{
    /// <summary>The model of a resource, with its "Icon" and its amount as "Number".</summary>
    public SceneObject? PlunderBlueprints;

    private readonly List<SceneObject> cells = [];
    private int shown;

    /// <summary>Takes all away; the cells serve again.</summary>
    public void ClearPlunderSourceInfo()
    {
        cells.ForEach(cell => cell.SetActive(false));
        shown = 0;
    }

    public void SetPlunderSourceInfo(int rewardType, int number) =>
        SetPlunderSourceInfo(rewardType, number, Color.White, "");

    /// <param name="prefix">Stands before the amount; 0 has neither it nor the colour.</param>
    public void SetPlunderSourceInfo(int rewardType, int number, Color color, string prefix)
    {
        if (shown == cells.Count)
            cells.Add(PlunderBlueprints!.Clone(Object));
        var cell = cells[shown++];
        cell.SetActive(true);
        cell.Find("Icon")!
            .Get<Image>()
            .SetSprite(
                AssetFamilyName.ATLAS_BUYRES,
                ConfigResGroupService.Instance.GetResIconStr(rewardType)
            );
        var amount = cell.Find("Number")!.Get<Label>()!;
        amount.Text = number == 0 ? "0" : prefix + ShortNumber.Short(number);
        amount.Color = number == 0 ? Color.White : color;
    }
}
