/*
 * OnStarted loads three switched-off models and a line drawer. Each physics step moves the time of
 * the shared CommandContext on, adds a MissileTest to the root command when one is due, and runs
 * the root, which carries the shells. Time thus comes from the steps and not from a clock.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Fires test shells from a height, each further than the one before, with lines that show their ways.</summary>
public sealed class ShellBench : Component
{
    private const int Gap = 400;
    private const int Shots = 12;

    private readonly BulletCommand root = new();
    private readonly CommandContext context = new();
    private SceneObject[] templates = [];
    private Lines? line;
    private int fired;

    protected override void OnStarted()
    {
        templates =
        [
            .. new[]
            {
                (AssetFamilyName.FIGHTTARGET, "FX_kaipao_zidan_big"),
                (AssetFamilyName.UIFX, "Fx_paojishuihua"),
                (AssetFamilyName.UIFX, "Fx_paojitudi"),
            }.Select(name => AssetLoader.Instance.LoadSceneObject(name.Item1, name.Item2)!),
        ];
        foreach (var template in templates)
            template.SetActive(false);
        line = new SceneObject("Ways").Add<Lines>();
        line.Color = new Color(0.9f, 0.2f, 0.15f);
    }

    protected override void OnPhysicsStep()
    {
        context.currentTime += context.millisecondPerFrame;
        // At most one shell leaves per step, and missed ones follow in later steps: at time 2000
        // with three fired, 5 is more than 3, so another goes. It is added before Run and so takes
        // part in the same step.
        if (context.currentTime / Gap > fired)
            Fire(fired++ % Shots);
        root.Run(context);
    }

    private void Fire(int shot)
    {
        if (shot == 0)
            line!.Clear();
        var aim = new Vector3(180 + shot * 60, 0, -120 + shot * 45);
        root.AddCommand(
            new MissileTest(
                templates[0],
                new Vector3(0, 30, 0),
                aim,
                260,
                templates[1],
                templates[2],
                line
            )
        );
    }
}
