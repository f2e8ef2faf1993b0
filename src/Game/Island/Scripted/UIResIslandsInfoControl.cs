using Saltmere.Core.Data;
using Saltmere.Core.Util;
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
    public Label? IslandName;
    public Label? fightingValue;
    public Button? btnAttack;

    /// <summary>The model of a kind of ships or of a resource: its picture and "Text".</summary>
    public SceneObject? resCell;

    public SceneObject? resCellParent;
    public SceneObject? defShipPanel;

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

    [Derived]
    public long FightingValue
    {
        set => fightingValue!.SetValue((int)value);
    }

    public abstract void Init();

    /// <summary>Counts ships by their kinds, in the order in which these come up.</summary>
    public void SetDefendForce(IEnumerable<int> shipTypes)
    {
        foreach (var shown in defShipPanel!.Children.ToArray())
            shown.Destroy();
        var ships = ConfigManager.GetInstance().Ship();
        foreach (
            var (kind, count) in shipTypes
                .Select(type => ships.GetItem(type)?.Kind ?? 0)
                .CountBy(kind => kind)
        )
            if (UICommonManager.Instance.GetShipKind(kind) is not "" and var icon)
                Add(defShipPanel, AssetFamilyName.ATLAS_SHIPTYPE, icon, $"x{count}");
    }

    protected void AddGain(int resource, string amount)
    {
        var icon = Core.Data.Services.ConfigResGroupService.Instance.GetResIconStr(resource);
        if (icon != "")
            Add(resCellParent!, AssetFamilyName.ATLAS_BUYRES, icon, amount);
    }

    private void Add(SceneObject parent, string atlas, string icon, string text)
    {
        var cell = resCell!.Clone(parent);
        cell.SetActive(true);
        cell.Get<Image>().SetSprite(atlas, icon);
        cell.Find("Text")!.Get<Label>()!.Text = text;
    }
}
