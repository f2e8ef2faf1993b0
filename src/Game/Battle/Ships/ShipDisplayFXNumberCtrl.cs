using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Ships;

/// <summary>Shows where shells strike a ship, but only so many explosions at a time; the others are only heard.</summary>
public sealed class ShipDisplayFXNumberCtrl
{
    private const float Seconds = 3;

    private readonly List<SceneObject> shown = [];

    public int limitBeAttackedFXNumber { get; private set; } = 2;

    public int currentBeAttackDisplayFX { get; private set; }

    /// <summary>For scripts: shows as many as the game's settings say.</summary>
    public void InitDisplayFXNumber() =>
        (limitBeAttackedFXNumber, currentBeAttackDisplayFX) = (
            ProfileSettingEx.Instance.iLimitShipBeAttackFXNumber,
            0
        );

    public void PlayBeAttackFX(
        Vector3 position,
        CommandContext context,
        SceneObject ship,
        ushort replayID
    )
    {
        if (context.effectPool is not { } pool)
        {
            Record(context, replayID, position);
            return;
        }
        var at = ship;
        if (currentBeAttackDisplayFX < limitBeAttackedFXNumber)
        {
            if (pool.GetTransform("FX_baozha_small") is not { } explosion)
                return;
            explosion.Position = position;
            explosion.SetParent(ship);
            currentBeAttackDisplayFX++;
            shown.Add(explosion);
            pool.Despawn(explosion, Seconds, () => ResetCallBack(explosion));
            at = explosion;
        }
        Record(context, replayID, position);
        OrbekCore.Instance.GetAudioManager()?.PlayAudioClipByEventChorda(at, "Main_cannon_hit");
    }

    /// <summary>The ship's object ends: the explosions on it go on without it.</summary>
    public void LetGo()
    {
        foreach (var explosion in shown)
            if (!explosion.IsGone())
                explosion.SetParent(null);
    }

    private static void Record(CommandContext context, ushort replayID, Vector3 position) =>
        context.fightReplayDetail?.AddEffectObject(
            FightEffectType.HitShip,
            replayID,
            position,
            Vector3.Zero,
            false
        );

    private void ResetCallBack(SceneObject explosion)
    {
        shown.Remove(explosion);
        currentBeAttackDisplayFX = Math.Max(0, currentBeAttackDisplayFX - 1);
    }
}
