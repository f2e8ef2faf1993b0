/*
 * OnStarted adds a BulletTest to the same object and gives it end points, switched-off models and
 * a line drawer. OnFrame then moves the target and calls OnShoot, with at least Gap on the clock
 * between shots. After twelve shots the lines are cleared and the series starts over.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Has the test bench fire from a height, each shell further than the one before, with lines that show their ways.</summary>
public sealed class ShellBarrage : Component
{
    private const float Gap = 0.4f;
    private const int Shots = 12;

    private BulletTest? bench;
    private double next;
    private int fired;

    protected override void OnStarted()
    {
        bench = Object.Add<BulletTest>();
        bench.StartPoint = new SceneObject("From") { Position = new Vector3(0, 30, 0) };
        bench.EndPoint = new SceneObject("To");
        bench.missile = Model(AssetFamilyName.FIGHTTARGET, "FX_kaipao_zidan_big");
        bench.waterEffect = Model(AssetFamilyName.UIFX, "Fx_paojishuihua");
        bench.bombEffect = Model(AssetFamilyName.UIFX, "Fx_paojitudi");
        (bench.speed, bench.StartAngle, bench.EndAngle) = (260, -15, 5);
        bench.Ways = new SceneObject("Ways").Add<Lines>();
        bench.Ways.Color = new Color(0.9f, 0.2f, 0.15f);
    }

    protected override void OnFrame()
    {
        if (Clock.Now < next)
            return;
        next = Clock.Now + Gap;
        // The count before the increase is used, so shots run from 0 to 11. The first aims at
        // (180, 0, -120), the last at (840, 0, 375), and the thirteenth is shot 0 again.
        var shot = fired++ % Shots;
        if (shot == 0)
            bench!.Ways!.Clear();
        bench!.EndPoint!.Position = new Vector3(180 + shot * 60, 0, -120 + shot * 45);
        bench.OnShoot();
    }

    private static SceneObject Model(string family, string name)
    {
        var model = AssetLoader.Instance.LoadSceneObject(family, name)!;
        model.SetActive(false);
        return model;
    }
}
