using Saltmere.Core.Data.Services;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Tells all about a type of ship, with nothing that could be done with her.</summary>
internal static class ShipProducts
{
    public static void ShowDetails(int type)
    {
        if (ConfigShipService.Instance.GetShipInfo(type) is not { } row)
            return;
        var window = UICommonDataWindow.Open();
        window?.ShowShip(row);
        window?.SetButton([], []);
    }
}
