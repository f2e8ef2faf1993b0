/*
 * Gives a fight's context its four pools and registers by asset family and name what each can
 * lend. Fill does it pool by pool: Make finds or creates the pool on a child of the parent, and
 * Add registers a list of names in it.
 */
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The effects, shells and planes that a fight lends out, as long as somebody watches it.</summary>
public static class FightPools
{
    private const string Target = AssetFamilyName.FIGHTTARGET;
    private const string Effect = AssetFamilyName.UIFX;

    public static void Fill(CommandContext context, SceneObject parent)
    {
        context.effectPool = Make(parent, "EffectPool");
        // The joined pieces are split at spaces later, so each piece but the last must end with
        // one; otherwise two names would run together into one.
        Add(
            context.effectPool,
            Effect,
            "Fx_yulei Fx_paojishuihua Fx_paojitudi Fx_maoyan_small FX_kaipao FX_jianchuanbaozha FX_fangkongpaoji "
                + "Fx_paojishuihua_bbig FX_kaipao_big Fx_maoyan Fx_paojishuihua_small SmallExplosion SubmarineParent Fx_wounds "
                + "SummonBombing SummonBombingSmall"
        );
        Add(
            context.effectPool,
            Target,
            "Fx_feiji_baozha FX_baozha_small fx_gongji_fanwei fx_ship_nuqi fx_baohu fx_miwu"
        );
        context.BulletPool = Make(parent, "BulletPool");
        Add(
            context.BulletPool,
            Target,
            "FX_kaipao_zidan1 FX_kaipao_zidan_big FX_kaipao_support Bomb FX_yulei_zidan FX_fangkongpaoji_local_zidan "
                + "FX_fangkongpaoji_local_zidanblue"
        );
        // A pool may mix families, as each call of Add brings its own.
        Add(context.BulletPool, Effect, "Bomber Boom");
        context.PlanePool = Make(parent, "PlanePool");
        Add(context.PlanePool, Target, "Plane fx_fly_teshu Fighter Torpedo Bombing Scout");
        Add(context.PlanePool, AssetFamilyName.UIFIGHT, "PlaneBlood");
        Add(context.PlanePool, Effect, "air_plane_nu");
        context.BuffNamePool = Make(parent, "BuffNamePool");
        Add(context.BuffNamePool, Target, "HurtValue");
    }

    /// <summary>
    /// Filling again under the same parent reuses the child and its pool instead of adding a second
    /// one.
    /// </summary>
    private static EffectPool Make(SceneObject parent, string name) =>
        (parent.Find(name) ?? new SceneObject(name, parent)).GetOrAdd<EffectPool>();

    private static void Add(EffectPool pool, string family, string names)
    {
        // Names need exactly one space between them, since a double or trailing one would register
        // an empty name.
        foreach (var name in names.Split(' '))
            pool.AddObject(family, name);
    }
}
