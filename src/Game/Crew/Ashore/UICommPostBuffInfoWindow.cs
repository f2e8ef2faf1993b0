using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Describes a skill. What a captain does in fights can be locked here: he keeps it when he learns others.</summary>
public sealed class UICommPostBuffInfoWindow : ClosableWindow
{
    public Label? buffLv;
    public Label? buffDes;
    public Label? buffName;

    /// <summary>What the button says.</summary>
    public Label? btnTitleValue;
    public Image? buffIcon;
    public Button? btnClick;
    public SceneObject? lockObj;

    /// <summary>Says that a captain never loses this skill.</summary>
    public SceneObject? lasting;

    [Derived]
    public int StaffId { get; set; }

    /// <summary>See <see cref="StaffType"/>.</summary>
    [Derived]
    public int iStaffType { get; set; }

    [Derived]
    public int BuffId { get; set; }

    [Derived]
    public Action<int>? OnLockEvent { get; set; }

    [Derived]
    public Action<int>? OnNoLockEvent { get; set; }

    /// <param name="isLocking">Get this window, to close it when that is done, and the skill's id.</param>
    public static void Open(
        int staffType,
        int staffId,
        int skill,
        Action<SceneObject, int>? isLocking,
        Action<SceneObject, int>? isUnlocking
    )
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostBuffInfo", false)
            ?.Get<UICommPostBuffInfoWindow>();
        if (window == null)
            return;
        (window.iStaffType, window.StaffId, window.BuffId) = (staffType, staffId, skill);
        window.OnLockEvent = id => isLocking?.Invoke(window.Object, id);
        window.OnNoLockEvent = id => isUnlocking?.Invoke(window.Object, id);
    }

    public void InitCaptain()
    {
        var captains = DataPool.Instance.captainDataMgr;
        if (
            captains.GetCaptainItemData(StaffId) == null
            || ConfigCaptainService.Instance.GetCaptainBuffInfo(BuffId) is not { } row
        )
            return;
        Show(row.Name, ConfigCaptainService.TextOf(row), row.Lv);
        buffIcon.SetSprite(AssetFamilyName.ATLAS_SKILL_CAPTAINBUFF, row.Icon);
        var (canReplace, isLocked) = (
            CaptainItemData.CanReplace(BuffId),
            captains.IsBuffLock(StaffId, BuffId)
        );
        btnClick!.Object.SetActive(canReplace);
        lasting!.SetActive(!canReplace);
        lockObj!.SetActive(isLocked);
        btnTitleValue!.Text = Localization.Instance.GetString(
            isLocked ? Language.COMMAND_SKILL_BTN_02 : Language.COMMAND_SKILL_BTN_01
        );
        btnClick.onClickAddListener(isLocked ? OnNoLockClick : OnLockClick);
    }

    public void InitSailor()
    {
        if (
            DataPool.Instance.sailorDataMgr.GetSailorItemData(StaffId) == null
            || ConfigSailorService.Instance.GetSailorBuffInfo(BuffId) is not { } row
        )
            return;
        Show(row.Name, Spelling.Fill(row.Des, " ", row.Value), row.Lv);
        buffIcon.SetSprite(AssetFamilyName.ATLAS_SKILL_SAILORBUFF, row.Icon);
    }

    public void OnLockClick() => OnLockEvent?.Invoke(BuffId);

    public void OnNoLockClick() => OnNoLockEvent?.Invoke(BuffId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnClick!.Object.SetActive(false);
        if (iStaffType == StaffType.Captain)
            InitCaptain();
        else if (iStaffType == StaffType.Sailor)
            InitSailor();
    }

    private void Show(string name, string text, int level)
    {
        buffName!.Text = name;
        buffDes!.Text = text;
        buffLv!.Text = Localization.Instance.GetStringFormat(Language.COMMAND_BTN_01, level);
    }
}
