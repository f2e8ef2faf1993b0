using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle;

/// <summary>The effects, shells and planes that a fight lends out.</summary>
public sealed partial class FightReplayManager
{
    private static readonly (string Family, string Names)[] Effects =
    [
        (
            AssetFamilyName.UIFX,
            "Fx_yulei Fx_paojishuihua Fx_paojitudi Fx_maoyan_small FX_kaipao FX_jianchuanbaozha FX_fangkongpaoji "
                + "Fx_paojishuihua_bbig"
        ),
        (AssetFamilyName.FIGHTTARGET, "Fx_feiji_baozha PlaneCrash FX_baozha_small"),
        (
            AssetFamilyName.UIFX,
            "SummonBombing FX_kaipao_big Fx_maoyan SummonBombingSmall Fx_paojishuihua_small SmallExplosion"
        ),
        (AssetFamilyName.FIGHTTARGET, "fx_gongji_fanwei fx_ship_nuqi fx_baohu fx_miwu"),
    ];

    private static readonly (string Family, string Names)[] Bullets =
    [
        (
            AssetFamilyName.FIGHTTARGET,
            "FX_kaipao_zidan1 FX_kaipao_zidan_big Bomb FX_yulei_zidan FX_kaipao_support BulletEmpty "
                + "FX_fangkongpaoji_local_zidan FX_fangkongpaoji_local_zidanblue"
        ),
        (AssetFamilyName.UIFX, "Boom"),
    ];

    private static readonly (string Family, string Names)[] Planes =
    [
        (AssetFamilyName.FIGHTTARGET, "Plane"),
        (AssetFamilyName.UIFIGHT, "PlaneBlood"),
        (AssetFamilyName.FIGHTTARGET, "Bombing Fighter Scout Torpedo PlaneEmpty fx_fly_teshu"),
        (AssetFamilyName.UIFX, "air_plane_nu"),
        (AssetFamilyName.FIGHTTARGET, "SquadronEmpty"),
    ];

    private void InitSpawnPool(CommandContext context)
    {
        context.effectPool = Fill("Effect/EffectPool", Effects);
        context.BulletPool = Fill("Effect/BulletPool", Bullets);
        context.PlanePool = Fill("Effect/PlanePool", Planes);
        context.BuffNamePool = Fill(
            "Effect/BuffNamePool",
            [(AssetFamilyName.FIGHTTARGET, "HurtValue")]
        );
    }

    private EffectPool? Fill(string path, (string Family, string Names)[] entries)
    {
        var pool = Object.World.Find(path)?.Get<EffectPool>();
        foreach (var (family, names) in entries)
        foreach (var name in names.Split(' '))
            pool?.AddObject(family, name);
        return pool;
    }
}
