using Saltmere.Core.Data;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A row of the command post's people.</summary>
public sealed class UICommandPostCellListCtrl : TableViewCell
{
    /// <summary>From the left.</summary>
    public UICommandPostCell[] All_CellData_List = [];

    private List<CaptainItemData> CapatainData_List = [];
    private List<ConfigItemCaptain> all_UnGetCaptain_List = [];
    private List<SailorItemData> SailorItemData_List = [];

    /// <summary>Takes the player's captains, and the types that he has not got.</summary>
    public void GetCaptainDataList(
        List<CaptainItemData> captains,
        List<ConfigItemCaptain> others
    ) => (CapatainData_List, all_UnGetCaptain_List) = (captains, others);

    public void GetSailorDataList(List<SailorItemData> sailors) => SailorItemData_List = sailors;

    /// <param name="bag_type">See <see cref="BagType.Type"/>.</param>
    public void InitCell(int row, int bag_type)
    {
        foreach (var (i, cell) in All_CellData_List.Index())
        {
            var place = row * All_CellData_List.Length + i;
            if (bag_type == BagType.Type.Salior)
                cell.InitInfo(SailorItemData_List.ElementAtOrDefault(place), place);
            else if (place < CapatainData_List.Count)
                cell.InitHadGetCaptainInfo(CapatainData_List[place], place);
            else
                cell.InitUnGetCaptainInfo(
                    all_UnGetCaptain_List.ElementAtOrDefault(place - CapatainData_List.Count),
                    place
                );
        }
    }
}
