/*
 * Arms a ship from the server's JSON in one pass that InitOutfit leads. Equipment and buffs come
 * first, then planes, because what they yield is bundled into GunGains and handed to every gun and
 * tube. Main guns, secondary guns and torpedo tubes follow, each made from its list entry,
 * improved by sailor buffs and technology, and added to GunList or TorpedoList. MinRange is shared
 * along the way: main guns and tubes lower it, and the torpedo step also reads it, so the order of
 * the steps matters.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Ships;

/// <summary>How her guns, tubes and planes are made and mounted, with all that makes them better.</summary>
public abstract partial class ShipBase
{
    /// <summary>Guns are shown larger than they are, or nobody would see them train.</summary>
    private const float GunScale = 1.5f;

    /// <summary>What the ship adds to each gun.</summary>
    protected readonly record struct GunGains(
        EquipGainData Equipment,
        float Gap,
        int Hit,
        float Range
    );

    /// <summary>All that she fights with.</summary>
    protected void InitOutfit(
        JsonData json,
        JsonData? fixBuff,
        CommandContext context,
        int type,
        int skin
    )
    {
        // Equipment goes in first because it also changes ShipData, whose Reload the planes read
        // further on.
        var equipment = InitEquip(json["equip_list"]);
        BuffManager.InitStaticCaptainBuff();
        // Must run before any weapon is made: AddCrew and InitTorpedo ask BuffManager for the
        // sailors' buffs.
        BuffManager.Init(
            this,
            JsonUtil.GetJsonObject(json, "captain"),
            JsonUtil.GetJsonArray(json, "sailor_list"),
            fixBuff,
            context
        );
        // Building this also launches the planes, since InitPlane sets PlaneCommand as a side
        // effect. The summed range goes to guns and tubes alike: equipment worth 5 and planes
        // worth 10 give each weapon 15.
        var gains = new GunGains(
            equipment,
            JsonUtil.GetFloat(json, "gun_speed", 0),
            JsonUtil.GetInt32(json, "gun_hit", 0),
            equipment.AttackRange + InitPlane(json["plane_list"], context, type)
        );
        // Main guns must come before torpedoes, because InitTorpedo takes a MinRange other than
        // zero as the sign that ranges were already noted.
        InitMainGun(json["main_gun_id_list"], Damage("main_gun_damage"), gains, context, skin);
        InitSecondaryGun(json["secondary_gun_id_list"], Damage("secondary_gun_damage"), gains);
        InitTorpedo(json["torpedo_list"], Damage("torpedo_damage"), gains);

        int Damage(string key) => JsonUtil.GetInt32(json, key, 0);
    }

    /// <summary>
    /// Each item counts twice: once in the ship's own values, once in the sum that is passed to her
    /// weapons. No list gives gains to which nothing was added.
    /// </summary>
    public EquipGainData InitEquip(JsonData? list)
    {
        var gains = new EquipGainData();
        foreach (var item in Items(list))
        {
            ShipData.AddEquipData(item);
            gains.AddGain(item);
        }
        return gains;
    }

    /// <summary>Answers by how much her planes lengthen the reach of her guns.</summary>
    public virtual float InitPlane(JsonData? planes, CommandContext context, int type)
    {
        // Without planes PlaneCommand is left as it was and no squadron joins the team.
        if (planes is not { Count: > 0 })
            return 0;
        PlaneCommand = new PlaneCommand(this, ShipData.Reload, IsEnemy, type);
        PlaneCommand.InitPlaneData(planes, false);
        ShipTeam.AddSquadron(PlaneCommand);
        return PlaneCommand.AttackRange;
    }

    /// <summary>
    /// Runs a value through the team's technology for this ship's type; callers nest it, so one
    /// technology works on the result of another.
    /// </summary>
    public float HandleGunAddition(int type, float value) =>
        ShipTeam.TechnologyAddition.GetShipAddition(ShipData.shipType, type, value);

    /// <summary>Puts a turret on each mount that is named; a gun without a mount or a row is left ashore.</summary>
    protected void InitMainGun(
        JsonData? guns,
        int damage,
        in GunGains gains,
        CommandContext context,
        int skin
    )
    {
        var look = ConfigManager.GetInstance().ShipSkin().GetItem(skin);
        foreach (var entry in Items(guns))
        {
            var place = JsonUtil.GetInt32(entry, "position", 0);
            // The checks run in order, so a gun is made only once its mount and row are found.
            // Position 2 looks for "MainGun02"; an entry without a position looks for "MainGun00".
            if (
                ShipObject?.Find($"MainGun0{place}") is not { } mount
                || ConfigGunService.Instance.GetGunInfo(JsonUtil.GetInt32(entry, "type", 0))
                    is not { } row
                || MakeGun(entry, true, damage, gains) is not { } gun
            )
                continue;
            // A skin of type 1 brings its own gun model at its own size. Otherwise a row scale of
            // 0.8 gives 1.5 * 0.8 = 1.2.
            var scale = look is { Type: 1 } ? 1 : GunScale * Row.GunScale;
            var model = look is { Type: 1 } ? look.GunModelLow : row.BattleModel;
            var turret =
                AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, model)
                ?? new SceneObject("Gun");
            turret.LocalScale *= scale;
            turret.SetParent(mount, keepWorld: false);
            gun.SceneObject = turret;
            AddCrew(gun);
            gun.ArtilleryData.AddEquipGainData(gains.Equipment);
            var data = gun.ArtilleryData;
            // Crew and equipment have been applied by now, so technology works on the range they
            // leave. Fractions are kept here, unlike for secondary guns.
            data.AttackRange = HandleGunAddition(
                TechnologyAdditionType.CruiserMainGunRange,
                HandleGunAddition(TechnologyAdditionType.BattleShipMainGunRange, data.AttackRange)
            );
            data.Speed = HandleGunAddition(TechnologyAdditionType.CruiserMainGunSpeed, data.Speed);
            NoteRange(data.AttackRange);
            GunList.Add(gun);
            // Only the recording is skipped; the gun is already in the list.
            if (context.fightReplayDetail is not { } recorder)
                continue;
            gun.SetReplayID(recorder.GetReplayID());
            recorder.CreateGunObject(ReplayItemType.ShipGun, gun.ReplayID, row.Id, scale);
        }
    }

    /// <summary>Secondary guns are part of the ship's model; they take its mounts in order.</summary>
    protected void InitSecondaryGun(JsonData? guns, int damage, in GunGains gains)
    {
        var place = 0;
        foreach (var entry in Items(guns))
        {
            // The count rises even when an entry is skipped, so the second entry looks for
            // "SecondaryGun02" whether or not the first gave a gun.
            if (
                ShipObject?.Find($"SecondaryGun0{++place}") is not { } mount
                || MakeGun(entry, false, damage, gains) is not { } gun
            )
                continue;
            gun.SceneObject = mount;
            AddCrew(gun);
            gun.ArtilleryData.AddEquipGainData(gains.Equipment);
            var data = gun.ArtilleryData;
            // The value is cut before each of the two technologies: 10.9 enters the first as 10,
            // and its result is cut again for the second. Secondary ranges don't touch MinRange.
            data.AttackRange = HandleWhole(
                TechnologyAdditionType.BattleShipSecondGunRange,
                HandleWhole(TechnologyAdditionType.CruiserShipSecondGunRange, data.AttackRange)
            );
            data.Speed = HandleWhole(TechnologyAdditionType.BattleShipSecondGunSpeed, data.Speed);
            GunList.Add(gun);
        }
    }

    protected void InitTorpedo(JsonData? tubes, int damage, in GunGains gains)
    {
        // Read before the loop, because the first launcher's NoteRange changes MinRange.
        var hasMainGuns = MinRange != 0;
        foreach (var entry in Items(tubes))
        {
            var launcher = new TorpedoCommand(
                this,
                entry,
                1,
                IsEnemy,
                damage,
                gains.Gap,
                gains.Hit,
                gains.Range
            )
            {
                LauncherType = ConfigID,
            };
            var data = launcher.ArtilleryData;
            // Notes the range as it is before sailor buffs and technology.
            NoteRange(data.AttackRange);
            foreach (var buff in TorpedoBuffs)
                data.SuperimposedBuff(BuffManager.GetSailorBuffData(buff));
            data.AttackRange = HandleWhole(
                TechnologyAdditionType.ChaserTorpedoRange,
                data.AttackRange
            );
            data.Speed = HandleWhole(TechnologyAdditionType.ChaserTorpedoRange, data.Speed);
            data.AttackInterval = HandleWhole(
                TechnologyAdditionType.ChaserTropedoTime,
                data.AttackInterval
            );
            if (!hasMainGuns)
                NoteRange(data.AttackRange);
            // Adds one handler per launcher, so each of them hears of ships entering radar range.
            enterRarderDelegate += launcher.EnterRadarRange;
            TorpedoList.Add(launcher);
        }
    }

    private static readonly int[] GunBuffs =
    [
        SailorBuffType.GunLoadingTime,
        SailorBuffType.GunHit,
        SailorBuffType.GunStrike,
    ];

    private static readonly int[] TorpedoBuffs =
    [
        SailorBuffType.TorpedoLoadingTime,
        SailorBuffType.TorpedoHit,
        SailorBuffType.TorpedoStrike,
    ];

    /// <summary>
    /// Null or anything but an array counts as empty, so callers loop without checks of their own.
    /// </summary>
    private static IReadOnlyList<JsonData> Items(JsonData? list) =>
        list is { IsArray: true } ? list.Items : [];

    /// <summary>
    /// Passes on null when the factory makes no gun; both callers then skip the entry.
    /// </summary>
    private GunBase? MakeGun(JsonData entry, bool isMain, int damage, in GunGains gains)
    {
        var gun = GunFactory.CreateGun(
            this,
            entry,
            IsEnemy,
            isMain,
            damage,
            gains.Gap,
            gains.Hit,
            gains.Range
        );
        gun?.LauncherType = ConfigID;
        gun?.SetAttackDelegate(GunAttack);
        return gun;
    }

    private void AddCrew(GunBase gun)
    {
        foreach (var buff in GunBuffs)
            gun.ArtilleryData.SuperimposedBuff(BuffManager.GetSailorBuffData(buff));
    }

    /// <summary>These technologies count whole units only.</summary>
    private float HandleWhole(int type, float value) => HandleGunAddition(type, (int)value);

    /// <summary>
    /// Keeps the shortest range, with zero meaning none noted yet: 90, 70, 80 leave 70.
    /// </summary>
    private void NoteRange(float range)
    {
        if (MinRange == 0 || MinRange > range)
            MinRange = range;
    }
}
