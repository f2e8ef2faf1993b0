/*
 * Combines a level list, a kind dropdown and a product grid. SetFactoryType and SetBuildId must be
 * called before OnStarted, which fills the dropdown and shows the first kind at level 1. Lv and
 * Index keep the two choices, so that changing one leaves the other as it is. Each change goes
 * through RefreshInfo, which reads the ids from the matching table and hands the grid a new list.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Shows what a factory can make at each level of its building.</summary>
public sealed class UIFactoryProbabilityWindow : UIWindow
{
    /// <summary>
    /// Ship types count down as the dropdown counts up: index 0 asks for type 4, index 3 for type
    /// 1.
    /// </summary>
    private const int ShipKinds = 4;

    public UIFactoryProbabilityTypeControl? TypeControl;
    public UIFactoryProbabilityGridViewControl? GridViewControl;
    public Dropdown? TypeDrop;

    private int factoryType;
    private int Lv = 1;
    private int Index;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void SetFactoryType(int iFactoryType) => factoryType = iFactoryType;

    /// <param name="lv">The level that the player's building has.</param>
    public void SetBuildId(int id, int lv) => TypeControl!.SetBuildInfo(id, lv);

    public void InitTypeDrop()
    {
        TypeDrop!.SetOptions(GetNameList().Select(Localization.Instance.GetString));
        // Each call adds the handler again, so run this once for a window.
        TypeDrop.Changed.Add(OnDropdownSelect);
        TypeDrop.SetQuietly(0);
        // The first list is asked for here, as the quiet choice of 0 isn't meant to report a
        // change.
        RefreshInfo(Lv, Index);
    }

    /// <summary>
    /// The order of the names is the order of the indexes in RefreshInfo. Whoever moves or adds a
    /// name has to change the switch there too.
    /// </summary>
    public int[] GetNameList() =>
        factoryType == FactoryType.ArmsFactory ? GetEquipName() : GetShipTypeName();

    public int[] GetEquipName() =>
        [Language.SHARE_EQUIP, Language.DailyCheckIn_GunS, Language.SHARE_PLANES];

    public int[] GetShipTypeName() =>
        [
            Language.SHARE_SHIP_CHASER,
            Language.SHARE_SHIP_CRUISER,
            Language.SHARE_SHIP_BATTLESHIP,
            Language.SHARE_SHIP_AIRCEAFTCARRIER,
        ];

    public void OnDropdownSelect(int index)
    {
        Index = index;
        RefreshInfo(Lv, index);
    }

    public void OnSelectLevel(int lv)
    {
        Lv = lv;
        RefreshInfo(lv, Index);
    }

    /// <summary>
    /// The factory type must be ArmsFactory or ShipFactory. GetNameList takes all but the first for
    /// ships, while this switch takes all but the second for arms.
    /// </summary>
    public void RefreshInfo(int lv, int index) =>
        GridViewControl!.SetData(
            (factoryType, index) switch
            {
                (FactoryType.ShipFactory, _) => GetShipData(lv, ShipKinds - index),
                (_, 0) => GetEquipData(lv),
                (_, 1) => GetGunData(lv),
                _ => GetPlaneData(lv),
            }
        );

    public List<ProbabilityGridViewCellData> GetShipData(int lv, int shipType) =>
        GetList(
            ConfigShipService.Instance.GetShipPrductData(lv, shipType)?.Item,
            (data, id) => data.InitShip(id)
        );

    public List<ProbabilityGridViewCellData> GetEquipData(int lv) =>
        GetList(Tables.EquipProductPoint().GetItem(lv)?.Item, (data, id) => data.InitEquip(id));

    public List<ProbabilityGridViewCellData> GetGunData(int lv) =>
        GetList(Tables.GunProductPoint().GetItem(lv)?.Item, (data, id) => data.InitGun(id));

    public List<ProbabilityGridViewCellData> GetPlaneData(int lv) =>
        GetList(Tables.PlaneProductPoint().GetItem(lv)?.Item, (data, id) => data.InitPlane(id));

    protected override void OnStarted()
    {
        base.OnStarted();
        InitTypeDrop();
        TypeControl!.SelectLvAction = OnSelectLevel;
    }

    /// <summary>
    /// Makes one entry for each id, in the table's order and with duplicates kept. The fill action
    /// decides from which kind's table the entry takes its look.
    /// </summary>
    private static List<ProbabilityGridViewCellData> GetList(
        JsonData? items,
        Action<ProbabilityGridViewCellData, int> fill
    )
    {
        var list = new List<ProbabilityGridViewCellData>();
        foreach (var id in items.Elements())
        {
            list.Add(new ProbabilityGridViewCellData());
            fill(list[^1], id.ToInt32());
        }
        return list;
    }
}
