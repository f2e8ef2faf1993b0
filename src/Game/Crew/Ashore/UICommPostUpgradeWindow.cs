using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Compares what somebody gives his ship with the next level, and asks whether he shall rise.</summary>
public sealed class UICommPostUpgradeWindow : ClosableWindow
{
    /// <summary>The medals that it takes.</summary>
    public Label? upCostValue;
    public Image? notUpIcon;
    public Image? upIcon;
    public Label? notUpLevel;
    public Label? upLevel;
    public SceneObject? infoPanel;

    /// <summary>The model of a row, with "Des", "Value" and "AddValue".</summary>
    public SceneObject? addInfoCell;
    public Button? btnConfirmUp;

    [Derived]
    public int StaffId { get; set; }

    /// <summary>See <see cref="StaffType"/>.</summary>
    [Derived]
    public int iStaffType { get; set; }

    [Derived]
    public Action<int>? OnConfirmUpgradeEvent { get; set; }

    /// <param name="confirm">Gets this window, to close it when he has risen, and his id.</param>
    public static void Open(int staffType, int staffId, Action<SceneObject, int> confirm)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostUpgrade", false)
            ?.Get<UICommPostUpgradeWindow>();
        if (window == null)
            return;
        (window.iStaffType, window.StaffId) = (staffType, staffId);
        window.OnConfirmUpgradeEvent = id => confirm(window.Object, id);
    }

    public void InitCaptain()
    {
        if (DataPool.Instance.captainDataMgr.GetCaptainItemData(StaffId) is not { } captain)
            return;
        var captains = ConfigCaptainService.Instance;
        var (type, level) = (captain.CaptainType, captain.CaptainLv);
        ShowLevels(level, captains.GetCaptainRankIcon);
        upCostValue!.Text = captain.LevelPrice;
        btnConfirmUp!.IsInteractable = captain.CanGainLevel;
        Compare(
            StaffAttributes.Of(captains.GetCaptainLevelInfo(type, level)),
            StaffAttributes.Of(captains.GetCaptainLevelInfo(type, level + 1))
        );
    }

    public void InitSailor()
    {
        if (DataPool.Instance.sailorDataMgr.GetSailorItemData(StaffId) is not { } sailor)
            return;
        var sailors = ConfigSailorService.Instance;
        var (type, level) = (sailor.SailorType, sailor.SailorLv);
        var next = sailors.GetSailorLevelInfo(type, level + 1);
        ShowLevels(level, sailors.GetSailorRankIcon);
        upCostValue!.SetValue(next?.UpgradeMedal ?? 0);
        Compare(
            StaffAttributes.Of(sailors.GetSailorLevelInfo(type, level)),
            StaffAttributes.Of(next)
        );
    }

    /// <summary>Adds a row for what both levels have.</summary>
    public void SetAddInfo(int id, AddAtrributeClass value1, AddAtrributeClass value2)
    {
        var row = addInfoCell!.Clone(infoPanel);
        row.SetActive(true);
        row.Find("Icon")!
            .Get<Image>()
            .SetSprite(
                AssetFamilyName.ATLAS_ABILITY,
                ConfigAbilityInForService.Instance.GetInfo(id)?.Icon ?? ""
            );
        Write("Des", ConfigAbilityInForService.Instance.GetNameById(id));
        Write("Value", value1.AddDes);
        Write("AddValue", value2.AddDes);
        var hasRisen = value2.AddAtrributeValue > value1.AddAtrributeValue;
        row.Find("AddValue")!.Get<Label>()!.SetColor(hasRisen ? "5CC08A" : "A3C3D5");

        void Write(string part, string text) => row.Find(part)!.Get<Label>()!.Text = text;
    }

    /// <summary>The same for plain numbers; 0 for what one of the levels lacks.</summary>
    public void SetAddInfo(int id, float value1, float value2)
    {
        if (value1 == 0 || value2 == 0)
            return;
        var (now, next) = (new AddAtrributeClass(), new AddAtrributeClass());
        now.InitAtrribute(value1, id);
        next.InitAtrribute(value2, id);
        SetAddInfo(id, now, next);
    }

    public void OnBtnConfirmUpClick() => OnConfirmUpgradeEvent?.Invoke(StaffId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirmUp.onClickAddListener(OnBtnConfirmUpClick);
        if (iStaffType == StaffType.Captain)
            InitCaptain();
        else if (iStaffType == StaffType.Sailor)
            InitSailor();
    }

    private void ShowLevels(int level, Func<int, string> getBadge)
    {
        notUpIcon.SetSprite(AssetFamilyName.ATLAS_BADGE, getBadge(level));
        upIcon.SetSprite(AssetFamilyName.ATLAS_BADGE, getBadge(level + 1));
        notUpLevel!.Text = level.ToString(CultureInfo.InvariantCulture);
        upLevel!.Text = (level + 1).ToString(CultureInfo.InvariantCulture);
    }

    private void Compare(
        Dictionary<int, AddAtrributeClass> now,
        Dictionary<int, AddAtrributeClass> next
    )
    {
        foreach (var (id, value) in now)
            if (next.TryGetValue(id, out var then))
                SetAddInfo(id, value, then);
    }
}
