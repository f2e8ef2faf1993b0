using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>Fire, smoke, splashes and sounds of a fight: looks only, for those who watch.</summary>
public static class FightEffects
{
    /// <summary>Shows an effect for some seconds, and has it recorded when it has a row of its own there.</summary>
    public static SceneObject? Play(
        CommandContext context,
        string name,
        Vector3 at,
        Quaternion turn,
        float seconds,
        int record = 0
    )
    {
        if (record != 0)
            context.fightReplayDetail?.AddEffectObject(
                record,
                -1,
                at,
                Angles.FromRotation(turn),
                false
            );
        if (context.effectPool?.GetTransform(name) is not { } effect)
            return null;
        effect.PlaceAt(at, turn);
        context.effectPool.Despawn(effect, seconds);
        return effect;
    }

    public static void Sound(SceneObject? at, string name)
    {
        if (!at.IsGone())
            SoundManager.PlaySoundEffect(at, Vector3.Zero, name, 1, 1, false);
    }

    /// <summary>A sound that is heard in some of a hundred cases only, so that not every plane speaks up.</summary>
    public static bool SoundAtTimes(SceneObject? at, string name, int chance)
    {
        if (at.IsGone() || Dice.Shared.Next(100) > chance)
            return false;
        Sound(at, name);
        return true;
    }
}
