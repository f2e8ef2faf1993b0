using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buildings;

public abstract class BuildingStateBase(int id, BuildingBase building)
    : State<BuildingBase>(id, building);

public sealed class BuildingStateIdle(BuildingBase building)
    : BuildingStateBase(StateID.BuildingIdle, building)
{
    public override bool OnEvent(int evt, CommandContext? context)
    {
        if (evt != StateEvent.BuildingBreakDown)
            return false;
        Machine!.TranslateToState(evt, context);
        return true;
    }
}

/// <summary>The last one.</summary>
public sealed class BuildingStateBreakDown(BuildingBase building)
    : BuildingStateBase(StateID.BuildingBreakDown, building)
{
    public override void Enter(CommandContext? context) => Owner.BreakDown(context!);

    public override bool OnEvent(int evt, CommandContext? context) => true;
}
