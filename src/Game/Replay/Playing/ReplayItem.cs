/*
 * Builds and moves the picture of one recorded object. The constructor has ReplayTransformFactory
 * choose a loader by iReplayItemType; ships, planes and buildings also get a bar, which Hang keeps
 * together with the function that sets it. After that the caller plays the record: Run places the
 * item at a sample, Approach fills the steps up to the next one, Hurt changes bars and shows
 * numbers, and Destroy ends it for good. A missing row or model leaves Transform null, and each of
 * these methods copes with that.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Replay;

/// <summary>
/// A recorded ship, squadron, building or gun. It decides nothing: where it is, what hits it and when it ends, the
/// recording says.
/// </summary>
public sealed class ReplayItem
{
    private readonly CommandContext context;
    /// <summary>
    /// Sets the item's own bar to a share, where 1 is full. It stays null for kinds without a bar,
    /// and Hurt then skips it.
    /// </summary>
    private Action<float>? setBlood;
    /// <summary>
    /// Never goes back to false; from then on Run, Approach and a second Destroy do nothing.
    /// </summary>
    private bool isEnded;

    /// <param name="context">Has the pools and the parent of bars and numbers.</param>
    public ReplayItem(ReplayObjectData data, CommandContext context)
    {
        this.context = context;
        (ID, ReplayID, iReplayItemType) = (data.ID, data.ReplayID, data.iReplayItemType);
        IsEnemy = data.IsEnemy;
        // Has to come last, since the loaders read the context, ID and IsEnemy set above.
        Transform = ReplayTransformFactory(data);
    }

    /// <summary>Its row in the table of its kind.</summary>
    public int ID { get; }

    public int ReplayID { get; }

    /// <summary>One of <see cref="ReplayItemType"/>.</summary>
    public int iReplayItemType { get; }

    public bool IsEnemy { get; }

    /// <summary>
    /// Set while the ship is loaded, so it stays false for other kinds and for a ship without a
    /// row.
    /// </summary>
    public bool IsCarrier { get; private set; }

    /// <summary>It has come, and hasn't ended yet.</summary>
    public bool IsPresent => !isEnded && Transform is { IsActive: true };

    /// <summary>What shows it; none for what has no row.</summary>
    public SceneObject? Transform { get; }

    /// <summary>The bar that hangs over it.</summary>
    public SceneObject? Blood { get; private set; }

    /// <summary>Where effects of a captain's buffs hang on a ship.</summary>
    public SceneObject? BuffEffect { get; private set; }

    /// <summary>Goes to where it was in a step.</summary>
    public void Run(ReplayData data)
    {
        if (isEnded || Transform.IsGone())
            return;
        // What moves was made inactive, so the first sample makes it appear, and IsPresent holds
        // from here on. Its bar comes with it.
        Transform.SetActive(true);
        Transform.PlaceAt(data.Position, data.Rotation);
        Blood?.SetActive(true);
    }

    /// <summary>Covers a step's part of the way to where it was seen next.</summary>
    /// <param name="steps">In which it gets there, with this one.</param>
    public void Approach(ReplayData next, int steps)
    {
        if (!IsPresent || Transform.IsGone())
            return;
        // Takes a share of the way that is still left, so steps has to fall by one with each call
        // to give an even pace. Over 90 units, 3 steps cover 30, then 2 cover half of 60, then 1
        // covers the last 30. It must be at least 1.
        var part = 1f / steps;
        Transform.PlaceAt(
            Vector3.Lerp(Transform.Position, next.Position, part),
            Quaternion.Slerp(Transform.Rotation, next.Rotation, part)
        );
    }

    /// <param name="bloodControl">The bars of the sides.</param>
    public void Hurt(ReplayHurtData data, BloodControl? bloodControl)
    {
        var colour = HurtValueFontManager.GetColorByWeaponType(data.WeaponType);
        var size = HurtValueFontManager.GetSizeByWeaponType(data.WeaponType);
        var change = data.Hurt.ToString(CultureInfo.InvariantCulture);
        // For a ship the sign of Hurt decides: below 0 is damage, above 0 is repair. Kinds without
        // a case, such as guns and islands, show nothing.
        switch (iReplayItemType)
        {
            case ReplayItemType.Building:
                ChangeHp();
                Show(change, HurtValueFrontType.Num, colour, size);
                break;
            // A squadron changes only its own bar; the bars of the sides stay as they are.
            case ReplayItemType.Plane:
                setBlood?.Invoke(data.Percent);
                break;
            case ReplayItemType.Ship when data.Hurt < 0:
                Show(change, HurtValueFrontType.Num, colour, size);
                ChangeHp();
                break;
            case ReplayItemType.Ship when data.Hurt > 0:
                Show(
                    "+" + change,
                    HurtValueFrontType.Other,
                    HurtValueColorType.Green,
                    HurtValueSizeType.Size22
                );
                ChangeHp();
                break;
            // The cases above take every loss and gain, so this one is for a hit of 0. A miss goes
            // before a shot that didn't break through, and with neither flag nothing shows.
            case ReplayItemType.Ship when data.IsMiss || data.IsNotBreakDown:
                Show(
                    Localization.Instance.GetString(
                        data.IsMiss ? Language.GUN_MISS : Language.NOT_BREAK_DOWN
                    ),
                    HurtValueFrontType.Other,
                    HurtValueColorType.Write,
                    HurtValueSizeType.Size16
                );
                break;
        }

        // The item's bar is set to the recorded share, not counted down, so errors can't add up.
        // The side's bar gets TruthHurt, which is a value apart from the Hurt in the number.
        void ChangeHp()
        {
            setBlood?.Invoke(data.Percent);
            bloodControl?.ChangeHp(data.TruthHurt, IsEnemy);
        }
    }

    /// <param name="hull">The ship that goes down with this gun.</param>
    public void Destroy(ReplayDestroyData data, ReplayItem? hull)
    {
        if (isEnded)
            return;
        // Set before the picture is looked at, so the item also counts as ended when it has none
        // or has lost it.
        isEnded = true;
        if (!Blood.IsGone())
            Blood.Destroy();
        if (Transform.IsGone())
            return;
        // Stops the glide before the hull or ShipSink takes over the movement.
        Transform.Get<StepGlide>()?.DestroyNow();
        // As a child of the hull the gun goes down with it and needs no removal of its own. If the
        // hull has already gone, the gun is hidden and destroyed below like other items.
        if (hull is { Transform: { } sinking } && !sinking.IsGone())
        {
            Transform.SetParent(sinking);
            return;
        }
        if (iReplayItemType == ReplayItemType.Ship)
        {
            // The flag rules only the sound of the side; the explosion is heard either way.
            if (data.IsPlaySound)
                Sound(IsEnemy ? "EnemyShipSunk" : "MyShipSunk");
            Sound("Ship_boom");
            // The ship is neither hidden nor destroyed here, as it has to stay visible while it
            // sinks.
            Transform.Add<ShipSink>();
            return;
        }
        // The ruins are an object of their own, so they stay when the building is removed.
        if (iReplayItemType == ReplayItemType.Building)
            AddRuins(Transform.Position);
        Transform.SetActive(false);
        Transform.Destroy(0.1f);
    }

    /// <summary>For scripts: the template of a kind of squadron. Recorded planes bring their own model.</summary>
    public static string GetPlaneModel(int planeType, bool isEnemy) =>
        planeType switch
        {
            PlaneType.Fighter => "Fighter",
            PlaneType.Torpedo => "Torpedo",
            PlaneType.Bombing => "Bombing",
            _ => "Scout",
        };

    /// <summary>
    /// A missing row or an empty name in it ends as null here, so callers can pass on what they
    /// found unchecked.
    /// </summary>
    private static SceneObject? Load(string family, string? name) =>
        string.IsNullOrEmpty(name) ? null : AssetLoader.Instance.LoadSceneObject(family, name);

    private SceneObject? ReplayTransformFactory(ReplayObjectData data)
    {
        var made = data.iReplayItemType switch
        {
            ReplayItemType.Ship => GetShip(data),
            ReplayItemType.Plane => GetPlane(data),
            ReplayItemType.Building => GetBuilding(data),
            ReplayItemType.Island => GetIsland(data),
            ReplayItemType.DivePlane => Load(AssetFamilyName.FIGHTTARGET, "Plane"),
            ReplayItemType.BuildingGun => Load(AssetFamilyName.GUNS, Gun(ID)?.Model2),
            ReplayItemType.ShipGun => GetShipGun(data.GunScale),
            _ => null,
        };
        // The loader has already put these at their recorded place, so they show at once and need
        // no glide.
        if (data.iReplayItemType is ReplayItemType.Building or ReplayItemType.Island)
            return made;
        // What moves shows itself where its first sample is.
        made?.SetActive(false);
        made?.Add<StepGlide>();
        return made;
    }

    private SceneObject? GetShip(ReplayObjectData data)
    {
        if (ConfigShipService.Instance.GetShipInfo(ID) is not { } row)
            return null;
        IsCarrier = row.Kind == ShipType.AircraftCarrier;
        var skin = ConfigManager.GetInstance().ShipSkin().GetItem(data.SkinId);
        // A skin whose Type isn't 0 brings its own model. One of Type 0 keeps the model of the
        // ship's row and changes only the material, further down.
        var model = skin is { Type: not 0 } ? skin.ModelShow : row.ModelShow;
        if (Load(AssetFamilyName.SHIPS, model) is not { } ship)
            return null;
        if (skin is { Type: 0 })
            UIShipMaterialsControl.Of(ship).SetSkin(skin.MaterialLow);
        if (Load(AssetFamilyName.UIFIGHT, "ShipBlood")?.Get<ShipBlood>() is { } bar)
        {
            // Friend is asked first, so a ship with both marks gets green; blue is for those with
            // neither.
            var colour =
                data.IsFriend ? FightBloodColorType.Green
                : IsEnemy ? FightBloodColorType.Red
                : FightBloodColorType.Blue;
            bar.Init(
                context.HurtValueParent,
                row.ShipName,
                row.Quality,
                row.Kind,
                row.Level,
                colour
            );
            bar.SetTarget(ship);
            Hang(bar.Object, bar.SetValue, data.BloodPercent);
        }
        Funnels.Smoke(ship.Find("ShipObject"), context.effectPool);
        var splash = ship.Add<SplashControl>();
        splash.SetSplashName(row.Splash, 5);
        splash.PlaySplash(isStay: false);
        // Only an anchor, 50 above the ship's origin; it is null if it can't be loaded, so users
        // have to check.
        BuffEffect = Load(AssetFamilyName.UIFIGHT, "BuffEffect");
        BuffEffect?.SetParent(ship, keepWorld: false);
        BuffEffect?.LocalPosition = new Vector3(0, 50, 0);
        return ship;
    }

    private SceneObject? GetPlane(ReplayObjectData data)
    {
        if (
            ConfigManager.GetInstance().Plane().GetItem(ID) is not { } row
            || Load(AssetFamilyName.FIGHTTARGET, "Plane") is not { } plane
        )
            return null;
        Flock.ShowModel(plane, row.Model);
        if (Load(AssetFamilyName.UIFIGHT, "PlaneBlood")?.Get<PlaneBlood>() is { } bar)
        {
            bar.Init(
                context.HurtValueParent,
                plane,
                row.PlaneType,
                row.FormationNum,
                FightBloodColorType.Blue
            );
            Hang(bar.Object, bar.SetValue, data.BloodPercent);
        }
        return plane;
    }

    private SceneObject? GetBuilding(ReplayObjectData data)
    {
        // Buildings come from the world's BuildLoader and not from Load; without one in the scene
        // the item has no picture.
        if (World.Current.FindFirst<BuildLoader>() is not { } loader)
            return null;
        var build = loader.AddBuild(0, ID, data.Lv, 0, data.Position, data.Rotate, true, 0);
        build.StandOnTheGroud();
        var shown = build.BuildSceneObject;
        if (Load(AssetFamilyName.UIFIGHT, "BuildBlood")?.Get<Battle.Screen.Blood>() is { } bar)
        {
            bar.Init(
                context.HurtValueParent,
                IsEnemy ? FightBloodColorType.Red : FightBloodColorType.Blue
            );
            bar.SetTarget(shown);
            // Starts full, whereas ships and planes start at their recorded share.
            Hang(bar.Object, bar.SetValue, 1);
        }
        shown.Find("Barrier")?.SetActive(false);
        return shown;
    }

    private SceneObject? GetIsland(ReplayObjectData data)
    {
        if (World.Current.FindFirst<BuildLoader>() is not { } loader)
            return null;
        var island = loader.AddIsland(0, ID, data.Position, data.Rotate, 0).IslandSceneObject;
        island.Find("Island/Barrier")?.SetActive(false);
        return island;
    }

    private SceneObject? GetShipGun(float scale)
    {
        var gun = Load(AssetFamilyName.GUNS, Gun(ID)?.BattleModel);
        // Multiplies the scale that the model brings: 2 in the template and 0.5 in the record give
        // 1.
        gun?.LocalScale *= scale;
        return gun;
    }

    private static ConfigItemGun? Gun(int id) => ConfigGunService.Instance.GetGunInfo(id);

    /// <summary>
    /// Keeps the bar for Run and Destroy and its setter for Hurt, then sets the first share. A
    /// building's bar shows at once, as the building does; others wait for the first Run.
    /// </summary>
    private void Hang(SceneObject bar, Action<float> set, float share)
    {
        (Blood, setBlood) = (bar, set);
        set(share);
        // It comes with what it hangs over.
        bar.SetActive(iReplayItemType == ReplayItemType.Building);
    }

    /// <summary>
    /// A building whose row names no ruins leaves nothing behind, since Load then gives null.
    /// </summary>
    private void AddRuins(Vector3 place)
    {
        var ruins = Load(
            AssetFamilyName.FIGHTEFFECTS,
            ConfigBuildService.Instance.GetBuildInfo(ID)?.RuinsFx
        );
        ruins?.Position = place;
        ruins?.Find("Barrier")?.SetActive(false);
    }

    private void Show(string text, int font, int colour, int size)
    {
        // A number needs something to rise from. Hurt changes the bars apart from this, so they
        // stay right even when the picture has gone.
        if (!Transform.IsGone())
            HurtValue.Show(context, Transform, text, font, colour, size);
    }

    /// <summary>
    /// Needs a Transform that still exists; Destroy calls it only after it has checked that.
    /// </summary>
    private void Sound(string name) =>
        SoundManager.PlaySoundEffect(Transform!, Vector3.Zero, name, 1, 1, true);
}
