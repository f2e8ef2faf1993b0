/*
 * Lets the player put together the fleet for the base that the expedition manager names, and sends
 * it off. The places in listReadyToExpeditionShipIds, made in OnCreated, are the state the rest
 * works on: SetShipWithCtl changes one of them, and ShowFleet then hands the chosen ids to the
 * manager and redraws the panels and the bonus. The models follow by themselves, as OnFrame loads
 * what a changed place lacks and OnSettle keeps the panels beside the ships. The strip and the go
 * button are redrawn by UpdateBottom, a separate call after a change.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The fleet of an expedition: five ships, what the base asks of them, and what they will bring.</summary>
public sealed partial class UIExpeditionMainWindow : UIWindow
{
    /// <summary>From one ship to the next.</summary>
    private const int SHIP_COLUM = 158;
    private const float ShipScale = 1.25f;

    /// <summary>From a ship to the panel that tells of her.</summary>
    private static readonly Vector3 toPanel = new(0, 0, -112);

    /// <summary>She shows the player her bow.</summary>
    private const float ShipTurn = 147;

    public UIExpeditionMainTopControl? topControl;
    public UIExpeditionMainBottomControl? bottomControl;

    /// <summary>Fills the fleet with the ships that suit the base.</summary>
    public Button? RepairBtn;
    public Button? btnGoExpedition;

    /// <summary>Says how the strip is sorted, and has the player choose.</summary>
    public Button? btnSort;

    public Label? m_txtExpeditionTitle;
    public Label? m_txtExpeditionDesc;

    /// <summary>How long the fleet will be away.</summary>
    public Label? Duration;
    public UIExpeditionGoConditionCtl? m_ctlCondition1;
    public UIExpeditionGoConditionCtl? m_ctlCondition2;
    public UIExpeditionGoConditionCtl? m_ctlCondition3;
    public UIExpeditionIncomeCtl? m_ctlIncomeGold;
    public UIExpeditionIncomeCtl? m_ctlIncomeOil;
    public UIExpeditionIncomeCtl? m_ctlIncomeSteel;
    public UIExpeditionIncomeCtl? m_ctlIncomeAluminum;
    public UIExpeditionIncomeAddCtl? m_ctlIncomeAdd;
    public ExpeditionFindsStrip? Finds;
    public UIExpeditionGirdShipCtl? m_ctlShipGird1;
    public UIExpeditionGirdShipCtl? m_ctlShipGird2;
    public UIExpeditionGirdShipCtl? m_ctlShipGird3;
    public UIExpeditionGirdShipCtl? m_ctlShipGird4;
    public UIExpeditionGirdShipCtl? m_ctlShipGird5;

    /// <summary>Where the first ship stands.</summary>
    public Vector3 origlePoint = new(9500, 0, 10100);

    /// <summary>
    /// A place's position in this list equals its iGirdIndex, and the code indexes by it. Emptying
    /// a place sets its ship to 0 and keeps the entry, so the others don't move up.
    /// </summary>
    private readonly List<CGirdShipInfo> listReadyToExpeditionShipIds = [];
    private UIShipSortRuleWindow? objSortPannel;

    private static UIExpeditionManager Expeditions => UIExpeditionManager.GetInstance();

    /// <summary>
    /// Read anew from the manager at each use, so work that ends later, such as a request, has to
    /// keep its own copy.
    /// </summary>
    private static int Base => Expeditions.GetNowOperationExpeditionBaseId();

    private UIExpeditionGirdShipCtl[] Places =>
        [m_ctlShipGird1!, m_ctlShipGird2!, m_ctlShipGird3!, m_ctlShipGird4!, m_ctlShipGird5!];

    /// <summary>The ships that are to go.</summary>
    public List<int> ReadyToExpeditionShipIds =>
        [.. listReadyToExpeditionShipIds.Select(place => place.iShipId).Where(ship => ship != 0)];

    public override bool IsHideMainCamera() => false;

    /// <summary>
    /// Asked with 0, this answers whether a place is still empty.
    /// </summary>
    public bool IsShipAlreadyInPrepare(int iShipId) =>
        listReadyToExpeditionShipIds.Exists(place => place.iShipId == iShipId);

    /// <summary>Gives a ship the first free place; in a full fleet there is none.</summary>
    public void AddShip(int iShipId)
    {
        // A ship can stand in one place only, so one already chosen is turned away before a place
        // is sought. An id of 0 changes nothing either: it counts as chosen while a place is
        // empty, and otherwise no place is free.
        if (IsShipAlreadyInPrepare(iShipId) || QueryEmptyShipGird() is not { } place)
            return;
        SetShipWithCtl(place.iGirdIndex, iShipId);
        ShowFleet();
    }

    /// <summary>Shows in the strip who has been chosen.</summary>
    public void UpdateBottom()
    {
        bottomControl?.BottomUpdate();
        var (count, all) = (
            ReadyToExpeditionShipIds.Count,
            ExpeditionConditionMgr.iCanGoExpeditionNum
        );
        // With three ships of five the label ends in 3/5; with all five it is the bare text.
        // OnGoExpedition counts for itself and doesn't rely on how the button looks.
        btnGoExpedition.SetIdle(count < all);
        var text = Localization.Instance.GetString(Language.EXPEDITION_UI_GO);
        btnGoExpedition!
            .Object.GetInChildren<Label>(true)
            ?.Text = count < all ? $"{text} {count}/{all}" : text;
    }

    public CGirdShipInfo? QueryEmptyShipGird() =>
        listReadyToExpeditionShipIds.Find(place => place.iShipId == 0);

    /// <param name="iGirdIndex">From 0.</param>
    /// <param name="iShipId">Below 1 for nobody. Her model comes with one of the next frames.</param>
    public void SetShipWithCtl(int iGirdIndex, int iShipId)
    {
        // The index must be that of an existing place, or the list throws. The caller has to
        // follow up with ShowFleet, since nothing on the screen or in the manager changes here.
        var place = listReadyToExpeditionShipIds[iGirdIndex];
        // The old model has to go before its reference is dropped, or nothing here could destroy
        // it any more. The empty reference and the cleared isMissing are what make OnFrame load
        // the new ship.
        place.shipTransform?.DestroyNow();
        (place.shipTransform, place.iShipId, place.isMissing) = (null, Math.Max(0, iShipId), false);
    }

    public void OnOneKeyConfigExpeditionShip()
    {
        // The list can be shorter than the fleet when few ships are free. ElementAtOrDefault then
        // gives 0, so with three ships the places 3 and 4 are emptied.
        var ships = Expeditions.AutoConfigExpeditionShipByBaseId(Base);
        // Who stands there already stays.
        foreach (var place in listReadyToExpeditionShipIds)
            if (ships.ElementAtOrDefault(place.iGirdIndex) is var ship && ship != place.iShipId)
                SetShipWithCtl(place.iGirdIndex, ship);
        ShowFleet();
        UpdateBottom();
    }

    public void OnGoExpedition()
    {
        // Both are taken before the request, because the answer comes later: Base may name another
        // base by then, and Clear empties the places. The list is a copy, so Clear doesn't touch
        // it.
        var (type, ships) = (Base, ReadyToExpeditionShipIds);
        if (ships.Count < ExpeditionConditionMgr.iCanGoExpeditionNum)
        {
            UITipUtil.ShowEx(Language.UIResExpeditionCanNotGo);
            return;
        }
        new ExpeditionRequest
        {
            Owner = this,
            OnSuccess = _ =>
            {
                Clear();
                // Comes before the next window is pushed, since that one reads its fleet from the
                // same data manager.
                DataPool.Instance.expeditionDataMgr.SetGoExpeditionShipFleet(type, ships);
                UIManager.Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIOnAnExpedition");
            },
        }.RequestGoExpeditent(
            ships,
            DataPool.Instance.expeditionDataMgr.GetServerWaterIndexByBaseId(type)
        );
    }

    /// <summary>Tells what the base asks for.</summary>
    public void ResetConditionInfo()
    {
        var conditions = Expeditions.GetExpeditionBaseConditionList(Base);
        UIExpeditionGoConditionCtl[] panels =
        [
            m_ctlCondition1!,
            m_ctlCondition2!,
            m_ctlCondition3!,
        ];
        foreach (var (at, panel) in panels.Index())
        {
            // A base with two conditions gives null for the third panel, which is then hidden;
            // conditions beyond the third aren't shown.
            var condition = conditions.ElementAtOrDefault(at);
            panel.Object.SetActive(condition != null);
            if (condition != null)
                panel.SetConditionInfo(
                    condition.iNum,
                    condition.iLevel,
                    condition.iQuality,
                    condition.iKind,
                    condition.iShipId
                );
        }
    }

    public void ResetIncomeAddInfo() =>
        m_ctlIncomeAdd!.SetConditionOkNum(
            Expeditions.GetConditionOkNum(ReadyToExpeditionShipIds, Base)
        );

    public void ResetShipGirdInfo()
    {
        foreach (var (panel, place) in Places.Zip(listReadyToExpeditionShipIds))
        {
            panel.SetGirdIndex(place.iGirdIndex);
            // An empty place, or a ship without data or a config row, hides the panel's ship. The
            // index is set before that in either case.
            if (DataPool.Instance.shipDataMgr.GetShipItemData(place.iShipId)?.ShipConfig is { } row)
                panel.SetGirdShipInfo(row.Level, row.Quality, row.Kind, row.Id);
            else
                panel.ActiveShipGird(false);
        }
    }

    public void OnClickBtnSort() => objSortPannel?.Object.SetActive(true);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The places lie along X, from 9500 for the first to 9500 + 4 * 158 = 10132 for the fifth.
        // origlePoint is read only now, so a later change to it moves no ship.
        for (var i = 0; i < ExpeditionConditionMgr.iCanGoExpeditionNum; i++)
            listReadyToExpeditionShipIds.Add(
                new CGirdShipInfo
                {
                    iGirdIndex = i,
                    vec3ShipPos = origlePoint + new Vector3(SHIP_COLUM * i, 0, 0),
                }
            );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StarOne();
        StarTwo();
        StarThree();
        StartFour();
        btnSort.onClickAddListener(OnClickBtnSort);
        RepairBtn.onClickAddListener(OnOneKeyConfigExpeditionShip);
        btnGoExpedition.onClickAddListener(OnGoExpedition);
        // Each handler keeps its own index, so a tap on the third panel empties place 2.
        foreach (var (at, panel) in Places.Index())
            panel.Object.Get<Button>().onClickAddListener(() => Empty(at));
        SetContont();
        ResetExpeditionBaseInfo();
        ResetIncomeInfo();
        ResetConditionInfo();
        // In the dock, one of them may have been given for another ship.
        var ships = DataPool.Instance.shipDataMgr;
        // Numbered after the filter, so gaps close: of 12, 30 and 7 with 30 gone, 12 takes place 0
        // and 7 place 1. ShowFleet must not run before this loop, because it would overwrite
        // Chosen with the still empty fleet.
        foreach (
            var (at, ship) in Expeditions
                .Chosen.Where(ship => ships.GetShipItemData(ship) != null)
                .Index()
        )
            SetShipWithCtl(at, ship);
        ShowFleet();
        UpdateBottom();
    }

    /// <summary>Each model takes a while, so they come one by one.</summary>
    protected override void OnFrame()
    {
        // Finds the first place that has a ship but no model, and so loads at most one a frame.
        var place = listReadyToExpeditionShipIds.Find(each =>
            each is { iShipId: not 0, shipTransform: null, isMissing: false }
        );
        if (place == null)
            return;
        place.shipTransform = LoadShipTransform(place.iShipId);
        // Without this mark a ship that has no model would be tried again in every frame, and
        // those after her would never get their turn.
        place.isMissing = place.shipTransform == null;
        place.shipTransform?.Position = place.vec3ShipPos;
    }

    protected override void OnSettle()
    {
        // Below another window the panels wait out of sight with all the rest.
        if (Object.Rect!.AnchoredPosition == anchoredHidePosition)
            return;
        foreach (var (panel, place) in Places.Zip(listReadyToExpeditionShipIds))
            UIFollow.Place(panel.Object, place.vec3ShipPos + toPanel);
        // The view is a little aslant; the panels aren't.
        var height = m_ctlShipGird5!.Object.Position.Y;
        // The height is that of the fifth panel, so this has to follow the loop that places them
        // all.
        foreach (var panel in Places)
            panel.Object.Position = panel.Object.Position with { Y = height };
    }

    protected override void OnDestroyed()
    {
        // Only the models go; Chosen stays with the manager, from which OnStarted restores the
        // fleet when the window is opened again.
        foreach (var place in listReadyToExpeditionShipIds)
            place.shipTransform?.Destroy();
        base.OnDestroyed();
    }

    /// <summary>
    /// Null if the player has no such ship or no model can be loaded; OnFrame turns that into
    /// isMissing.
    /// </summary>
    private static SceneObject? LoadShipTransform(int shipId)
    {
        if (
            DataPool.Instance.shipDataMgr.GetShipItemData(shipId) is not { } ship
            || ShipModels.Load(ship) is not { } model
        )
            return null;
        model.LocalEuler = new Vector3(0, ShipTurn, 0);
        model.LocalScale = new Vector3(ShipScale);
        return model;
    }

    private void Empty(int place)
    {
        SetShipWithCtl(place, 0);
        ShowFleet();
        UpdateBottom();
    }

    private void Clear()
    {
        foreach (var place in listReadyToExpeditionShipIds)
            SetShipWithCtl(place.iGirdIndex, 0);
        ShowFleet();
    }

    /// <summary>
    /// Belongs after each change to the places. Chosen gets a new list without the empty places, so
    /// it doesn't follow later changes by itself.
    /// </summary>
    private void ShowFleet()
    {
        Expeditions.Chosen = ReadyToExpeditionShipIds;
        ResetShipGirdInfo();
        ResetIncomeAddInfo();
    }

    private void ResetExpeditionBaseInfo()
    {
        // A base without a row leaves the title, the text, the time and the finds as they were.
        if (ConfigManager.GetInstance().Expedition().GetItem(Base) is not { } row)
            return;
        (m_txtExpeditionTitle!.Text, m_txtExpeditionDesc!.Text) = (row.ExpeditionName, row.Des);
        Duration!.Text = Timestamp.AccelerateTimeToString(row.Time);
        Finds!.Show(row);
    }

    /// <summary>
    /// Hourly amounts without the bonus, cut to whole numbers by the manager: a rate of 0.25 a
    /// second shows as 900.
    /// </summary>
    private void ResetIncomeInfo()
    {
        m_ctlIncomeGold!.SetNum(UIExpeditionManager.GetGoldHourIncomeByBaseId(Base));
        m_ctlIncomeOil!.SetNum(UIExpeditionManager.GeteOilHourIncomeByBaseId(Base));
        m_ctlIncomeSteel!.SetNum(UIExpeditionManager.GetSteelHourIncomeByBaseId(Base));
        m_ctlIncomeAluminum!.SetNum(UIExpeditionManager.GetAluminumHourIncomeByBaseId(Base));
    }

    private void SetContont()
    {
        objSortPannel = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIPLAYERSYSTEM, "UIShipSortSetting")
            ?.Get<UIShipSortRuleWindow>();
        objSortPannel?.Object.SetParent(Object, keepWorld: false);
        objSortPannel?.SetMilitaryBtnString = SetBtnSortText;
        // Loaded once and kept hidden until the sort button shows it. If it can't be loaded the
        // field stays null, and the button does nothing.
        objSortPannel?.Object.SetActive(false);
        SetBtnSortText(ShipSortType.CurrentSelectSortType, true);
    }

    private void SetBtnSortText(int kind, bool isRefresh)
    {
        var text = kind switch
        {
            ShipSortType.SortType.Power => Language.POWER_PRIOR,
            ShipSortType.SortType.Quality => Language.QUALITY_PRIOR,
            ShipSortType.SortType.Level => Language.LEVEL_PRIOR,
            _ => 0,
        };
        // An unknown kind gives 0 and leaves the old label, but the strip is still refreshed if
        // that was asked.
        if (text != 0)
            btnSort!.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetString(text);
        if (isRefresh)
            bottomControl?.BottomRefresh();
    }

    /// <summary>A place of the fleet.</summary>
    public sealed class CGirdShipInfo
    {
        public int iGirdIndex;

        /// <summary>0 for nobody.</summary>
        public int iShipId;

        /// <summary>
        /// Null while nobody stands here, while her model is still to be loaded, and when there is
        /// none; iShipId and isMissing tell these apart.
        /// </summary>
        public SceneObject? shipTransform;
        public Vector3 vec3ShipPos;

        /// <summary>There is no model of her.</summary>
        internal bool isMissing;
    }
}
