/*
 * Describes each kind of place on a ship as one record of delegates, so that the fitting windows
 * can treat captains, sailors, guns, planes, equipment and paint alike. A caller reads Places and
 * Fitted for what the ship has, Offer or Best for what lies free, and Describe or Tell to show a
 * thing. Fit and Remove then send the change through Process, with special cases for sailors and
 * captains. The lambdas take their data from the shared managers when they are called, so the
 * records hold no state of a ship.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Something that nobody uses, with what its place in a list goes by.</summary>
internal readonly record struct FreeThing(int Id, int FightCapacity, int Quality);

/// <summary>
/// A kind of places on a ship: what is in them and what could be, how each thing looks, and the orders that change it.
/// </summary>
/// <param name="Fitted">The ids of what she carries; 0 for a place that stays free between others.</param>
/// <param name="Free">What could be fitted, of one tab.</param>
/// <param name="Tell">Opens a window with all about a thing, and a button for it where that has a text.</param>
/// <param name="Process">Null where places are not filled one by one.</param>
internal sealed record FittingKind(
    int Name,
    Func<ShipRoom, int> Places,
    Func<ShipItemData, IReadOnlyList<int>> Fitted,
    Func<int, IEnumerable<FreeThing>> Free,
    Func<int, ItemDetails?> Describe,
    Action<int, string?, Action> Tell,
    Func<OneKeyProcessBase> Order,
    ShipDispositionProcessBase? Process
)
{
    /// <summary>
    /// Static fields are set from top to bottom, so this kind and the others in All must stay above
    /// it, or All would hold nulls. Order makes a new object at each call, while Process is one
    /// instance that all ships share. An unset captain gives an empty list here, not a 0.
    /// </summary>
    public static readonly FittingKind Captain = new(
        Language.SHARE_CHER_CAPTAIN,
        _ => 1,
        ship => ship.Captain == 0 ? [] : [ship.Captain],
        _ =>
            Captains
                .ListCaptainItem.Where(each => !each.IsUsed)
                .Select(each => new FreeThing(
                    each.CaptainId,
                    each.FightCapacity,
                    each.CaptainQuality
                )),
        id => Captains.GetCaptainItemData(id) is { } captain ? Of(captain) : null,
        (id, button, use) =>
            UICommandPostDataCtrl
                .OpenCaptain()
                ?.SetCaptainDataNew(
                    Captains.GetCaptainItemData(id)!,
                    false,
                    true,
                    _ => use(),
                    button
                ),
        () => new OneKeyCaptain(),
        new CaptainProcess()
    )
    {
        Note = Language.DOCK_FREE_CAPTAINS,
        CellName = "UIShipDispositionCaptainCell",
        StarsOf = id => Captains.GetCaptainItemData(id)?.StarNum ?? 0,
        SetUp = panel =>
        {
            // SetTable and SetEquip choose the header and the strip by their type argument, so the
            // panel itself needs no switch over the kinds.
            panel.SetTable<UIShipDispositionCaptainTable>();
            panel.SetEquip<UIShipDispositionCaptainEquip>();
        },
    };

    /// <summary>
    /// The tab's tag goes to GetSailorData as the group, and the same tag comes back in Fit to tell
    /// which place the sailor takes.
    /// </summary>
    public static readonly FittingKind Sailors = new(
        Language.SHARE_CHER_SAILOR,
        _ => ShipItemData.SailorKindNum,
        ship => ship.SailorList,
        group =>
        {
            // The manager fills a list that is made anew at each call, so the result isn't shared
            // between callers.
            var sailors = new List<EmployeeData>();
            Crew.GetSailorData(sailors, group);
            return sailors.Select(each => new FreeThing(each.ID, each.FightCapacity, each.Quality));
        },
        id => Crew.GetSailorItemData(id) is { } sailor ? Of(sailor) : null,
        (id, button, use) =>
            UICommandPostDataCtrl
                .OpenSailor()
                ?.SetSailorDataNew(Crew.GetSailorItemData(id)!, _ => use(), button),
        () => new OneKeySailor(),
        new SailorProcess()
    )
    {
        Tabs =
        [
            (SailorGroupType.FirepowerGroup, Language.TAG_LIST_Fighter),
            (SailorGroupType.DamageGroup, Language.TAG_LIST_Service),
            (SailorGroupType.LogisticsGroup, Language.TAG_LIST_Warehouse),
            (SailorGroupType.TurbineGroup, Language.TAG_LIST_Turbine),
        ],
        SetUp = panel =>
        {
            panel.SetTable<UIShipDispositionSailorTable>();
            panel.SetEquip<UIShipDispositionSailorEquip>();
        },
    };

    /// <summary>
    /// The with expression replaces the Fitted that Guns supplied: ByPlace keeps free places as 0,
    /// so an index in the list is the gun's place on the ship. IsInBagOrder affects Offer only;
    /// Best still sorts.
    /// </summary>
    public static readonly FittingKind MainGuns = Guns(
        Language.FORT_LIST_TYPE_GUN,
        FittingPlace.MainGuns,
        BagType.GunPosition.MainGun,
        () => new OneKeyMainGun(),
        new MainGunProcess()
    ) with
    {
        Fitted = ship => ByPlace(ship.MainGunList),
        IsInBagOrder = true,
        SetUp = panel =>
        {
            // Main and secondary guns share the table and strip classes, and these two properties
            // tell them apart. SetTable returns the new table, so its GunType can be set at once.
            panel.SetTable<UIShipDispositionGunTable>().GunType = BagType.GunPosition.MainGun;
            panel.SetEquip<UIShipDispositionGunEquip>().IsMainGun = true;
        },
    };

    public static readonly FittingKind SecondaryGuns = Guns(
        Language.FORT_LIST_TYPE_AIR,
        FittingPlace.SecondaryGuns,
        BagType.GunPosition.SecondGun,
        () => new OneKeySecondary(),
        new SecondaryGunProcess()
    ) with
    {
        IsInBagOrder = true,
        SetUp = panel =>
        {
            panel.SetTable<UIShipDispositionGunTable>().GunType = BagType.GunPosition.SecondGun;
            panel.SetEquip<UIShipDispositionGunEquip>();
        },
    };

    /// <summary>
    /// Unlike the other two gun kinds this one leaves IsInBagOrder off, so Offer shows the best
    /// torpedoes first.
    /// </summary>
    public static readonly FittingKind Torpedoes = Guns(
        Language.SHARE_EQUIP_TORPEDO,
        FittingPlace.Torpedoes,
        BagType.GunPosition.Torpedo,
        () => new OneKeyTorpedo(),
        new TorpedoProcess()
    ) with
    {
        SetUp = panel =>
        {
            panel.SetTable<UIShipDispositionTorpedoTable>();
            panel.SetEquip<UIShipDispositionTorpedoEquip>();
        },
    };

    /// <summary>
    /// Describe goes in two steps: the bag turns the id into a type, then the config service gives
    /// the row for that type and id. No row means null, which callers must expect.
    /// </summary>
    public static readonly FittingKind Planes = new(
        Language.SHARE_PLANES,
        room => Count(FittingPlace.Planes, room),
        FittingPlace.Planes.Fitted,
        type =>
        {
            var planes = new List<BagAllItemData>();
            Bag.GetPlaneList(planes, type);
            return planes.Select(plane => new FreeThing(
                plane.Id,
                plane.FightCapacity,
                plane.Quality
            ));
        },
        id =>
            ConfigPlaneService.Instance.GetAdditionPlaneInfo(Bag.GetPlaneType(id), id) is { } row
                ? ItemDetails.Of(row)
                : null,
        (id, button, use) => TellItem(panel => panel.SetPlaneId(id), button, use),
        () => new OneKeyPlane(),
        new PlaneProcess()
    )
    {
        // Tag 0 lists the planes of every type, so Best, which goes through all the tabs, meets a
        // fighter under 0 and again under Fighter. Its Distinct drops the second one.
        Tabs =
        [
            (0, Language.AIRPORT_TYPE_ALL),
            (PlaneType.Fighter, Language.AIRPORT_TYPE_FIGHTER),
            (PlaneType.Torpedo, Language.AIRPORT_TYPE_TORPEDO),
            (PlaneType.Bombing, Language.AIRPORT_TYPE_BOMBER),
            (PlaneType.Scout, Language.AIRPORT_TYPE_SCOUT),
        ],
        SetUp = panel =>
        {
            panel.SetTable<UIShipDispositionPlaneTable>();
            panel.SetEquip<UIShipDispositionPlaneEquip>();
        },
    };

    /// <summary>
    /// Works as Planes does, but has no tab for all pieces at once; Best joins the four lists
    /// instead.
    /// </summary>
    public static readonly FittingKind Equipment = new(
        Language.UNION_STORE_TPYE_EQUIP,
        room => Count(FittingPlace.Equipment, room),
        FittingPlace.Equipment.Fitted,
        type =>
        {
            var pieces = new List<BagEquipData>();
            Bag.GetEquipListByType(pieces, type);
            return pieces.Select(piece => new FreeThing(
                piece.Id,
                piece.FightCapacity,
                piece.Quality
            ));
        },
        id =>
            ConfigEquipService.Instance.GetAdditionEquipInfo(Bag.GetEquipType(id), id) is { } row
                ? ItemDetails.Of(row)
                : null,
        (id, button, use) => TellItem(panel => panel.SetEquipId(id), button, use),
        () => new OneKeyEquip(),
        new EquipProcess()
    )
    {
        Tabs =
        [
            (BagType.EquipType.Turbine, Language.SHARE_EQUIP_TURBINE),
            (BagType.EquipType.Armor, Language.EQUIP_POP_ARMOR),
            (BagType.EquipType.Radar, Language.COMMAND_ABILITY_RADAR),
            (BagType.EquipType.Sonar, Language.EQUIP_SONAR),
        ],
        SetUp = panel =>
        {
            panel.SetTable<UIShipDispositionEquipTable>();
            panel.SetEquip<UIShipDispositionEquipmentEquip>();
        },
    };

    /// <summary>What a ship wears has a window of its own for changes.</summary>
    public static readonly FittingKind Paint = new(
        Language.SHARE_SHIP_SKIN,
        _ => 1,
        ship => [ship.GetSkinData().SkinTypeId],
        _ => [],
        id =>
            ConfigShipSkinService.Instance.GetShipSkin(id) is { } row ? ItemDetails.Of(row) : null,
        (id, button, use) =>
            TellItem(
                panel =>
                {
                    // The id of a paint is its config type, so the row is read directly, without
                    // the bag. If there is no row the panel still opens and gets its button.
                    if (ConfigShipSkinService.Instance.GetShipSkin(id) is { } row)
                        panel.ShowSkin(row);
                },
                button,
                use
            ),
        () => new OneKeySkin(),
        null
    )
    {
        Off = Language.SHARE_BTN_CONFIRM,
    };

    /// <summary>Those that the player fits out, in the order of the dock's buttons.</summary>
    public static readonly FittingKind[] All =
    [
        Captain,
        Sailors,
        MainGuns,
        SecondaryGuns,
        Torpedoes,
        Planes,
        Equipment,
    ];

    /// <summary>What the free things are told apart by, each with its text; none for a single list, 0 for all of them.</summary>
    public IReadOnlyList<(int Tag, int Name)> Tabs { get; init; } = [];

    /// <summary>A text about those that aren't offered; 0 for none.</summary>
    public int Note { get; init; }

    /// <summary>What lies free stands as it does in the bag, not the best first.</summary>
    public bool IsInBagOrder { get; init; }

    /// <summary>Gives the panel its header and its strip.</summary>
    public Action<UIShipDispositionDetail> SetUp { get; init; } = _ => { };

    /// <summary>The template of what lies free.</summary>
    public string CellName { get; init; } = "UIShipDispositionCell";

    /// <summary>
    /// Null for a kind without stars; of the kinds here only Captain sets it, and there an unknown
    /// id counts as 0 stars.
    /// </summary>
    public Func<int, int>? StarsOf { get; init; }

    /// <summary>What the button says that empties a place; of paints it only closes their window.</summary>
    public int Off { get; init; } = Language.SHARE_BTN_DISMOUNT;

    /// <summary>
    /// These managers are properties, not fields, so the lambdas above ask DataPool at each use and
    /// don't hold on to what was there when the kinds were built.
    /// </summary>
    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    private static CaptainDataManager Captains => DataPool.Instance.captainDataMgr;

    private static SailorDataManager Crew => DataPool.Instance.sailorDataMgr;

    /// <summary>What lies free of a tab, in the order in which it is shown.</summary>
    public List<FreeThing> Offer(int tab) => IsInBagOrder ? [.. Free(tab)] : BestFirst(Free(tab));

    /// <summary>All that lies free, of whatever tab.</summary>
    public List<FreeThing> Best() =>
        BestFirst(Tabs.Select(tab => tab.Tag).DefaultIfEmpty().SelectMany(Free).Distinct());

    /// <summary>
    /// Zeros are skipped because main guns may have free places between them: 11, 0, 12 counts as 2
    /// fitted out of a list of 3.
    /// </summary>
    public int CountFitted(ShipItemData ship) => Fitted(ship).Count(id => id != 0);

    /// <param name="tab">The group of a sailor; he has only one place that he can take.</param>
    public void Fit(int ship, int id, int tab)
    {
        // A sailor's request needs his place as well, counted from 0 where the tabs count from 1:
        // tab 3 is sent as 2. Other kinds ignore the tab, and a kind without a Process, such as
        // Paint, does nothing.
        if (Process is SailorProcess)
            Process.SetSailorRequest(ship, id, tab - 1, false);
        else
            Process?.EquipmendRequest(ship, id);
    }

    public void Remove(int ship, int id)
    {
        // The order of the tests matters only in that both special kinds come before the general
        // UnloadRequest. A captain is taken off by setting captain 0 on the ship, so his id isn't
        // sent; a sailor goes with his group, looked up from his data.
        if (Process is SailorProcess)
            Process.SetSailorRequest(ship, id, GroupOf(Crew.GetSailorItemData(id)), true);
        else if (Process is CaptainProcess)
            new ShipSetRequest().SetCaptain(ship, 0);
        else
            Process?.UnloadRequest(ship, id);
    }

    /// <summary>
    /// Compares strength first and quality on a tie; the lower id settles what is still equal, so
    /// the order is the same at each call. Strength 500 with quality 5 comes before 500 with 3, and
    /// both before 480 with 5.
    /// </summary>
    private static List<FreeThing> BestFirst(IEnumerable<FreeThing> things) =>
        [
            .. things
                .OrderByDescending(thing => (thing.FightCapacity, thing.Quality))
                .ThenBy(thing => thing.Id),
        ];

    /// <summary>The group that a sailor's place is for; 0 for none.</summary>
    public static int GroupOf(SailorItemData? sailor) =>
        ConfigSailorService.Instance.GetSailorInfo(sailor?.SailorType ?? 0)?.SailorType ?? 0;

    /// <summary>
    /// Builds what the three gun kinds have in common; they add their table, strip and order with a
    /// with expression. The place says where on the ship the guns stand, the position which guns of
    /// the bag belong there, so the two must match.
    /// </summary>
    private static FittingKind Guns(
        int name,
        FittingPlace place,
        int position,
        Func<OneKeyProcessBase> order,
        ShipDispositionProcessBase process
    ) =>
        new(
            name,
            room => Count(place, room),
            place.Fitted,
            _ =>
            {
                // Torpedoes are filtered here from all guns, leaving out those in use; for other
                // positions the manager gives the list. The filter also drops guns without
                // gunData, as null never equals a position, which the reads of gunData below
                // depend on.
                var guns =
                    position == BagType.GunPosition.Torpedo
                        ? Bag.ListGunsItem.Where(gun =>
                            !gun.IsUsed && gun.gunData?.GunPosition == position
                        )
                        : Bag.GetGunItemListEx(position);
                return guns.Select(gun => new FreeThing(
                    gun.GunId,
                    gun.gunData!.FightCapacity,
                    gun.gunData.Quality
                ));
            },
            id => GunOf(id) is { } row ? ItemDetails.Of(row) : null,
            (id, button, use) =>
                TellItem(
                    panel =>
                    {
                        // SetGunId comes first; a gun that isn't in the bag but has a config row
                        // is then shown from that row. This is how another player's torpedo, known
                        // by its type, gets its text.
                        panel.SetGunId(id);
                        if (Bag.GetGunItemData(id) == null && GunOf(id) is { } row)
                            panel.ShowGun(row);
                    },
                    button,
                    use
                ),
            order,
            process
        );

    /// <summary>Torpedoes of another player's ship are known by their type only.</summary>
    private static ConfigItemGun? GunOf(int id) =>
        Bag.GetGunType(id) is not 0 and var type
            ? ConfigGunService.Instance.GetAdditionGunInfo(type, id)
            : ConfigGunService.Instance.GetGunInfo(id);

    /// <summary>
    /// Takes the number of places from the ship's config, her row and her additions together, so a
    /// kind's Places can differ between two ships of the same type.
    /// </summary>
    private static int Count(FittingPlace place, ShipRoom room) =>
        place.Count(room.Ship, room.Row, room.Addition);

    /// <summary>
    /// Common end of the Tell delegates for things of the bag. The name action fills the panel
    /// before the button is set; a null button text passes null for the texts, and if the window
    /// can't be opened nothing happens.
    /// </summary>
    private static void TellItem(
        Action<UICommandPostEquipShipInfoNew> name,
        string? button,
        Action use
    )
    {
        if (UICommandPostDataCtrl.Open() is not { } panel)
            return;
        name(panel);
        panel.OnBag();
        panel.SetButton(
            button == null ? null : [button],
            [
                () =>
                {
                    // Closes this window before use runs, so a window that use opens isn't the one
                    // that gets popped.
                    UIManager.Instance.PopWindow();
                    use();
                },
            ]
        );
    }

    /// <summary>Main guns stand where they were mounted, with free places between them.</summary>
    private static IReadOnlyList<int> ByPlace(List<ShipGunItemData> guns)
    {
        // The length is the highest place or the number of guns, whichever is greater. Guns at
        // places 1 and 4 give four entries, the middle two 0; three guns without places give
        // three. The appended count also keeps Max from throwing on an empty list, which gives an
        // empty array.
        var places = new int[guns.Select(gun => gun.Position).Append(guns.Count).Max()];
        foreach (var gun in guns)
        {
            // Another player's may come without their places.
            var place = gun.Position > 0 ? gun.Position - 1 : Array.IndexOf(places, 0);
            // A gun without an id is entered by its type, which GunOf can still resolve: it falls
            // back to the plain config row when the bag knows no gun of that id.
            places[place] = gun.GunId != 0 ? gun.GunId : gun.Type;
        }
        return places;
    }

    /// <summary>
    /// Turns a captain into the common ItemDetails, so lists can show him like a gun or a plane.
    /// The rank picture is found by the name of his quality.
    /// </summary>
    private static ItemDetails Of(CaptainItemData captain) =>
        new(
            captain.CaptainName,
            null,
            captain.CaptainLv,
            AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_CAPTAIN, captain.CaptainHeadName),
            captain.CaptainQuality,
            captain.FightCapacity,
            null,
            null
        )
        {
            Rank = RankSprite(Captains.GetCaptainQualityName(captain.CaptainQuality)),
        };

    /// <summary>
    /// The type icon comes from the sailor's group, not from his own type; GroupOf gives 0 when the
    /// config has no row for him.
    /// </summary>
    private static ItemDetails Of(SailorItemData sailor) =>
        new(
            sailor.SailorName,
            UIQualityIconManage.Instance.GetSailorType(GroupOf(sailor), 1),
            sailor.SailorLv,
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_SAILOR,
                sailor.SailorHeadIconName
            ),
            sailor.SailorQuality,
            sailor.FightCapacity,
            null,
            null
        )
        {
            Rank = RankSprite(Crew.GetSailorQualityName(sailor.SailorQuality)),
        };

    /// <summary>
    /// Captains and sailors take their rank pictures from the same atlas; the result may be null,
    /// so Rank can be missing.
    /// </summary>
    private static Sprite? RankSprite(string name) =>
        AssetLoader.Instance.LoadSprite(AssetFamilyName.UICOMMAND, name);
}
