using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Tells all about an arm that a script could fit or take off.</summary>
public sealed class UIShipAssembleEquipInfoWindow : UIArmsInfoCommonWindow
{
    /// <summary>See <see cref="AssembleDataType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>It is aboard, and the button takes it off.</summary>
    [Derived]
    public bool IsUse { get; set; }

    [Derived]
    public Action<int, bool>? OnArmsUseEvent { get; set; }

    public static int GetUseText(bool isUse) =>
        isUse ? Language.UIShipAssembleEquipInfoWindowUninstall : Language.SHARE_BTN_USER;

    public override void OnClick()
    {
        if (OnArmsUseEvent == null)
            return;
        OnArmsUseEvent(ArmsId, IsUse);
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        NowBagType = (AssembleDataType)NowType switch
        {
            AssembleDataType.Turbine or AssembleDataType.Equip => BagType.Type.Equip,
            AssembleDataType.Plane => BagType.Type.Plane,
            _ => BagType.Type.Gun,
        };
        SetClickBtnTitleText(GetUseText(IsUse));
        base.OnStarted();
    }
}

/// <summary>The same for captains and sailors.</summary>
public sealed class UIShipAssembleStaffInfoWindow : ArmsInfoWindow
{
    public Label? titleValue;

    /// <summary>Has a cell for each skill.</summary>
    public SceneObject? skillPanel;

    [Derived]
    public int StaffId
    {
        get => ArmsId;
        set => ArmsId = value;
    }

    /// <summary>A shop shows him, which fills the window by itself; there is nothing to do with him.</summary>
    [Derived]
    public bool IsUnionShopOpen { get; set; }

    /// <summary>See <see cref="AssembleDataType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    /// <summary>He is aboard, and the button sends him ashore.</summary>
    [Derived]
    public bool IsUse { get; set; }

    [Derived]
    public Action<int, bool>? OnStaffUseEvent { get; set; }

    public override void OnClick()
    {
        if (OnStaffUseEvent == null)
            return;
        UIManager.Instance.PopWindow();
        OnStaffUseEvent(StaffId, IsUse);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnClick!.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetString(
            UIShipAssembleEquipInfoWindow.GetUseText(IsUse)
        );
        btnClick.Object.SetActive(!IsUnionShopOpen && !DockSceneParams.Instance.isEnemy);
        var pool = DataPool.Instance;
        if (NowType == (int)AssembleDataType.Captain)
            Show(pool.captainDataMgr.GetCaptainItemData(StaffId));
        else
            Show(pool.sailorDataMgr.GetSailorItemData(StaffId));
    }

    private void Show(CaptainItemData? captain)
    {
        titleValue!.Text = Localization.Instance.GetString(
            Language.UIShipAssembleStaffInfotitleValueCap
        );
        if (captain == null || IsUnionShopOpen)
            return;
        Fill(FittingKind.Captain, captain.all_atrr_list.Values);
        UICommandPostCaptainPanel.ShowSkills(skillPanel!, captain);
    }

    private void Show(SailorItemData? sailor)
    {
        titleValue!.Text = Localization.Instance.GetString(
            Language.UIShipAssembleStaffInfotitleValueMember
        );
        if (sailor == null || IsUnionShopOpen)
            return;
        Fill(FittingKind.Sailors, sailor.all_atrr_list.Values);
        foreach (var (i, cell) in skillPanel!.Children.Index())
            cell.Get<UICommandPostBuffSkillCellNew>()!
                .InitSailorCell(sailor.ListSailorBuff.ElementAtOrDefault(i));
    }

    private void Fill(FittingKind kind, IEnumerable<AddAtrributeClass> values)
    {
        var person = kind.Describe(StaffId)!;
        Show(person.Name, person.Icon, person.Quality, person.FightCapacity);
        cellObj!.Show(
            values.Select(value => new ArmsValue(value.AtrributeID, value.AddAtrributeValue)),
            infoPanel!
        );
    }
}
