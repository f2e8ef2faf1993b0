/*
 * Builds two scenes through the Begin hook of GameGallery. ToolsGallery joins a guild from the
 * samples and puts the developer panel on the canvas, while EditorGallery lays out the campaign
 * islands under a straight-down orthographic camera. There a control on the camera object moves
 * the view and draws an outline where a ray hits.
 */
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ToolsGallery : GameGallery
{
    public override string Summary =>
        "Buttons for developers: a recording, a fight without a server, windows of talks and guild; tools/fight starts the fight.";

    protected override void Begin(World world)
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        WindowSamples.JoinGuild();
        var tools = ContentFolder.Shipped.Create("gallery/tools", world.Find("Canvas"));
        // Any other choice leaves the panel open with nothing started.
        if (Choice == "fight")
            tools.Get<ReplayTest>()!.TestFight();
    }
}

internal sealed class EditorGallery : GameGallery
{
    private const int Sea = 400;

    public override string Summary =>
        "A campaign stage from above, while it is laid out: W, A, S, D and the wheel move the view, a click marks a place.";

    protected override void Begin(World world)
    {
        var camera = SeaStage.Build(new Vector3(0, 1300, 0), Vector3.Zero);
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 560);
        // Fog that begins at 4000 lies beyond the 1300 between camera and origin.
        camera.Lighting = new Lighting { FogStart = 4000, FogEnd = 8000 };
        var view = camera.Object.Add<CarbonEditorCameraControl>();
        view.InitPos(0, 0, 0);
        var islands = new SceneObject("Islands")
        {
            Position = new Vector3(0, -CarbonIslandInEditor.Depth, 0),
        };
        foreach (var row in ConfigCarbonEditorServer.Instance.GetCarbonEditorData().Values)
        {
            // Neighbouring ids stand 16 apart in x on the same y: row 1 gives 192, row 2 gives
            // 208.
            var cell = BuildPositionUtil.CoordinateToCell(176 + 16 * row.Id, 200, Sea);
            _ = new CarbonIslandInEditor(row.Id, islands, cell, row.Id);
        }
        // The fifth corner repeats the first to close the square, 80 wide and 5 above the point.
        view.RequstRayCast(point =>
            view.ShowEdge([
                point + new Vector3(-40, 5, -40),
                point + new Vector3(40, 5, -40),
                point + new Vector3(40, 5, 40),
                point + new Vector3(-40, 5, 40),
                point + new Vector3(-40, 5, -40),
            ])
        );
    }
}
