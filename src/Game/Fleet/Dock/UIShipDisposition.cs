/*
 * Shows one ship at a time, kept as ShipID, and redraws the window when the ship or the data about
 * her changes. ShowShip sets ShipID, then updates the owner's parts, the ship in the scene, the
 * texts, the repair bar and, through ShowChoices, the places and buttons. Browsing, the ship list
 * and the pushed news lead back to ShowShip or ShowChoices. The shared DockSceneParams says
 * whether the ship is another player's, which hides the owner's buttons. OnCreated fills DataList,
 * which ShowShip needs to find the ship's place, and Close resets the shared state before it
 * leaves.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The dock scene's window: what the ship is worth and carries, what can be done with her, and the way to the next one.
/// </summary>
public sealed partial class UIShipDisposition : UIAnimationWindow
{
    public Label? ShipName;
    public Label? Power;
    public Label? TonnagerText;
    public Image? TonnageBar;
    public ShipTypeControl? ShipTypeControl;

    /// <summary>What a long press on the ship hides.</summary>
    public SceneObject? TopObj;
    public SceneObject? TitleObj;

    /// <summary>The buttons for her places, each with a <see cref="UIShipDispositionButton"/>.</summary>
    public SceneObject? MiddleObject;
    public UIShipDispositionCaptainButton? CaptainBtn;

    /// <summary>What she is good at.</summary>
    public UIShipDispositionShipBuff[] ShipBuffList = [];

    /// <summary>What is for the ship's owner only.</summary>
    public SceneObject? LeftBtnsObj;
    public SceneObject? RightBtnsObj;

    public SceneObject? RepairObject;
    public Image? BloodBar;
    public Label? RepairTimeText;
    public Button? RepairBtn;
    public Button? FastRepairBtn;

    public Button? BackBtn;
    public Button? LeftBtn;
    public Button? RightBtn;
    public Button? FormationBtn;
    public Button? SkinBtn;
    public Button? LockBtn;
    public Button? SellBtn;
    public Button? ChangeBtn;
    public Button? OneKeyArmedBtn;
    public Button? OneKeyUninstallBtn;
    public Button? ShipListBtn;

    /// <summary>Its tip shows when there is another ship to use up.</summary>
    public Button? ModifyBtn;
    public SceneObject? ModifyBtnTip;

    private static readonly string[] nameColors = ["", "25b56c", "12adff", "cf49ef", "df8936"];

    private UIDockShip? DockShip;
    private List<int> DataList = [];
    /// <summary>
    /// Place of the shown ship in DataList. It keeps its last value when the ship isn't in the
    /// list, which lets OnShip find a neighbour after a sale.
    /// </summary>
    private int CurrentIndex;
    private bool IsShow = true;

    /// <summary>0 for none.</summary>
    public int ShipID { get; private set; }

    /// <summary>Not while a ship is being put together.</summary>
    [Derived]
    public bool CanChangeShip { get; set; } = true;

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    private static DockSceneParams Dock => DockSceneParams.Instance;

    private ShipItemData? Shown => Ships.GetDockShipItemData(ShipID);

    /// <summary>Null shows an empty dock.</summary>
    public void ShowShip(ShipItemData? data)
    {
        // Set first because ShowOwnersParts reads it. Without data it becomes 0, the owner's parts
        // vanish and the method returns before the texts, which keep their last values.
        ShipID = data?.ShipId ?? 0;
        if (DataList.IndexOf(ShipID) is >= 0 and var at)
            CurrentIndex = at;
        TitleObj!.SetActive(data != null && IsShow);
        ShowOwnersParts();
        DockShip?.ShowShip(ShipID);
        if (data?.ShipConfig is not { } row)
            return;
        // Quality is the index of the colour: 2 gives 12adff, and a quality outside the array
        // falls back to entry 1.
        var name = StringColor.GetStringColor(
            row.ShipName,
            nameColors.ElementAtOrDefault(row.Quality) ?? nameColors[1]
        );
        ShipName!.Text = data.Name == "" ? name : $"{name} [{data.Name}]";
        ShipTypeControl!.Init(row.Kind, row.Quality, row.Level);
        Power!.Text = data.FightPower.ToCurrencyFormat();
        ShowRepair(data);
        LockBtn!.Object.Find("Locked")!.SetActive(data.IsLock);
        LockBtn.Object.Find("Icon")!.SetActive(!data.IsLock);
        ShowChoices();
    }

    /// <summary>What can be done with the ship also depends on what lies in store and who is ashore.</summary>
    private void ShowChoices()
    {
        if (Shown is not { } data)
            return;
        // Runs for another player's ship too; the buttons set after the isEnemy check are for the
        // owner alone.
        ShowPlaces();
        ModifyBtnTip!.SetActive(!Dock.isEnemy && Ships.CanModifyShip(data));
        if (Dock.isEnemy)
            return;
        OneKeyArmedBtn.SetIdle(!new OneKeyShip().CanFill(ShipID));
        OneKeyUninstallBtn!.IsIdle = FittingKind.All.All(kind => kind.CountFitted(data) == 0);
        SellBtn!.IsIdle = ShipCare.WhyKept(data) != 0;
    }

    /// <summary>Shows or hides all but the ship.</summary>
    public void IsShowInfo(bool isShow)
    {
        // A repeated call changes nothing, and during a forced stretch of the tutorial the window
        // stays as it is.
        if (isShow == IsShow || GuideDataManager.Instance.IsInForcePeriod())
            return;
        IsShow = isShow;
        BackBtn!.Object.SetActive(isShow);
        TopObj!.SetActive(isShow);
        TitleObj!.SetActive(isShow && ShipID != 0);
        ShowOwnersParts();
    }

    public void OnShip()
    {
        if (Dock.isEnemy)
            return;
        // The list is read afresh while CurrentIndex still holds the old place. With ships 11, 12,
        // 13 and 12 sold, index 1 now gives 13; with 13 sold, 2 % 2 = 0 wraps round to 11. An
        // empty list is tested before the remainder, which would throw on a count of 0.
        DataList = Ships.ListShipId();
        // A sold ship makes room for the next one.
        if (Ships.GetShipItemData(ShipID) == null)
            ShowShip(
                DataList.Count == 0
                    ? null
                    : Ships.GetShipItemData(DataList[CurrentIndex % DataList.Count])
            );
        else
            ShowShip(Ships.GetShipItemData(ShipID));
        DockShip?.UpdateShip();
    }

    public void ShowEffect()
    {
        if (!DockShip.IsGone())
            DockShip.ShowEffect();
    }

    /// <summary>
    /// Redraws the whole window, power included, whereas news of sailors and the bag only calls for
    /// ShowChoices.
    /// </summary>
    public void OnCaptain() => ShowShip(Ships.GetDockShipItemData(ShipID));

    public void OnSailor() => RefreshSoon(ShowChoices);

    public void OnBag() => RefreshSoon(ShowChoices);

    public override void OnEnter()
    {
        base.OnEnter();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnCaptain, this);
        news.AddNotification(ProtocolFeature.OnSailor, this);
        news.AddNotification(ProtocolFeature.OnBag, this);
    }

    /// <summary>The panel that had covered the ship is gone.</summary>
    public override void OnResume()
    {
        base.OnResume();
        DockShip?.SetBlurEnable(false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        DockShip = Object.World.FindFirst<UIDockShip>();
        DockShip?.ShipDisposition = this;
        BackBtn.onClickAddListener(Close);
        LeftBtn.onClickAddListener(OnLeft);
        RightBtn.onClickAddListener(OnRight);
        FormationBtn.onClickAddListener(OnFormation);
        SkinBtn.onClickAddListener(OnSkin);
        LockBtn.onClickAddListener(OnLockClick);
        SellBtn.onClickAddListener(OnBtnSellClick);
        ChangeBtn.onClickAddListener(OnChangeName);
        OneKeyArmedBtn.onClickAddListener(OnOneKeyArmed);
        OneKeyUninstallBtn.onClickAddListener(OnOneKeyUninstall);
        RepairBtn.onClickAddListener(OnStartRepairClick);
        FastRepairBtn.onClickAddListener(OnFastRepairClick);
        ShipListBtn.onClickAddListener(OnShipList);
        ModifyBtn.onClickAddListener(OnModify);
        // Pairs by position: the first child of MiddleObject gets OnCaption, the second the
        // sailors' page.
        foreach (var ((place, _), open) in Places.Zip(Pages))
            place.OnClickAction = open;
        foreach (var item in ShipBuffList)
            item.ClickAction = ClickBuff;
        DataList = Ships.ListShipId();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // These flags live in a shared instance that outlasts the window, so left set they would
        // still hide buttons on the next visit.
        Dock.isEnemyHideButton = Dock.isHideFleetButton = false;
    }

    private void ShowOwnersParts()
    {
        var isOwner = IsShow && !Dock.isEnemy && !Dock.isEnemyHideButton && ShipID != 0;
        // Does not depend on isOwner, so another player's ship still shows her places.
        MiddleObject!.SetActive(IsShow && ShipID != 0);
        LeftBtnsObj!.SetActive(isOwner);
        RightBtnsObj!.SetActive(isOwner);
        ChangeBtn!.Object.SetActive(isOwner);
        FormationBtn!.Object.SetActive(!Dock.isHideFleetButton);
        // The repair panel is for an owned ship short of full health. If GetShipItemData finds no
        // ship, the panel stays as it was.
        if (!isOwner)
            RepairObject!.SetActive(false);
        else if (Ships.GetShipItemData(ShipID) is { } ship)
            RepairObject!.SetActive(!ship.GetFullHp());
        var canBrowse = !Dock.isEnemy && DataList.Count > 1;
        LeftBtn!.Object.SetActive(canBrowse);
        RightBtn!.Object.SetActive(canBrowse);
    }

    private void ShowRepair(ShipItemData ship)
    {
        BloodBar!.Amount = ship.TotalHp == 0 ? 0 : (float)ship.Hp / ship.TotalHp;
        // True while an end time is set, that is, while the repair is running. The label then
        // counts down; otherwise it tells the loss of health, and the countdown is removed first
        // because both write to the same label.
        var isRepaired = ship.RepairEndTime != 0;
        RepairBtn!.Object.SetActive(!isRepaired);
        FastRepairBtn!.Object.SetActive(isRepaired);
        if (isRepaired)
            UITimeCountDownCommon.Count(RepairTimeText!, ship.RepairEndTime);
        else
        {
            UITimeCountDownCommon.Remove(RepairTimeText!);
            RepairTimeText!.Text = ShipDataInfoManager.Instance.GetShipHpLossString(ship.ShipId);
        }
    }

    public void OnLeft() => Browse(-1);

    public void OnRight() => Browse(1);

    private void Browse(int by)
    {
        if (!CanChangeShip || DataList.Count == 0)
            return;
        // Count is added before the remainder because % keeps the sign in C#: from index 0 of 5,
        // left gives (0 - 1 + 5) % 5 = 4, and right from 4 gives 0. CurrentIndex itself moves in
        // ShowShip, once the new ship is found in DataList.
        ChangeShip(DataList[(CurrentIndex + by + DataList.Count) % DataList.Count]);
    }

    /// <summary>Shows another one of the player's ships.</summary>
    public void ChangeShip(int id) => ShowShip(Ships.GetDockShipItemData(id));

    public void OnChangeName()
    {
        if (!Dock.isEnemy && ShipID != 0)
            ShipCare.Rename(ShipID);
    }

    public void OnBtnSellClick()
    {
        if (ShipID != 0)
            ShipCare.Sell(ShipID);
    }

    public void OnStartRepairClick() => ShipCare.Repair(ShipID);

    /// <summary>Ends the repair at once.</summary>
    public void OnFastRepairClick() => ShipCare.Finish(ShipID);

    /// <summary>Fills all her places.</summary>
    public void OnOneKeyArmed() =>
        new OneKeyShip { OnRequestSuccessAction = this.WhileHere(ShowEffect) }.SendRequest(ShipID);

    public void OnOneKeyUninstall() => new OneKeyShip().SendUninstallRequest(ShipID);

    private void OnLockClick()
    {
        // Sends the opposite of the present state, 0 to unlock and 1 to lock. The lock's pictures
        // don't change here; ShowShip sets them from IsLock.
        if (Ships.GetShipItemData(ShipID) is { } ship)
            new ShipSetRequest().SetLock(ShipID, ship.IsLock ? 0 : 1);
    }

    private void OnFormation()
    {
        Dock.ShipID = ShipID;
        UIShipFleetManager.Instance.NowShipFleetType = ShipFleetType.EditFleet;
        WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here());
    }

    public override bool StepBack()
    {
        // Clicks the button instead of calling Close, so both ways out run the same listener.
        BackBtn!.Click();
        return true;
    }

    /// <summary>Back to where the player came from.</summary>
    private void Close()
    {
        // Keeps a second tap from running Close again while the scene is being left.
        BackBtn!.IsInteractable = false;
        // What is pushed from here on would show an own ship in a stranger's place.
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
        Ships.SetCurrentIndex(0);
        (Dock.isEnemy, Dock.IsShowDock, Dock.DataList) = (false, true, null);
        // The player may have browsed since arriving, so the id shown last is stored, before
        // WayBack.Back leaves.
        if (Dock.IsBackToDock)
            Dock.ShipID = ShipID;
        WayBack.Back();
    }
}
