using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A plane in the store, or an empty place.</summary>
public sealed class UIAirportListCell : HorizontalTabelViewCell
{
    /// <summary>The frame of an empty place.</summary>
    public static readonly Color COLOR_DEFAULT = Color.White.WithAlpha(128 / 255f);

    /// <summary>What only a plane shows.</summary>
    public SceneObject? showPanel;

    public Image? QualityFrame;
    public Image? PlaneIcon;
    public Image? PlaneTypeIcon;
    public Image? PlaneLevelIcon;
    public Label? PlaneName;
    public Label? PowerFight;
    public Button? BtnClick;

    public int PlaneId { get; private set; }

    /// <summary>Comes with the plane, and true.</summary>
    [Derived]
    public Action<int, bool>? OnCellEvent { get; set; }

    [Derived]
    public bool IsShow
    {
        set
        {
            BtnClick!.Enabled = value;
            showPanel!.SetActive(value);
            if (!value)
                Quality = 0;
        }
    }

    [Derived]
    public int Quality
    {
        set
        {
            QualityFrame.SetSprite(UIQualityIconManage.Instance.GetShipDispositionQuality(value));
            if (value == 0)
                QualityFrame!.Color = COLOR_DEFAULT;
        }
    }

    public void Refresh(BagAllItemData? data)
    {
        if (data == null || ConfigPlaneService.Instance.GetPlaneInfo(data.ConfigID) is not { } row)
        {
            SetEmpty();
            return;
        }
        var marks = UIQualityIconManage.Instance;
        IsShow = true;
        Quality = row.Quality;
        PlaneName!.Text = row.PlaneName;
        PlaneIcon.SetSprite(AssetFamilyName.ATLAS_PLANE, row.Icon);
        PowerFight!.Text = row.FightCapacity.ToCurrencyFormat();
        PlaneTypeIcon.SetSprite(
            marks.GetPlaneType(row.PlaneType, UIQualityIconManage.GoodTypeSpriteColorKind.Silvery)
        );
        PlaneLevelIcon.SetSprite(marks.GetGoodLevel(row.Level));
        PlaneId = data.Id;
    }

    public void SetEmpty()
    {
        PlaneId = 0;
        IsShow = false;
    }

    protected override void OnStarted() =>
        BtnClick.onClickAddListener(() => OnCellEvent?.Invoke(PlaneId, true));
}
