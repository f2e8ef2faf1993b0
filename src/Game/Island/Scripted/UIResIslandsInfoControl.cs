using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// Base of what scripts can show of an island: who guards it, what it brings, and the way there. Their owner sets the
/// island first, and then shows one.
/// </summary>
public abstract class UIResIslandsInfoControl : Component
{
    public Button? btnAttack;

    /// <summary>Makes the content anew each time it appears.</summary>
    [Derived]
    public bool IsShow
    {
        set
        {
            Object.SetActive(value);
            if (value)
                Init();
        }
    }

    public abstract void Init();

    /// <summary>Counts a ship with others of its kind; false when it is the first one.</summary>
    public static bool IsKind(List<DefShipData> list, int kindId)
    {
        if (list.Find(each => each.iShipType == kindId) is not { } known)
            return false;
        known.DefShipNumb++;
        return true;
    }

    /// <summary>Counts ships by their kinds, in the order in which these come up.</summary>
    public static List<DefShipData> Count(IEnumerable<int> shipTypes)
    {
        var list = new List<DefShipData>();
        foreach (var type in shipTypes)
            if (ConfigShipService.Instance.GetShipInfo(type) is { Kind: var kind })
                if (!IsKind(list, kind))
                    list.Add(new DefShipData { iShipType = kind, DefShipNumb = 1 });
        return list;
    }

    protected static void ShowShips(SceneObject model, SceneObject parent, List<DefShipData> list)
    {
        foreach (var shown in parent.Children.ToArray())
            shown.Destroy();
        foreach (var force in list)
            if (UICommonManager.Instance.GetShipKind(force.iShipType) is not "" and var icon)
            {
                var cell = Add(model, parent);
                cell.Find("ShipKind")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_SHIPTYPE, icon);
                cell.Find("ShipNum")!.Get<Label>()!.Text = $"x{force.DefShipNumb}";
            }
    }

    protected static void AddGain(SceneObject model, SceneObject parent, string icon, string amount)
    {
        var cell = Add(model, parent);
        cell.Find("ResIcon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        cell.Find("ResValue")!.Get<Label>()!.Text = amount;
    }

    /// <summary>The picture of what is won; empty for what has none.</summary>
    protected static string GetIcon(int reward) =>
        ConfigResGroupService.Instance.GetResIconStr(reward);

    private static SceneObject Add(SceneObject model, SceneObject parent)
    {
        var cell = model.Clone(parent);
        cell.SetActive(true);
        return cell;
    }

    /// <summary>So many ships of a kind.</summary>
    public sealed class DefShipData
    {
        public int iShipType;
        public int DefShipNumb;
    }
}
