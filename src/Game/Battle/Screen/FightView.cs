using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Screen;

/// <summary>
/// Keeps the fight in the picture, where the player's ships are next to the enemy, until he looks elsewhere. A tap on a
/// ship's card has it go with that ship; who zooms keeps his distance.
/// </summary>
internal sealed class FightView(CameraManager camera)
{
    /// <summary>How far it goes back by itself, as the camera's own distance.</summary>
    private const float Farthest = 800;

    /// <summary>So much further for what it already shows, so that it doesn't swing to and fro.</summary>
    private const float Patience = 1.15f;

    /// <summary>World units of sea that it shows ahead of ships without a near enemy.</summary>
    private const float Lookout = 900;

    private readonly List<CommandTransform> own = [];
    private readonly List<CommandTransform> foes = [];
    private readonly List<Vector3> places = [];
    private HashSet<CommandTransform> shown = [];
    private Vector3 aim;
    private float distance = float.NaN;
    private bool hasOwnDistance;
    private ShipBase? chosen;

    /// <summary>Goes with one ship from now on, or with all again.</summary>
    public void Watch(ShipBase? ship, DataSources sources)
    {
        chosen = ship;
        Show(sources, atOnce: false);
    }

    public void Follow(DataSources sources)
    {
        // Behind the last shot it stays where that fell.
        var isOver = sources.GetShips(true).Count + sources.GetBuildings(true).Count == 0;
        if (camera.TargetPos == aim && !isOver)
            Show(sources, atOnce: false);
    }

    public void Show(DataSources sources, bool atOnce)
    {
        Find(sources);
        if (own.Count == 0 || Camera.Main is not { } lens)
            return;
        hasOwnDistance |= !float.IsNaN(distance) && camera.CameraDistance != distance;
        var eye = hasOwnDistance
            ? Frame(lens, HeightAt(camera.CameraDistance), HeightAt(camera.CameraDistance))
            : Frame(lens, HeightAt(CameraManager.StartDistance), HeightAt(Farthest));
        distance = hasOwnDistance
            ? camera.CameraDistance
            : (eye.Y - camera.TargetPos_y) / -lens.Object.Forward.Y;
        aim = (eye + distance * lens.Object.Forward) with { Y = camera.TargetPos_y };
        if (atOnce)
            camera.SetCameraPosition(aim, distance);
        else
            camera.FixedCameraPosition(aim, distance);
        camera.ChangeShowName();

        float HeightAt(float away) => camera.TargetPos_y - away * lens.Object.Forward.Y;
    }

    private void Find(DataSources sources)
    {
        own.Clear();
        foes.Clear();
        if (chosen is { IsSink: false, IsRemove: false })
            own.Add(chosen);
        else
            own.AddRange(sources.GetShips(false).Where(ship => !ship.IsFriend));
        foes.AddRange(sources.GetShips(true));
        foes.AddRange(sources.GetBuildings(true));
    }

    /// <summary>Where the camera stands for the ship that is next to an enemy, and as many around her as fit.</summary>
    private Vector3 Frame(Camera lens, float low, float high)
    {
        var first = own.MinBy(ship => ToFoe(ship.Position))!.Position;
        var seen = new HashSet<CommandTransform>();
        var found = Vector3.Zero;
        places.Clear();
        foreach (var each in own.Concat(foes).OrderBy(each => Away(each.Position, first)))
        {
            places.Add(each.Position);
            var (place, height) = ViewFit.Find(lens, places, low, high);
            if (places.Count > 1 && height > high * (shown.Contains(each) ? Patience : 1))
            {
                places.RemoveAt(places.Count - 1);
                break;
            }
            found = place;
            seen.Add(each);
        }
        shown = seen;
        if (foes.Count == 0 || foes.Exists(seen.Contains))
            return found;
        // None is near: as much as fits of the sea from where they come.
        var way = Vector3.Normalize(foes.MinBy(foe => Away(foe.Position, first))!.Position - first);
        for (var ahead = Lookout; ahead > 0; ahead -= Lookout / 6)
        {
            places.Add(first + ahead * way);
            var (place, height) = ViewFit.Find(lens, places, low, high);
            if (height <= high)
                return place;
            places.RemoveAt(places.Count - 1);
        }
        return found;
    }

    private float ToFoe(Vector3 place) =>
        foes.Count == 0 ? 0 : foes.Min(foe => Away(foe.Position, place));

    private static float Away(Vector3 one, Vector3 other) => Vector3.DistanceSquared(one, other);
}
