/*
 * Flies one plane through two phases, a dive towards endPosition and a climb away at half the
 * speed. Each call of RefreshWithContext flies one step, after Record has registered the plane
 * with the replay if there is one. InitEndPosition switches phases once and replaces the start,
 * end and distance with those of the climb. The owner hears of the switch through StartAction and
 * of the end through EndAction, both optional.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Skills;

/// <summary>A dive bomber: steeply down for half its way, then it pulls out to its side and climbs off.</summary>
public sealed class DivePlaneCommand : Projectile
{
    private const float Speed = 1500;
    private const float Steepest = 75;
    private const float NoseUp = -10;
    private const float Climb = 200;

    private readonly int index;
    /// <summary>
    /// Start, end and distance describe the current leg and must change together, since the end of
    /// the climb is found from startPosition and distance.
    /// </summary>
    private Vector3 startPosition;
    private Vector3 endPosition;
    private float distance;
    private bool isInitMoveEnd;
    private bool isAddReplay;
    private ushort replayId;

    public DivePlaneCommand(Vector3 start, Vector3 end, int index, CommandContext context)
        : base(start)
    {
        this.index = index;
        (startPosition, endPosition) = (start, end);
        distance = Vector3.Distance(start, end);
        Heading = Course.Facing(end - start, Heading);
        var plane = context.PlanePool?.GetTransform("Plane");
        plane?.LocalScale = new Vector3(3);
        Flock.ShowModel(plane, "Bomber01");
        Show(plane);
    }

    /// <summary>Called when it pulls out.</summary>
    public Action? StartAction { get; init; }

    /// <summary>Called when it is gone.</summary>
    public Action? EndAction { get; init; }

    private Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Heading);

    public override void RefreshWithContext()
    {
        var context = FrameContext!;
        Record(context);
        var seconds = context.millisecondPerFrame / 1000f;
        // Without the flag the climb, whose new end is far ahead, would pass the halfway test
        // again and dive.
        if (!isInitMoveEnd && Course.Flat(endPosition, Position) / distance >= 0.5f)
        {
            // Steepest at the start and flatter as the end comes nearer: with 2000 of 3000 left,
            // 75 * 2000 / 3000 gives 50 degrees.
            var dive = Steepest * Vector3.Distance(endPosition, Position) / distance;
            var heading = Course.Facing(endPosition - Position, Heading);
            Fly(heading * Angles.ToRotation(new Vector3(dive, 0, 0)), Speed * seconds);
        }
        else
        {
            if (!isInitMoveEnd)
                InitEndPosition(context);
            var wanted = Course.Facing(endPosition - Position, Heading);
            // Only the yaw of the turn is kept, as the pitch is fixed at NoseUp. The factor holds
            // per step, not per second, so shorter steps turn the plane faster.
            var yaw = Course.Heading(Quaternion.Slerp(Heading, wanted, 0.1f));
            Fly(Angles.ToRotation(new Vector3(NoseUp, yaw, 0)), Speed / 2 * seconds);
            // The margin is two steps at climbing speed: 75 units for a step of 50 ms, in which
            // the plane flies 37.5.
            if (distance - Course.Flat(startPosition, Position) <= Speed * seconds)
                Destroy(context);
        }
        if (replayId != 0)
            context.fightReplayDetail?.AddObjectDetail(replayId, Position, Heading);
    }

    private void Fly(Quaternion heading, float way)
    {
        Heading = heading;
        MoveTo(Position + Forward * way);
    }

    /// <summary>Planes turn off to both sides in turn.</summary>
    private void InitEndPosition(CommandContext context)
    {
        isInitMoveEnd = true;
        var turn = context.random.Range(5, 15) * (index % 2 == 0 ? 1 : -1);
        endPosition = Position + Course.Turn(Forward, turn) * (distance / 2);
        endPosition.Y = Position.Y + Climb;
        distance = Vector3.Distance(Position, endPosition);
        startPosition = Position with { Y = endPosition.Y };
        StartAction?.Invoke();
    }

    private void Record(CommandContext context)
    {
        if (isAddReplay)
            return;
        // Set before the recorder is looked for, so a plane whose first step has none stays
        // unrecorded and keeps replayId 0.
        isAddReplay = true;
        if (context.fightReplayDetail is not { } recorder)
            return;
        replayId = recorder.GetReplayID();
        recorder.CreateNewObject(
            ReplayItemType.DivePlane,
            replayId,
            0,
            0,
            false,
            false,
            0,
            0,
            0,
            0,
            0
        );
    }

    private void Destroy(CommandContext context)
    {
        context.fightReplayDetail?.DestroyObject(replayId, false, true);
        // The plane leaves before EndAction, which for the last plane of a dive removes the whole
        // run.
        Leave(context, 0);
        EndAction?.Invoke();
    }
}
