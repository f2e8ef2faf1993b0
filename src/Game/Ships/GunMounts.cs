/*
 * Walks down a model's tree and creates a gun or plane under each node whose name begins like a
 * mount, choosing the main guns by the ship's width.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Ships;

/// <summary>Gives a ship or a battery that is only looked at guns that suit it, and a carrier its planes.</summary>
public static class GunMounts
{
    public static void Fill(SceneObject model)
    {
        var beam = model.Find("ShipObject")?.GetInChildren<MeshRenderer>()?.Bounds.Size.X ?? 30;
        var isCarrier = model.Find("ShipObject/Plane01") != null;
        // A width of 17 gives Gun127, 18 gives Gun203 and 26 Gun406. A model without a mesh counts
        // as 30; a carrier gets Gun127 at any width.
        var heavy =
            isCarrier || beam < 18 ? "guns/Gun127"
            : beam < 26 ? "guns/Gun203"
            : "guns/Gun406";
        Visit(model);

        void Visit(SceneObject at)
        {
            var mounted =
                at.Name.StartsWith("MainGun") || at.Name.StartsWith("EmplacementGun") ? heavy
                : at.Name.StartsWith("SecondaryGun") ? "guns/Gun127"
                : at.Name.StartsWith("Slot") ? "plane/Fighter01"
                : null;
            if (mounted != null)
                ContentFolder.Shipped.Create(mounted, at);
            else
                foreach (var child in at.Children.ToList())
                    Visit(child);
        }
    }
}
