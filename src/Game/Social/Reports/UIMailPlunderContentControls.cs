using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>A row of resources that a battle brought or cost.</summary>
public sealed class UIMailPlunderContentControls : Component
{
    private static readonly PlunderInfo[] Nothing =
    [
        .. Enumerable.Range(1, 4).Select(type => new PlunderInfo { rewardtype = type }),
    ];

    /// <summary>The model of a resource, with its amount as "Number".</summary>
    public SceneObject? PlunderBlueprints;

    private readonly List<SceneObject> cells = [];

    /// <summary>Shows what was taken; nothing at all shows as four times 0.</summary>
    /// <param name="sign">Stands before each amount, which has the colour then.</param>
    public void Show(IReadOnlyList<PlunderInfo> taken, string sign, Color color)
    {
        var shown = taken.Count == 0 ? Nothing : taken;
        while (cells.Count < shown.Count)
            cells.Add(PlunderBlueprints!.Clone(Object));
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].SetActive(i < shown.Count);
            if (i >= shown.Count)
                continue;
            var (type, amount) = (shown[i].rewardtype, shown[i].plundersourcenumber);
            cells[i]
                .Find("Icon")!
                .Get<Image>()
                .SetSprite(
                    AssetFamilyName.ATLAS_BUYRES,
                    ConfigResGroupService.Instance.GetResIconStr(type)
                );
            var number = cells[i].Find("Number")!.Get<Label>()!;
            number.Text = amount == 0 ? "0" : sign + ShortNumber.Short(amount);
            number.Color = amount == 0 ? Color.White : color;
        }
    }
}
