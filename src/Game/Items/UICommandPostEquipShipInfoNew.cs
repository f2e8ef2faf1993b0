/*
 * Shows a gun or a plane with its strength, its numbers and a set of buttons. The caller gets the
 * panel from UICommandPostDataCtrl.Open, fills it with ShowGun or ShowPlane, and sets the id, the
 * lock mark, the buttons and the exit action by separate calls. None of these resets what another
 * has set, so whoever reuses the panel must set again all that differs. Rows and buttons are
 * cloned from models, after the former ones are destroyed.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The window around <see cref="UICommandPostEquipShipInfoNew"/>.</summary>
public sealed class UICommandPostDataCtrl : UIAnimationWindow
{
    public UICommandPostEquipShipInfoNew? info;

    /// <summary>Opens the window over the present one.</summary>
    public static UICommandPostEquipShipInfoNew? Open() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostAllEquipShip", false)
            ?.Get<UICommandPostDataCtrl>()!
            .GetEquipShipDataNew();

    /// <summary>The panel, ready for another thing.</summary>
    public UICommandPostEquipShipInfoNew GetEquipShipDataNew() => info!;
}

/// <summary>Shows one gun or plane in full, with buttons for what can be done with it.</summary>
public sealed class UICommandPostEquipShipInfoNew : Component
{
    /// <summary>The numbers of a row that count, and the attribute that explains each.</summary>
    private static readonly (string Column, int Attribute)[] Values =
    [
        ("Power", 1),
        ("Range", 15),
        ("AttackRange", 16),
        ("Hits", 24),
        ("Gap", 20),
        ("Speed", 33),
        ("Agility", 26),
        ("Weight", 36),
    ];

    public GoodsDisplayCell? goods;
    public Label? power;
    public SceneObject? rows;
    public SceneObject? rowModel;
    public SceneObject? buttons;
    public Button? buttonModel;
    public Button? exitButton;
    public SceneObject? lockMark;

    /// <summary>
    /// Null until set, and then leaving only closes the window.
    /// </summary>
    private Action? exit;

    /// <summary>The player's own thing; 0 where only its type is shown.</summary>
    public int Id { get; private set; }

    /// <summary>
    /// Needs only the configured row and leaves Id as it was; SetPlaneId tells which of the
    /// player's planes is meant.
    /// </summary>
    public void ShowPlane(ConfigItemPlane row) => Show(RewardType.PLANE, row.Id, row.GetNumber);

    public void ShowGun(ConfigItemGun row) => Show(RewardType.GUNS, row.Id, row.GetNumber);

    public void SetPlaneId(int id) => Id = id;

    public void SetGunId(int id) => Id = id;

    public void SetIsLock(bool isLock) => lockMark!.SetActive(isLock);

    /// <summary>A button for each name.</summary>
    public void SetButton(IReadOnlyList<string> names, IReadOnlyList<Action> actions)
    {
        // Clearing first lets each call replace the whole set; with no names the panel is left
        // without buttons.
        foreach (var old in buttons!.Children.ToArray())
            old.DestroyNow();
        // The two lists go by position, so there must be an action for each name; a shorter list
        // of actions throws, and surplus actions are ignored.
        for (var i = 0; i < names.Count; i++)
        {
            var button = buttonModel!.Object.Clone(buttons).Get<Button>()!;
            button.Object.SetActive(true);
            button.Object.GetInChildren<Label>()!.Text = names[i];
            // A button runs its action and nothing else, so an action that should close the window
            // has to do so itself.
            button.onClickAddListener(actions[i]);
        }
    }

    /// <summary>Runs when the panel is left without a choice.</summary>
    public void SetExitButtonEvent(Action? action) => exit = action;

    /// <summary>
    /// The window is popped before the action runs, so the action may open another one without it
    /// being closed at once. The action is looked up at the click, so the latest one set counts.
    /// </summary>
    protected override void OnStarted() =>
        exitButton.onClickAddListener(() =>
        {
            UIManager.Instance.PopWindow();
            exit?.Invoke();
        });

    private void Show(int kind, int type, Func<string, double?> numberOf)
    {
        var thing = GoodsDataManager.Instance.GetGoodType(kind);
        thing.InitGoodsData(type, 1, 1);
        goods!.InitGoodsData(thing);
        goods.StopAnimation();
        // Emptied after the cell is filled, so that no count stays beside a single thing.
        goods.goodNumber?.Text = "";
        power!.Text = thing.GoodsFightPower;
        foreach (var old in rows!.Children.ToArray())
            old.DestroyNow();
        // Rows follow the order of Values. A number that is missing or 0 gets no row, nor does one
        // without an explaining attribute: with Hits 3 and Gap 0, only Hits appears.
        foreach (var (column, attribute) in Values)
            if (
                numberOf(column) is not (null or 0) and { } value
                && ConfigAbilityInForService.Instance.GetInfo(attribute) is { } ability
            )
                AddRow(ability, value);
    }

    private void AddRow(ConfigItemAbilityInFor ability, double value)
    {
        var row = rowModel!.Clone(rows);
        row.SetActive(true);
        row.Find("Icon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_ABILITY, ability.Icon);
        row.Find("Name")!.Get<Label>()!.Text = ability.Name;
        // The unit is a format with a place for the number: "{0}%" with 12.34 gives 12.3%. The
        // invariant culture keeps the decimal point the same in every language, and an exact half
        // goes to the even digit, so 2.25 gives 2.2.
        row.Find("Value")!
            .Get<Label>()!
            .SetValue(
                string.Format(
                    System.Globalization.CultureInfo.InvariantCulture,
                    ability.Unit,
                    Math.Round(value, 1)
                )
            );
    }
}
