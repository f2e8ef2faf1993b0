/*
 * Stages the same fight as the replay scene, since fleets and start cell both come from
 * ReplayGallery. Begin adds the fleets, then builds a sea whose camera stands behind the start
 * cell and looks down on it.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class DuelGallery : FightStage
{
    /// <summary>Where the camera of replays looks.</summary>
    private static readonly Vector3 Down = new(31, -15, 0);

    private const float Height = 800;

    public override string Summary =>
        "The fight that the scene replay shows again; duel/@30 after half a minute.";

    protected override void Begin(World world, FightRange range)
    {
        ReplayGallery.AddFleets(range);
        var place = FightMap.Instance.GetPositionByCell(ReplayGallery.StartCell);
        var eye = (place + FightView.Behind) with { Y = Height };
        // Build wants a point to look at, so the turned Z axis is followed for 1000 from the eye.
        var ahead = Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(Down));
        var camera = SeaStage.Build(eye, eye + ahead * 1000, 40);
        camera.Far = 9000;
        camera.Lighting = new Lighting { FogStart = 3000, FogEnd = 9000 };
    }
}
