using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The dock scene with the sample ships, by their ids.</summary>
internal sealed class DockGallery : GameGallery
{
    public override string Summary =>
        "A ship in the dock; dock/3 shows another one, /fit what she carries, /new that she got something, /paint her paints, /offer one of the shop, /wharf the wharf.";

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
        if (Choice == "offer")
            DockSceneParams.Instance.ShopSkinPreviewData = MakeOffer();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_DOCK, false);
        if (Choice is "fit" or "paint")
            App.Instance!.AppStartRoutine(Press(world, Choice == "fit" ? "BtnFit" : "BtnPaint"));
        if (Choice == "new")
            App.Instance!.AppStartRoutine(ShowEffect(world));
        if (Choice == "wharf")
            App.Instance!.AppStartRoutine(ShowWharf(world));
    }

    internal static ShopSkinPreviewData MakeOffer()
    {
        var tables = ConfigManager.GetInstance();
        var ship = tables.Ship().GetItems().Last(row => row.Kind == ShipType.BattleShip);
        return new ShopSkinPreviewData
        {
            ShipType = ship.Id,
            SkinId = ship.ShipSkin![0]!.ToInt32(),
            MainGunList = [.. Enumerable.Repeat(1, ship.MainGunNum)],
        };
    }

    private static System.Collections.IEnumerator ShowEffect(World world)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>()?.CanChangeShip == true);
        while (true)
        {
            yield return Wait.Seconds(3);
            world.FindFirst<UIShipDisposition>()?.ShowEffect();
        }
    }

    private static System.Collections.IEnumerator ShowWharf(World world)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>() != null);
        var wharf = WharfSceneParams.Instance;
        wharf.ShipId = 2;
        wharf.IsWharfShow = true;
    }

    private static System.Collections.IEnumerator Press(World world, string button)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>() != null);
        yield return Wait.Seconds(1);
        world.Find(button)?.Get<Button>()?.Clicked.Raise();
    }
}
