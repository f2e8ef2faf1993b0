namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// A node of a fight's command tree. A step runs it and all below it, in the order in which they were added.
/// </summary>
public class CommandBase
{
    private readonly List<CommandBase> commandList = [];

    /// <summary>Stands still, with all below it.</summary>
    public bool IsStop;

    public int ConfigID;

    /// <summary>The number of its ship in the fight.</summary>
    public int ShipUid;

    /// <summary>Who launched it, for the tally of damage: 1 a ship, 2 a building.</summary>
    public int iRecordingLauncherType;

    /// <summary>The row of the ship or building that launched it.</summary>
    public int LauncherType;

    public CommandBase? CommandOwner;
    public int CurrentIndex;

    /// <summary>Has left the fight; what it still shows is only a picture.</summary>
    public bool IsRemove;

    protected List<CommandBase> RemoveList { get; } = [];

    public List<CommandBase> CommandList => commandList;

    public virtual void Run(CommandContext context)
    {
        if (commandList.Count == 0 || IsStop)
            return;
        ExecuteRemove();
        // What is added while it runs still takes part in this step.
        for (var i = 0; i < commandList.Count; i++)
            commandList[i].Run(context);
    }

    public virtual void SetRemove() => IsRemove = true;

    public virtual void SetIsStop(bool isStop)
    {
        IsStop = isStop;
        for (var i = 0; i < commandList.Count; i++)
            commandList[i].SetIsStop(isStop);
    }

    public void AddCommand(CommandBase command)
    {
        command.SetCommandOwner(this);
        commandList.Add(command);
    }

    /// <summary>Marks it as gone; it leaves the list before the next step.</summary>
    public void RemoveCommand(CommandBase command)
    {
        command.SetRemove();
        RemoveList.Add(command);
    }

    public void SetCommandOwner(CommandBase? owner) => CommandOwner = owner;

    public void RemoveFromOwner()
    {
        if (CommandOwner == null)
            return;
        SetRemove();
        CommandOwner.RemoveCommand(this);
    }

    public void ExecuteRemove()
    {
        foreach (var command in RemoveList)
            commandList.Remove(command);
        RemoveList.Clear();
    }
}
