using System.Numerics;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// Flies a squadron: out over the deck, on its mission, and away for good when there is no deck left. Its kinds add
/// the mission.
/// </summary>
public abstract class AirMoveCommand : CommandTransform
{
    /// <summary>How far ahead a squadron without a deck vanishes.</summary>
    private const float EscapeDistance = 2000;

    private bool isEscaping;
    private Vector3 takeOffPoint;

    protected AirMoveCommand(CommandTransform owner, SquadronBase selfSquadron, float speed)
    {
        Owner = owner;
        SelfSquadron = selfSquadron;
        Speed = speed;
        AiPath = selfSquadron.AiPath;
        Deck = selfSquadron.PlaneCommand.Deck;
        selfSquadron.Position = Deck.Mid;
        selfSquadron.Rotation = owner.Rotation;
        Fight.Current?.Bind(this);
    }

    public float Speed { get; }
    public CommandTransform Owner { get; }
    public SquadronBase SelfSquadron { get; }
    public SquadronAIPath AiPath { get; }

    /// <summary>It has left the deck over the bow.</summary>
    public bool IsGoToHead { get; private set; }

    /// <summary>It has climbed out and flies its mission.</summary>
    public bool IsTakeOff { get; private set; }

    internal Deck Deck { get; }

    /// <summary>Near enough to the point where it escapes.</summary>
    protected virtual float EscapeReach => 10;

    /// <summary>Heads for the take-off point where that is now, not where it was when it left the deck.</summary>
    protected virtual bool FollowsDeck => true;

    protected Vector3 Here => SelfSquadron.Position;

    public override void RefreshWithContext()
    {
        if (SelfSquadron.IsRemove)
            return;
        var context = FrameContext!;
        if (Targets.IsGone(Owner))
            RunToCrash(context);
        else
            Move(context);
    }

    public float GetSpeed(float speed) => speed;

    /// <summary>What it does in a step while there is a deck to return to.</summary>
    protected abstract void Move(CommandContext context);

    /// <summary>Turns the squadron toward a direction; one without length leaves it as it is.</summary>
    protected abstract void RotateTowards(Vector3 direction, CommandContext context);

    /// <summary>It has reached the height where its mission begins.</summary>
    protected virtual void OnTakenOff(CommandContext context) { }

    /// <summary>How far it flies in a step.</summary>
    protected float StepLength(CommandContext context) =>
        GetSpeed(Speed) * context.millisecondPerFrame / 1000;

    protected void GotoHead(CommandContext context)
    {
        if (!Reaches(Deck.Head, context))
        {
            FlyTo(Deck.Head, context);
            return;
        }
        takeOffPoint = Deck.TakeOff;
        IsGoToHead = true;
    }

    protected void TakeOff(CommandContext context)
    {
        if (FollowsDeck)
            takeOffPoint = Deck.TakeOff;
        if (!Reaches(takeOffPoint, context))
        {
            FlyTo(takeOffPoint, context);
            return;
        }
        SelfSquadron.RefreshOffset();
        IsTakeOff = true;
        OnTakenOff(context);
    }

    protected bool Reaches(Vector3 point, CommandContext context) =>
        Vector3.Distance(Here, point) <= StepLength(context);

    /// <summary>Straight to a point.</summary>
    protected void FlyTo(Vector3 point, CommandContext context) => Fly(point - Here, context);

    protected void Fly(Vector3 way, CommandContext context)
    {
        var direction = Course.Unit(way);
        RotateTowards(direction, context);
        SelfSquadron.Position += direction * StepLength(context);
    }

    /// <summary>Ahead, turning to where its way leads.</summary>
    protected void FlyPath(CommandContext context)
    {
        AiPath.TrySearchPath(context);
        var direction = Course.Unit(AiPath.CalculateVelocity(Here, context));
        RotateTowards(AiPath.TargetDirection, context);
        SelfSquadron.Position += direction * StepLength(context);
    }

    /// <summary>Without a deck it flies off and vanishes.</summary>
    private void RunToCrash(CommandContext context)
    {
        if (!isEscaping)
        {
            isEscaping = true;
            var ahead = Vector3.Transform(Vector3.UnitZ, SelfSquadron.Rotation);
            AiPath.Goal = (Here + ahead * EscapeDistance) with { Y = 0 };
            AiPath.TurningSpeed = 0.8f;
        }
        if (Course.Flat(Here, AiPath.Goal!.Value) <= EscapeReach)
            SelfSquadron.Crash(context);
        else
            FlyPath(context);
    }
}
