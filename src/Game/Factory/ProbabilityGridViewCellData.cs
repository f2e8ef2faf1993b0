/*
 * Pairs a product's id with its looks and with the action that shows its details, so that ships,
 * equipment, guns and planes can be handled alike afterwards. The caller picks the Init method
 * that fits the kind, and that method sets Look and Show together from the config row.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Something that a factory can make. One without a row stays blank.</summary>
public sealed class ProbabilityGridViewCellData
{
    public int ConfigID { get; private set; }

    public ItemDetails? Look { get; private set; }

    /// <summary>Tells all about it in the panel for that.</summary>
    public Action<UICommandPostEquipShipInfoNew>? Show { get; private set; }

    public void InitShip(int id)
    {
        // The id is stored even if no row is found; Look and Show then keep their earlier values,
        // which are null in a new object.
        ConfigID = id;
        if (ConfigShipService.Instance.GetShipInfo(id) is { } row)
            (Look, Show) = (ItemDetails.Of(row), panel => panel.ShowShip(row, null));
    }

    public void InitEquip(int id)
    {
        ConfigID = id;
        if (ConfigEquipService.Instance.GetEquipInfo(id) is { } row)
            (Look, Show) = (ItemDetails.Of(row), panel => panel.ShowEquip(row));
    }

    public void InitGun(int id)
    {
        ConfigID = id;
        if (ConfigGunService.Instance.GetGunInfo(id) is { } row)
            (Look, Show) = (ItemDetails.Of(row), panel => panel.ShowGun(row));
    }

    public void InitPlane(int id)
    {
        ConfigID = id;
        if (ConfigPlaneService.Instance.GetPlaneInfo(id) is { } row)
            (Look, Show) = (ItemDetails.Of(row), panel => panel.ShowPlane(row));
    }
}
