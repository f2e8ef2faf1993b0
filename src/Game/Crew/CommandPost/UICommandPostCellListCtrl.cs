using Saltmere.Core.Data;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A row of the command post's people.</summary>
public sealed class UICommandPostCellListCtrl : TableViewCell
{
    /// <summary>From the left.</summary>
    public UICommandPostCell[] All_CellData_List = [];

    /// <summary>Shows the player's captains, and behind them the types that he has not got.</summary>
    public void ShowCaptains(
        int row,
        List<CaptainItemData> captains,
        List<ConfigItemCaptain> others
    )
    {
        foreach (var (i, cell) in All_CellData_List.Index())
        {
            var place = row * All_CellData_List.Length + i;
            if (place < captains.Count)
                cell.InitHadGetCaptainInfo(captains[place], place);
            else
                cell.InitUnGetCaptainInfo(others.ElementAtOrDefault(place - captains.Count), place);
        }
    }

    public void ShowSailors(int row, List<SailorItemData> sailors)
    {
        foreach (var (i, cell) in All_CellData_List.Index())
        {
            var place = row * All_CellData_List.Length + i;
            cell.InitInfo(sailors.ElementAtOrDefault(place), place);
        }
    }
}
