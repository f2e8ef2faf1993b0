using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.DevTools;

/// <summary>Fires a test shell from one place to another at each order.</summary>
public sealed class BulletTest : Component
{
    private const int Step = 20;

    /// <summary>Nearer than this, the angle follows from the distance.</summary>
    private const float Near = 400;

    public SceneObject? StartPoint;
    public SceneObject? EndPoint;
    public SceneObject? missile;
    public SceneObject? waterEffect;
    public SceneObject? bombEffect;
    public int speed;
    public float StartAngle;
    public float EndAngle;

    private BulletCommand command = new();
    private int lastTime;
    private int lastFrame;
    private bool isShoot;

    /// <summary>Shows the ways of the shells, if there is one.</summary>
    public Lines? Ways { get; set; }

    /// <summary>Two orders within a step fire one shell.</summary>
    public void OnShoot() => isShoot = true;

    /// <summary>The launch angle for a shot; null leaves the shell its own.</summary>
    public float? FindAngle(Vector3 start, Vector3 end)
    {
        var distance = Vector2.Distance(new(start.X, start.Z), new(end.X, end.Z));
        if (3 * start.Y < distance)
            distance -= 3 * start.Y;
        return distance < Near ? float.Lerp(StartAngle, EndAngle, distance / Near) : null;
    }

    protected override void OnStarted() => command = new BulletCommand();

    protected override void OnFrame()
    {
        var time = (int)(Clock.Now * 1000);
        if (time - lastTime <= Step)
            return;
        if (isShoot)
            Fire();
        isShoot = false;
        lastFrame++;
        lastTime = time;
        command.Run(
            new CommandContext
            {
                currentFrame = lastFrame,
                currentTime = lastFrame * Step,
                millisecondPerFrame = Step,
            }
        );
    }

    private void Fire()
    {
        var (start, end) = (StartPoint!.Position, EndPoint!.Position);
        command.AddCommand(
            new MissileTest(missile!, start, end, speed, waterEffect!, bombEffect!, Ways)
            {
                angleTest = FindAngle(start, end),
            }
        );
    }
}
