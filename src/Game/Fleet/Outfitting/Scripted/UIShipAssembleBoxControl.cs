using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A place on the fitting screen of scripts.</summary>
public sealed class UIShipAssembleBoxCell : UIShipDispositionMainGunGridCell
{
    /// <summary>From 1.</summary>
    public int BoxPost;

    /// <summary>The id of what is in it; 0 for nothing.</summary>
    [Derived]
    public int TagUser { get; set; }

    [Derived]
    public int Quality
    {
        set => Bg.SetSprite(UIQualityIconManage.Instance.GetShipDispositionQuality(value));
    }

    [Derived]
    public Sprite? EquipIcon
    {
        set => Icon.SetSprite(value);
    }

    [Derived]
    public bool IsClick
    {
        set => Object.Get<Button>()!.IsInteractable = value;
    }

    /// <summary>People are shown a little larger than things.</summary>
    [Derived]
    public bool IsSailor
    {
        set => Icon!.Object.LocalScale = Vector3.One * (value ? 1.2f : 0.85f);
    }

    /// <summary>The ship hasn't got the place, which doesn't show then.</summary>
    [Derived]
    public bool IsLock
    {
        get => !Object.IsActive;
        set => Object.SetActive(!value);
    }

    /// <summary>Comes with that id.</summary>
    [Derived]
    public Action<int, bool>? OnBoxCellEvent { get; set; }

    /// <summary>Counts down to the end of a paint, in server seconds; 0 for one that stays.</summary>
    [Derived]
    public int SkinEndTime
    {
        set
        {
            var time = SkinTime;
            time.Object.Parent!.SetActive(true);
            if (value == 0)
            {
                UITimeCountDownCommon.Remove(time);
                time.Text = Localization.Instance.GetString(Language.SHIP_SKIN_TIME_FOREVER);
            }
            else
                UITimeCountDownCommon.Count(
                    time,
                    value,
                    () =>
                    {
                        IsHidSkinTime();
                        UIShipAssembleManage.Instance.OnSkinEndTimeEvent?.Invoke();
                    }
                );
        }
    }

    private Label SkinTime => Object.Find("SkinTimeBg/SkinTime")!.Get<Label>()!;

    public void IsHidSkinTime()
    {
        UITimeCountDownCommon.Remove(SkinTime);
        SkinTime.Object.Parent!.SetActive(false);
    }

    /// <param name="isThere">Whether the ship has the place; others don't show.</param>
    internal void Fill(FittingKind kind, int id, bool isThere)
    {
        TagUser = id;
        Object.SetActive(isThere);
        Show(kind, id, isThere);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ClickAction = _ => OnBoxCellClick();
    }

    public void OnBoxCellClick()
    {
        if (TagUser != 0)
            OnBoxCellEvent?.Invoke(TagUser, false);
    }
}

/// <summary>The places of the kind that the screen is about.</summary>
public sealed class UIShipAssembleBoxControl : Component
{
    public UIShipAssembleBoxCell[] listData = [];

    [Derived]
    public Action<int, bool>? OnEquipBoxEvent { get; set; }

    /// <summary>Whose places they are.</summary>
    [Derived]
    public int ShipId
    {
        get => UIShipAssembleManage.Instance.ShipId;
        set => UIShipAssembleManage.Instance.ShipId = value;
    }

    /// <summary>Their kind.</summary>
    public int NowType => UIShipAssembleManage.Instance.NowType;

    private static ShipAssembleEquipBoxManage Places => UIShipAssembleManage.Instance.BoxManage;

    public void InitBoxInfo()
    {
        Places.BoxConterl = this;
        if (Places.DataType == (int)AssembleDataType.MainGun)
            Places.InitMainGunBoxData();
        else if (Places.DataType == (int)AssembleDataType.ShipSkin)
            Places.InitShipSkinData();
        else
            Places.InitBoxes();
    }

    public UIShipAssembleBoxCell? GetBoxCell(int post) =>
        Array.Find(listData, box => box.BoxPost == post);

    protected override void OnStarted()
    {
        Places.BoxConterl = this;
        foreach (var box in listData)
            box.OnBoxCellEvent = (id, isNew) => OnEquipBoxEvent?.Invoke(id, isNew);
    }
}

/// <summary>The places with the kinds beside them, and a button that closes them.</summary>
public sealed class UIShipAssembleEquipBoxControl : Component
{
    public Button? btn;
    public UIShipAssembleBoxControl? BoxControl;
    public UIShipAssembleTypeBtnControl? TypeBtnControl;

    /// <summary>Comes with the kind, 0 for none.</summary>
    [Derived]
    public Action<int>? OnEquipTypeChangeEvent { get; set; }

    /// <summary>The kind whose sign the button shows, 0 for none.</summary>
    [Derived]
    public int NowType
    {
        set =>
            btn!
                .Object.Find("Icon")!
                .Get<Image>()
                .SetSprite(AssetFamilyName.ATLAS_ICON, $"ShipEquipTpyeBtnIcon0{value}");
    }

    /// <summary>Where scripts move it to when it goes, and when it comes.</summary>
    public float HidX => Beside(1.5f);

    public float ShowX => Beside(0.5f);

    public void OnClick() => OnEquipTypeChangeClick(0);

    public void OnEquipTypeChangeClick(int kind)
    {
        NowType = kind;
        OnEquipTypeChangeEvent?.Invoke(kind);
        BoxControl!.Object.SetActive(IsShowBox(kind));
    }

    /// <summary>A captain has no place, and not every ship has some for planes.</summary>
    public static bool IsShowBox(int kind) =>
        kind != 0 && UIShipAssembleManage.Instance.BoxManage.GetBoxNum() > 0;

    private float Beside(float widths) =>
        Object.PointToWorld(new Vector3(widths * Object.Rect!.Width, 0, 0)).X;

    protected override void OnStarted()
    {
        btn.onClickAddListener(OnClick);
        TypeBtnControl!.OnEquipTypeChangeEvent = OnEquipTypeChangeClick;
    }
}

/// <summary>A button for each kind, whose <see cref="UITag"/> names it.</summary>
public sealed class UIShipAssembleTypeBtnControl : Component
{
    public Button[] listData = [];

    [Derived]
    public Action<int>? OnEquipTypeChangeEvent { get; set; }

    protected override void OnStarted()
    {
        foreach (var button in listData)
            button.onClickAddListener(() => OnTypeBtnClick(button.Object));
    }

    public void OnTypeBtnClick(SceneObject button) =>
        OnEquipTypeChangeEvent?.Invoke(button.Get<UITag>()!.TagUser);
}

/// <summary>What could be fitted, below its title.</summary>
public sealed class UIShipAssembleBottomControl : Component
{
    public Label? titleValue;
    public UIShipAssembleListControl? ListControl;

    /// <summary>Where scripts move it to when it goes, and when it comes.</summary>
    public float HidY => Object.PointToWorld(new Vector3(0, -Object.Rect!.Height - 50, 0)).Y;

    public float ShowY => Object.Position.Y;

    public void OnDataTypeChangeClick(int kind)
    {
        if (kind == 0)
            return;
        titleValue!.Text = GetTitleDes(kind);
        ListControl!.OnAssembleTypeChangeClick(kind);
    }

    /// <summary>Torpedoes have no title.</summary>
    public static string GetTitleDes(int kind) =>
        kind != (int)AssembleDataType.Torpeo && AssembleKinds.Of(kind) is { } places
            ? Localization.Instance.GetString(places.Name)
            : "";
}
