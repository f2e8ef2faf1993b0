using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Lets all sailors of a quality go who serve on no ship.</summary>
public sealed class UIcommandDecompositionInfo : ClosableWindow
{
    private static readonly string[] Letters = ["C", "B", "A"];

    /// <summary>What they leave.</summary>
    public Label? AllSellEXP;
    public Button? FireSailorBtn;

    /// <summary>The plain, the good and the excellent.</summary>
    public UIcommandDecompositionCell[] DeCells = [];

    private readonly List<SailorItemData>[] idle =
    [
        [],
        [],
        [],
    ];
    private int chosen;

    private int Medals => idle[chosen].Sum(sailor => sailor.FarewellMedals);

    public void InitData()
    {
        foreach (var sailor in DataPool.Instance.sailorDataMgr.ListSailorItem)
            if (!sailor.IsUsed && sailor.SailorQuality >= 1 && sailor.SailorQuality <= idle.Length)
                idle[sailor.SailorQuality - 1].Add(sailor);
        foreach (var (i, cell) in DeCells.Index())
        {
            cell.SetSailorNum(idle[i].Count);
            cell.ButtonSellect = ButtonSelect;
        }
    }

    public void ButtonSelect(SceneObject button)
    {
        foreach (var (i, cell) in DeCells.Index())
        {
            cell.EnableHight = cell.Object == button;
            if (cell.EnableHight)
                chosen = i;
        }
        FireSailorBtn!.IsInteractable = idle[chosen].Count > 0;
        ShowAllExp();
    }

    public void ShowAllExp() => AllSellEXP!.SetValue(Medals);

    public void FireSailor() =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.Decomposition_Batch),
            Localization.Instance.GetStringFormat(
                Language.SailorDecompositionMesgContent,
                idle[chosen].Count,
                Letters[chosen],
                Medals
            ),
            FireSailorEvent
        );

    public void FireSailorEvent() =>
        Farewells.LetGo(
            StaffType.Sailor,
            [.. idle[chosen].Select(sailor => sailor.SailorId)],
            Medals,
            Object
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        FireSailorBtn.onClickAddListener(FireSailor);
        InitData();
        ButtonSelect(DeCells[0].Object);
    }
}
