/*
 * Builds a port and brings it into the state that Choice names, then aims a camera at it. The
 * cases change the buildings or islands and, where needed, the point, distance and tilt of the
 * view; the camera is built once at the end from these values. Any other choice leaves the port as
 * built, seen from the default view near the first island.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class PortGallery : GameGallery
{
    public override string Summary =>
        "Four islands with 60 buildings. /free, /forbidden and /radar lift one, /site builds one, /islands moves one.";

    protected override void Begin(World world)
    {
        var loader = GreatPort.Build();
        // Runs as a routine of the loader; Begin goes on without waiting for its end.
        _ = loader.StartRoutine(loader.ClassifyBuild());
        var home = loader.GetIslandList()[0];
        var post = loader.GetBuildByType(BUILD_TYPE.COMMAND_POST)[0];
        var mine = loader.GetBuildByType(BUILD_TYPE.GOLD_MINE)[0];
        var (seen, distance, tilt) = (home.Position() + new Vector2(500, -300), 3600f, 30f);
        switch (Choice)
        {
            case "free" or "forbidden":
                loader.ShowBuildVisibleGrid(mine);
                mine.FloatInTheAir();
                // Moves the mine close to the command post before the check below, which thus
                // judges this place and not the mine's old one.
                if (Choice == "forbidden")
                    mine.DragPosition(post.Position() + new Vector2(90, 45));
                mine.ValidationPath(loader.CheckPath());
                (seen, distance) = (mine.Position(), 900);
                break;
            case "radar":
                var radar = loader.GetBuildByType(BUILD_TYPE.RADAR)[0];
                loader.ShowBuildVisibleGrid(radar);
                radar.FloatInTheAir();
                radar.ValidationPath(loader.CheckPath());
                (seen, distance) = (radar.Position(), 2000);
                break;
            case "site":
                // An end that lies 300 ahead of the server's time leaves the mine under
                // construction.
                mine.UpEndTime = TimeSync.Instance.GetServerTime() + 300;
                (seen, distance, tilt) = (mine.Position(), 700, 20);
                break;
            case "islands":
                loader.ShowIslandGrid();
                loader.GetIslandList()[^1].Select();
                break;
        }
        // The port reckons in two dimensions; its Y becomes Z in the world.
        var target = new Vector3(seen.X, 0, seen.Y);
        var turn = Angles.ToRotation(new Vector3(tilt, 160, 0));
        // Steps back from the target against the direction of view, so the target stays in the
        // centre: 3600 at a tilt of 30 degrees puts the eye 1800 above the water.
        var eye = target - Vector3.Transform(Vector3.UnitZ, turn) * distance;
        var camera = SeaStage.Build(eye, target, 28);
        (camera.Near, camera.Far) = (20, 12000);
        // The fog starts beyond the farthest view distance, 3600, and is complete before the far
        // plane at 12000 cuts anything off.
        camera.Lighting = new Lighting { FogStart = 4000, FogEnd = 11000 };
    }
}
