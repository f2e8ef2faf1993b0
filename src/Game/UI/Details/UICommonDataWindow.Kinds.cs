/*
 * Fills the window from a configuration row: ItemDetails gathers the values, ShowHead sets the
 * fixed parts, and ShowRows appends one attribute row per value through AddAttr. Rows are only
 * ever added here, so a window should be filled by one of the public methods, once.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Game.Tech;

namespace Saltmere.Game.UI;

/// <content>What it tells of each kind of thing: the common details, and the load of what has one.</content>
public sealed partial class UICommonDataWindow
{
    private const int LoadAbility = 37;

    public void ShowShip(ConfigItemShip row)
    {
        var details = ItemDetails.Of(row);
        var more = TechnologyCalculationManager.Instance.GetShipAddition(row)?.ShipTonnage ?? 0;
        ShowHead(details);
        // Comes before the other rows, so the load stands at the top for a ship, while ShowGun
        // puts it last.
        ShowRows((Language.MILITARYPORT_INFOR_02, row.Cost + more, LoadAbility));
        ShowRows(details.Rows);
    }

    public void ShowEquip(ConfigItemEquip row, bool isShowSynthesis = false) =>
        Show(ItemDetails.Of(row));

    public void ShowGun(ConfigItemGun row, bool isShowSynthesis = false)
    {
        Show(ItemDetails.Of(row));
        ShowRows((Language.MILITARYPORT_INFOR_02, row.Weight, LoadAbility));
    }

    public void ShowPlane(ConfigItemPlane row, bool isShowSynthesis = false) =>
        Show(ItemDetails.Of(row));

    public void ShowSkin(ConfigItemShipSkin row) => Show(ItemDetails.Of(row));

    private void Show(ItemDetails details)
    {
        ShowHead(details);
        ShowRows(details.Rows);
    }

    private void ShowHead(ItemDetails details)
    {
        SetItemName(details.Name, details.Type, details.Level);
        SetIcon(details.Icon);
        SetQuality(details.Quality);
        SetFightText(
            Localization.Instance.GetStringFormat(
                Language.UNION_PLAYER_INFOR_UI_FIGHT_CAPACITY,
                details.FightCapacity
            )
        );
    }

    private void ShowRows(params ReadOnlySpan<(int Text, float Value, int Ability)> rows)
    {
        // The value becomes text first, because AddAttr sets thousands apart only where that text
        // is a whole number: 1500 is grouped, 2.5 stays as it is.
        foreach (var (text, value, ability) in rows)
            AddAttr(Localization.Instance.GetString(text), Spelling.Fill("{0}", value), ability);
    }
}
