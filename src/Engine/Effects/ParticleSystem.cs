using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Throws out particles along its object's forward axis. All lengths grow with the object's scale. It begins
/// anew whenever its object is switched on, so that effects can be used again.
/// </summary>
public sealed class ParticleSystem : StreamRenderer
{
    /// <summary>Pixels that half a particle covers where nobody can tell them apart any more.</summary>
    private const float Small = 1.5f;

    private readonly Random random = new();
    private readonly Ramp ramp = new();
    private Particle[] particles = [];
    private int count;
    private int thrown;
    private float age;
    private float owed;
    private bool isEmitting;
    private bool isFresh;
    private Vector3 lastPlace;
    private Bounds bounds;

    public EffectShape Shape { get; set; } = EffectShape.Puff;

    /// <summary>How much it shines by itself: 0 for smoke, 1 for fire.</summary>
    public float Glow { get; set; }

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; }

    /// <summary>Particles at the very begin.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds in which it throws out particles, unless it loops.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Seconds that have passed for it when it appears.</summary>
    public float Begins { get; set; }

    /// <summary>Seconds that a particle lasts.</summary>
    public Spread Life { get; set; } = 1;

    public Spread Speed { get; set; } = 1;

    /// <summary>Degrees to all sides of the forward axis; 180 throws them everywhere.</summary>
    public float Angle { get; set; } = 15;

    /// <summary>The radius of the ball in which they appear.</summary>
    public float Radius { get; set; }

    public Spread Size { get; set; } = 1;

    /// <summary>The size over a particle's life, from 0 to 1, as a share of its own.</summary>
    public Keys Grow { get; set; } = Keys.Always(1);

    /// <summary>The colour over a particle's life, from 0 to 1.</summary>
    public Keys Color { get; set; } = Keys.Always(Engine.Color.White);

    /// <summary>How much darker than its colour a particle may be.</summary>
    public float Shade { get; set; }

    /// <summary>Degrees by which they are turned when they appear.</summary>
    public Spread Turn { get; set; } = new(0, 360);

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>What pulls them, in units a second squared: x, y, z of the world.</summary>
    public Vector3 Pull { get; set; }

    /// <summary>The share of its speed that a particle loses in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Draws them out along their way by this many seconds of it; they then point ahead.</summary>
    public float Stretch { get; set; }

    /// <summary>They lie on the water instead of facing the camera.</summary>
    public bool IsFlat { get; set; }

    /// <summary>They move with the object instead of staying where they were thrown.</summary>
    public bool Follows { get; set; }

    /// <summary>Nothing is left of it and nothing more will come.</summary>
    public bool IsStopped => !isEmitting && count == 0;

    public int Count => count;

    public override Bounds Bounds =>
        Follows ? bounds.Transform(Object.ToWorld)
        : count == 0 ? At(Object.Position)
        : bounds;

    private float Scale => Object.WorldScale.X;

    /// <summary>Whether everything on and below an object has stopped; true also when there are no particles at all.</summary>
    public static bool HaveStopped(SceneObject target)
    {
        foreach (var component in target.Components)
            if (component is ParticleSystem { IsStopped: false, IsActiveAndEnabled: true })
                return false;
        foreach (var child in target.Children)
            if (!HaveStopped(child))
                return false;
        return true;
    }

    /// <summary>Begins anew; particles in the air stay.</summary>
    public void Play()
    {
        isEmitting = true;
        age = -Delay;
        owed = 0;
        isFresh = true;
    }

    /// <summary>Throws out no more; those in the air end their lives, or at once.</summary>
    public void Stop(bool clear = false)
    {
        isEmitting = false;
        if (clear)
            count = 0;
    }

    protected internal override void Write(GeometryStream stream, in ViewAxes view)
    {
        var part = EffectShapes.Part(Shape);
        var scale = Scale;
        var toWorld = Follows ? Object.ToWorld : Matrix4x4.Identity;
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            var (size, color) = ramp.At(particle.Age / particle.Life, particle.Shade);
            if (color >> 24 < EffectShapes.LeastAlpha)
                continue;
            size *= particle.Size * scale / 2;
            var middle = particle.Position;
            var velocity = particle.Velocity;
            if (Follows)
            {
                middle = Vector3.Transform(middle, toWorld);
                velocity = Vector3.TransformNormal(velocity, toWorld);
            }
            var pixels = size / view.PixelAt(middle);
            if (pixels < Small)
            {
                // Half as many, each twice as large, look the same there; and a quarter where they are smaller still.
                var others = pixels < Small / 2 ? 3 : 1;
                if ((particle.Number & others) != 0)
                    continue;
                size *= MathF.Sqrt(others + 1);
            }
            var (right, up) = Axes(particle.Turn, size, middle, velocity, view);
            Quads.Write(
                stream.Add(Quads.Vertices),
                middle + right * part.Middle.X + up * part.Middle.Y,
                right * part.Half.X,
                up * part.Half.Y,
                part.Place,
                color,
                Glow,
                IsFlat ? 0 : size
            );
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ramp.Fill(Color, Grow);
        count = 0;
        Play();
    }

    protected override void OnAnimate()
    {
        if (isFresh)
        {
            // Whoever switched it on has placed it by now.
            isFresh = false;
            lastPlace = Object.Position;
            for (var left = Begins; left > 0; left -= 0.05f)
                Advance(0.05f);
        }
        Advance(Clock.Delta);
    }

    private void Advance(float seconds)
    {
        Move(seconds);
        if (isEmitting)
            Emit(seconds);
        lastPlace = Object.Position;
        Measure();
    }

    private void Move(float seconds)
    {
        var slowing = MathF.Exp(-Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particles[i--] = particles[--count];
                continue;
            }
            particle.Velocity = (particle.Velocity + Pull * seconds) * slowing;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
    }

    private void Emit(float seconds)
    {
        var before = age;
        age += seconds;
        // While time stands still it hasn't begun, or it would burst anew with each frame.
        if (age <= 0)
            return;
        if (before <= 0)
            Throw(Burst, 0);
        var end = Loops ? age : Math.Min(age, Duration);
        owed += Math.Max(0, end - Math.Max(0, before)) * Rate;
        Throw((int)owed, seconds);
        owed -= (int)owed;
        isEmitting = Loops || age < Duration;
    }

    private void Throw(int number, float seconds)
    {
        if (count + number > particles.Length)
            Array.Resize(
                ref particles,
                Math.Max(count + number, Math.Max(8, particles.Length * 2))
            );
        var toWorld = Object.ToWorld;
        var scale = Scale;
        for (var i = 0; i < number; i++)
        {
            // Spread over the way and the time since the frame before, so that fast things leave no gaps.
            var late = (i + random.NextSingle()) / number;
            var position = Inside() * Radius;
            var velocity = Direction() * Speed.Draw(random);
            if (!Follows)
            {
                var moved = Vector3.Lerp(Vector3.Zero, lastPlace - toWorld.Translation, late);
                position = Vector3.Transform(position, toWorld) + moved;
                velocity = Vector3.Transform(velocity, Object.Rotation) * scale;
            }
            particles[count++] = new Particle
            {
                Position = position + velocity * (seconds * late),
                Velocity = velocity,
                Age = seconds * late,
                Life = Math.Max(0.01f, Life.Draw(random)),
                Size = Size.Draw(random),
                Turn = Turn.Draw(random) * MathF.PI / 180,
                Spin = Spin.Draw(random) * MathF.PI / 180,
                Shade = 1 - Shade * random.NextSingle(),
                Number = thrown++,
            };
        }
    }

    /// <summary>The half sides of a particle's quad.</summary>
    private (Vector3 Right, Vector3 Up) Axes(
        float turn,
        float size,
        Vector3 middle,
        Vector3 velocity,
        in ViewAxes view
    )
    {
        if (Stretch > 0 && velocity != Vector3.Zero)
        {
            var side = Vector3.Cross(velocity, middle - view.Eye);
            if (side == Vector3.Zero)
                side = view.Right;
            return (
                Vector3.Normalize(side) * size,
                Vector3.Normalize(velocity) * size + velocity * (Stretch / 2)
            );
        }
        var (sine, cosine) = MathF.SinCos(turn);
        var right = IsFlat ? Vector3.UnitX : view.Right;
        var up = IsFlat ? Vector3.UnitZ : view.Up;
        return ((right * cosine + up * sine) * size, (up * cosine - right * sine) * size);
    }

    private Vector3 Direction()
    {
        var height = float.Lerp(
            1,
            MathF.Cos(Math.Min(180, Angle) * MathF.PI / 180),
            random.NextSingle()
        );
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var aside = MathF.Sqrt(Math.Max(0, 1 - height * height));
        return new Vector3(cosine * aside, sine * aside, height);
    }

    private Vector3 Inside()
    {
        if (Radius == 0)
            return Vector3.Zero;
        var height = random.NextSingle() * 2 - 1;
        var (sine, cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var aside = MathF.Sqrt(1 - height * height);
        return new Vector3(cosine * aside, height, sine * aside)
            * MathF.Cbrt(random.NextSingle())
            * (IsFlat ? new Vector3(1, 0, 1) : Vector3.One);
    }

    private void Measure()
    {
        if (count == 0)
        {
            bounds = Follows ? default : At(Object.Position);
            return;
        }
        Vector3 min = particles[0].Position,
            max = min;
        for (var i = 1; i < count; i++)
        {
            min = Vector3.Min(min, particles[i].Position);
            max = Vector3.Max(max, particles[i].Position);
        }
        var margin = new Vector3(Size.Max * ramp.Largest * (Follows ? 1 : Scale));
        bounds = Bounds.FromCorners(min - margin, max + margin);
    }

    private static Bounds At(Vector3 place) => new(place, Vector3.Zero);

    private struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Spin;
        public float Shade;
        public int Number;
    }
}
