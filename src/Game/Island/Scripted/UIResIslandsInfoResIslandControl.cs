using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A resource island, to be taken or guarded.</summary>
public sealed class UIResIslandsInfoResIslandControl : UIResIslandsInfoControl
{
    public Label? IslandName;
    public Label? fightingValue;
    public SceneObject? resCell;
    public SceneObject? resCellParent;
    public SceneObject? defShipCell;
    public SceneObject? defShipPanel;

    /// <summary>Its row.</summary>
    [Derived]
    public int IslandType { get; set; }

    /// <summary>A <see cref="ResislandDefendAtack"/>.</summary>
    [Derived]
    public int iResislandDefendAtack { get; set; }

    /// <summary>Called when the window is on top again.</summary>
    [Derived]
    public Action? OnResumeEvent { get; set; }

    [Derived]
    public long FightingValue
    {
        set => fightingValue!.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    public override void Init()
    {
        var isOwn = iResislandDefendAtack == ResislandDefendAtack.Defend;
        btnAttack!.Object.Find("Title")!.Get<Label>()!.Text = Localization.Instance.GetString(
            isOwn ? Language.SHARE_BTN_FORMATIOM : Language.SHARE_BTN_ATTACK
        );
        btnAttack.onClickAddListener(isOwn ? OnButtonDefendClick : OnButtonAttackClick);
        if (isOwn)
            Object.GetOrAdd<UIResIslandDefendDataControl>();
        else
            Object.GetOrAdd<UIResIslandAttackDataControl>();
        if (ConfigManager.GetInstance().ResIsland().GetItem(IslandType) is not { } row)
            return;
        IslandName!.Text = row.Name;
        AddGain(
            resCell!,
            resCellParent!,
            GetIcon(row.ResType),
            Localization.Instance.GetStringFormat(
                Language.ISLANDMAP_UI_RES_PRODUCE_TIME,
                row.Production * 60
            )
        );
    }

    public void OnResume() => OnResumeEvent?.Invoke();

    public void OnButtonDefendClick() => ResIslandRoad.Guard(IslandType);

    public void OnButtonAttackClick() => ResIslandRoad.Attack(IslandType);

    public void SetDefendForce(List<DefShipData> list) =>
        ShowShips(defShipCell!, defShipPanel!, list);
}
