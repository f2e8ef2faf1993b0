using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>Why a fight stands still; it goes on when no reason is left.</summary>
[Flags]
public enum FightPause
{
    None = 0,
    Talk = 1,
    Camera = 2,
    StartCell = 4,
    Tutorial = 8,
    QuitBox = 16,
    Ended = 32,
    Demonstration = 64,
}

/// <summary>
/// A fight as it is played, with or without a window: its clock, its chance, all that takes part and the order of
/// a step. The same scene, fleets and orders give the same fight.
/// </summary>
public sealed class Fight
{
    public const int StepMilliseconds = 20;

    private readonly List<CommandTransform> bound = [];

    /// <param name="sceneId">Seeds the fight's chance; 0 counts as 1, as the generator needs a seed.</param>
    public Fight(int sceneId)
    {
        Random.SetSeed(sceneId == 0 ? 1 : sceneId, sceneId == 0 ? 1 : sceneId);
        Context.dataSources = DataSources;
        Context.random = Random;
        Current = this;
    }

    /// <summary>The fight that is being set up or played.</summary>
    public static Fight? Current { get; private set; }

    public CommandContext Context { get; } = new();

    public DataSources DataSources { get; } = new();

    public SARandom Random { get; } = new();

    /// <summary>The root of the tree.</summary>
    public FightCommand Command
    {
        get => Context.fightCommand;
        set => Context.fightCommand = value;
    }

    /// <summary>What comes last in each step, in order: events, order points, skills.</summary>
    public List<CommandBase> Last { get; } = [];

    public FightPause Pauses { get; private set; }

    /// <summary>What is told now comes from within a step.</summary>
    public bool IsStepping { get; private set; }

    public bool IsPaused => Pauses != FightPause.None;

    /// <summary>Raised after each step.</summary>
    public Signal<CommandContext> Stepped { get; } = new();

    public void Pause(FightPause why)
    {
        if (!IsPaused)
            Command?.SetIsStop(true);
        Pauses |= why;
    }

    public void Continue(FightPause why)
    {
        if (!IsPaused)
            return;
        Pauses &= ~why;
        if (!IsPaused)
            Command?.SetIsStop(false);
    }

    /// <summary>Has a node refreshed in every step from now on, until it is removed.</summary>
    public void Bind(CommandTransform node)
    {
        if (node.IsBound)
            return;
        node.IsBound = true;
        bound.Add(node);
    }

    /// <summary>Plays 20 ms. Taps, skills and messages act between steps only.</summary>
    public void Step()
    {
        if (IsPaused)
            return;
        IsStepping = true;
        Context.currentTime += StepMilliseconds;
        Context.fightReplayDetail?.SetCurrentFrame(Context.currentFrame);
        World.Current.AnswerPaths();
        Command.Run(Context);
        Avoidance.Step(StepMilliseconds / 1000f);
        // No collider moves from here on, since the first ray after a move reads all of them again.
        Refresh();
        foreach (var command in Last)
            command.Run(Context);
        Context.currentFrame++;
        IsStepping = false;
        Stepped.Raise(Context);
    }

    /// <summary>Forgets it, so that what is made later belongs to no fight.</summary>
    public void End()
    {
        if (Current == this)
            Current = null;
        bound.Clear();
    }

    private void Refresh()
    {
        var left = 0;
        // What is bound by a refresh takes part from the next step on, as it hasn't run yet.
        for (var i = 0; i < bound.Count; i++)
        {
            var node = bound[i];
            if (node.IsRemove)
                continue;
            if (!node.IsStop && node.FrameContext != null)
                try
                {
                    node.RefreshWithContext();
                }
                catch (Exception failure)
                {
                    DebugHelp.LogException(failure, "A step of {0}", node.GetType().Name);
                }
            bound[left++] = node;
        }
        bound.RemoveRange(left, bound.Count - left);
    }
}
