using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The dock scene with the sample ships. Behind the slash stands which one; "fit" and "paint" open a panel.</summary>
internal sealed class DockGallery : GameGallery
{
    public override string Summary =>
        "A ship in the dock; dock/3 shows another one, dock/fit what she carries, dock/paint her paints.";

    public override void Build(World world)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        WindowSamples.GiveShips();
        var isShip = int.TryParse(Choice, CultureInfo.InvariantCulture, out var ship);
        DockSceneParams.Instance.ShipID = isShip ? ship : 1;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_DOCK, false);
        if (Choice is "fit" or "paint")
            App.Instance!.AppStartRoutine(Press(world, Choice == "fit" ? "Place" : "BtnPaint"));
    }

    private static System.Collections.IEnumerator Press(World world, string button)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>() != null);
        yield return Wait.Seconds(1);
        world.Find(button)?.Get<Button>()?.Clicked.Raise();
    }
}
