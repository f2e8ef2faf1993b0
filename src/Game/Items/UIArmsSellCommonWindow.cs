/*
 * Asks the player to confirm a sale or a breakdown and lists what it brings. Both public openers
 * end in the private Open, which pushes the window, stores the request in its properties and then
 * calls InitWindownData to build the rows. A sale takes its worth from the configured row of the
 * thing, a breakdown from the summed material of all types. The window changes nothing in the bag
 * itself: OnSellClick closes it and leaves the deed to the caller's action.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Shows what the sale of a gun, a plane or a piece of equipment brings, or the material of several.</summary>
public sealed class UIArmsSellCommonWindow : UIAnimationWindow
{
    public static class DataListType
    {
        /// <summary>Something in the bag.</summary>
        public const int YesBuild = 1;

        /// <summary>A product that lies in the factory.</summary>
        public const int NotBuild = 2;

        /// <summary>Several things, which are broken down into material.</summary>
        public const int Decompose = -3;
    }

    public Label? titleValue;
    public Button? btnYes;
    public SceneObject? listPanel;
    public SceneObject? cellObj;

    /// <summary>
    /// A breakdown has 0 here, and its action gets that 0; what is broken down is told by the list
    /// of types alone.
    /// </summary>
    [Derived]
    public int ArmsId { get; set; }

    /// <summary>See <see cref="BagType"/>.</summary>
    [Derived]
    public int iArmsBagType { get; set; }

    [Derived]
    public int NowDataListType { get; set; }

    /// <summary>The types of what is broken down.</summary>
    [Derived]
    public List<int> All_DataType_List { get; set; } = [];

    /// <summary>The material that they bring.</summary>
    public long GetSellResultNumber { get; private set; }

    /// <summary>Runs with the window closed.</summary>
    [Derived]
    public Action<int>? OnSellEvent { get; set; }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    private static BagDataManager Bag => DataPool.Instance.bagDataMgr;

    public static void Open(int kind, int id, int list, Action<int> sell) =>
        Open(kind, id, list, [], sell);

    /// <summary>Asks whether to break things down.</summary>
    public static void OpenBreakdown(int kind, List<int> types, Action<int> confirm) =>
        Open(kind, 0, DataListType.Decompose, types, confirm);

    /// <summary>
    /// Each entry counts, duplicates too: types [3, 3] with a material of 20 bring 40. A type
    /// without a row adds 0, and the cast to long makes the sum run in 64 bits.
    /// </summary>
    public static long GetMaterial(int kind, IEnumerable<int> types) =>
        types.Sum(type => (long?)Improvable.Of(Tables, kind, type)?.Material ?? 0);

    public void InitWindownData()
    {
        // For a sale Open passes an empty list, so this becomes 0.
        GetSellResultNumber = GetMaterial(iArmsBagType, All_DataType_List);
        var isBreakdown = NowDataListType == DataListType.Decompose;
        // Old rows go first, so the method can run again without doubling them. The copy is needed
        // because destroying a row changes the children being walked.
        foreach (var old in listPanel!.Children.ToArray())
            old.DestroyNow();
        // The sum is wrapped as a resource name with its amount, so that one loop can show both a
        // breakdown and the worth of a sale.
        var worth = isBreakdown ? new JsonData { ["material"] = GetSellResultNumber } : GetWorth();
        foreach (var (sprite, _, amount) in ResourceCells.Of(worth))
            SetResInfo(sprite, amount);
        // A sale keeps the title and button text that the window was loaded with.
        if (isBreakdown)
            titleValue!.Text = btnYes!.Object.GetInChildren<Label>()!.Text =
                Localization.Instance.GetString(Language.ARMS_BREAK_DOWN);
    }

    /// <summary>Adds a row to what it brings; less than 1 adds none.</summary>
    /// <param name="value">A number.</param>
    public void SetResInfo(string iconName, object value)
    {
        // Fractions are rounded, halves to the even number: 0.5 becomes 0 and adds no row, 1.5
        // becomes 2. A number beyond the range of int throws.
        var amount = Convert.ToInt32(value, CultureInfo.InvariantCulture);
        if (amount > 0)
            ResourceCells.Add(cellObj!, listPanel!, iconName, amount.ToCurrencyFormat());
    }

    public void OnSellClick()
    {
        // Without an action the click does nothing and the window stays open.
        if (OnSellEvent == null)
            return;
        UIManager.Instance.PopWindow(this);
        SoundManager.PlaySoundEffect(Object, default, "Sellitem", 1, 1, false);
        OnSellEvent(ArmsId);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnYes.onClickAddListener(OnSellClick);
    }

    private static void Open(int kind, int id, int list, List<int> types, Action<int> sell)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIArmsSellCommon", false)
            ?.Get<UIArmsSellCommonWindow>();
        // If the window does not come up, the action is dropped and never runs.
        if (window == null)
            return;
        (window.iArmsBagType, window.ArmsId, window.NowDataListType) = (kind, id, list);
        window.All_DataType_List = types;
        window.OnSellEvent = sell;
        // Has to come last, since it reads all that was stored above.
        window.InitWindownData();
    }

    private JsonData? GetWorth()
    {
        // 0 stands for no product and sends the lookup below to the bag. For a factory product 7
        // of type 31, the row of type 31 is read directly; for a gun 7 in the bag, GetGunType(7)
        // gives the type first.
        var product = NowDataListType == DataListType.NotBuild ? Bag.GetProductType(ArmsId) : 0;
        switch (iArmsBagType)
        {
            case BagType.Type.Equip:
                var piece = product != 0 ? product : Bag.GetEquipType(ArmsId);
                return ConfigEquipService.Instance.GetEquipInfo(piece)?.SellGetRes;
            // Torpedoes share the lookup and the table of guns.
            case BagType.Type.Gun or BagType.Type.Torpedo:
                var gun = product != 0 ? product : Bag.GetGunType(ArmsId);
                return ConfigGunService.Instance.GetGunInfo(gun)?.SellGetRes;
            case BagType.Type.Plane:
                var plane = product != 0 ? product : Bag.GetPlaneType(ArmsId);
                return ConfigPlaneService.Instance.GetPlaneInfo(plane)?.SellGetRes;
            default:
                return null;
        }
    }
}
