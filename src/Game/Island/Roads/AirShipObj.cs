/*
 * Turns a path of cells into points at a fixed height and hands them to the ship's AirShipPath.
 * The model is loaded on the first call and reused by later ones for as long as it exists.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>An air ship over the home port.</summary>
public sealed class AirShipObj
{
    private const int Height = 600;

    private IReadOnlyList<Vector3> points = [];
    /// <summary>
    /// Keeps further calls from loading a second ship while the first is on its way.
    /// </summary>
    private bool isLoading;

    public SceneObject? AirShip { get; private set; }

    /// <param name="pathList">Cells of the home map.</param>
    /// <param name="callback">Comes at the way's end.</param>
    public void SetFlyPath(IReadOnlyList<int> pathList, Action callback)
    {
        // The load callback reads this field on arrival, so a path set during loading is the one
        // flown.
        points =
        [
            .. pathList.Select(cell =>
            {
                var at =
                    BuildPositionUtil.CellToCoordinate(cell, BuildPositionUtil.worldMapSize)
                    * BuildPositionUtil.WidthOneCell;
                // The map's second axis becomes the world's Z, as Y is the height.
                return new Vector3(at.X, Height, at.Y);
            }),
        ];
        if (!AirShip.IsGone())
            AirShip.Get<AirShipPath>()!.SetPath(points, callback);
        else if (!isLoading)
        {
            isLoading = true;
            AssetLoader.Instance.LoadSceneObjectAsync(
                AssetFamilyName.ISLANDPATH,
                "Vosk_feitin01",
                made =>
                {
                    isLoading = false;
                    AirShip = made;
                    made.Add<AirShipPath>().SetPath(points, callback);
                }
            );
        }
    }
}
