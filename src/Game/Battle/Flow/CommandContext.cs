using Saltmere.Core.Fights;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Guild;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// What all nodes of a fight share. The fight fills it before each step; nothing in it may depend on frames,
/// pictures or taps, but for the pools, which are empty when nobody watches.
/// </summary>
public sealed class CommandContext
{
    /// <summary>The number of the step, from 0.</summary>
    public int currentFrame;

    /// <summary>The fight's clock in milliseconds: steps times their length.</summary>
    public int currentTime;

    /// <summary>How far a step leads, in milliseconds.</summary>
    public int millisecondPerFrame = Fight.StepMilliseconds;

    public int standardTime = Fight.StepMilliseconds;

    public DataSources dataSources = null!;

    /// <summary>The one source of chance for everything that counts. The order of draws is part of the fight.</summary>
    public SARandom random = null!;

    public EffectPool? effectPool;
    public EffectPool? BulletPool;
    public EffectPool? PlanePool;
    public EffectPool? BuffNamePool;

    public FightCommand fightCommand = null!;

    /// <summary>Hears what happens; most fights aren't recorded.</summary>
    public FightReplayDetail? fightReplayDetail;

    /// <summary>Who shows the fight; none without a window.</summary>
    public IFightScreen? screen;

    /// <summary>The route that a campaign's stage lays down for the player's ships.</summary>
    public ShipOrderMovePointManager? ShipOrderMovePointManager;

    /// <summary>The skills of the player, and what they have released.</summary>
    public FightSkills? Skills;

    /// <summary>How often he used each.</summary>
    public SkillConsume? skillConsume => Skills?.SkillConsume;

    public DamageTally damage { get; } = new();

    /// <summary>Counts what each player does; only in fights of guilds.</summary>
    public GuildFightResultData? guildFightResultData;

    /// <summary>The missions that the player sees.</summary>
    public FightConditionManager? FightConditionManager;

    /// <summary>Where numbers of lost hit points and names of buffs are shown.</summary>
    public SceneObject? HurtValueParent;
    public SceneObject? BuffNameParent;
}
