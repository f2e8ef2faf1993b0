/*
 * Loads a numbered model and places it on its cell inside the container; Cell and Random can be
 * read at once, while the model arrives later.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>A tree, a lamp, some crates beside a road.</summary>
public sealed class IslandDecorateObj
{
    /// <param name="index">The island's own cell.</param>
    /// <param name="random">The number of the model.</param>
    public IslandDecorateObj(int size, int index, int random, SceneObject container)
    {
        Cell = index;
        Random = random;
        // The number is padded to two digits, so 7 loads "Vosk_ZhuangShi07".
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.ISLANDPATH,
            "Vosk_ZhuangShi" + random.ToString("00", CultureInfo.InvariantCulture),
            made =>
            {
                // The container may be destroyed during loading; the model would then be left
                // without an owner.
                if (container.IsDestroyed)
                {
                    made.Destroy();
                    return;
                }
                made.SetParent(container, keepWorld: false);
                made.LocalPosition = BuildPositionUtil.CellToLocalPos(index, size, 0);
                made.LocalScale = Vector3.One;
                made.LocalRotation = Quaternion.Identity;
            }
        );
    }

    public int Cell { get; }

    public int Random { get; }
}
