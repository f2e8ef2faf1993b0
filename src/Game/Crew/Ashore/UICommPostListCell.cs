using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>A captain or a sailor in a strip, or an empty place.</summary>
public sealed class UICommPostListCell : HorizontalTabelViewCell
{
    private const float EmptyAlpha = 0.5f;

    public Image? quality;
    public Image? staffIcon;
    public Image? rankIcon;

    /// <summary>The group of a sailor.</summary>
    public Image? sailorTypeIcon;
    public Label? staffName;
    public SceneObject? SelectObj;

    /// <summary>All that an empty place hasn't got.</summary>
    public SceneObject? Show;

    [Derived]
    public int Index { get; set; }

    /// <summary>0 for an empty place.</summary>
    public int ID { get; private set; }

    /// <summary>Comes with the column and the id.</summary>
    [Derived]
    public Action<int, int>? OnCellEvent { get; set; }

    public void RefreshData(EmployeeData? data, int iStaffType, bool isSelect)
    {
        ID = data?.ID ?? 0;
        Show!.SetActive(data != null);
        quality.SetSprite(
            UIQualityIconManage.Instance.GetAssembleListStaffQualityIcon(data?.Quality ?? 0)
        );
        if (data == null)
            quality!.Color = Color.White.WithAlpha(EmptyAlpha);
        else
            SetData(data, iStaffType);
        SetSelect(data != null && isSelect);
    }

    public void SetData(EmployeeData data, int iStaffType)
    {
        staffName!.Text = data.Name;
        if (iStaffType == StaffType.Captain)
        {
            var captains = ConfigCaptainService.Instance;
            staffIcon.SetSprite(
                AssetFamilyName.ATLAS_CAPTAIN,
                captains.GetCaptainInfo(data.Type)?.HeadIcon ?? ""
            );
            rankIcon.SetSprite(AssetFamilyName.ATLAS_BADGE, captains.GetCaptainRankIcon(data.Lv));
            sailorTypeIcon.SetSprite(null);
            return;
        }
        var row = ConfigSailorService.Instance.GetSailorInfo(data.Type);
        staffIcon.SetSprite(AssetFamilyName.ATLAS_SAILOR, row?.HeadIcon ?? "");
        rankIcon.SetSprite(
            AssetFamilyName.ATLAS_BADGE,
            ConfigSailorService.Instance.GetSailorRankIcon(data.Lv)
        );
        sailorTypeIcon.SetSprite(
            UIQualityIconManage.Instance.GetSailorType(row?.SailorType ?? 0, 1)
        );
    }

    public void SetSelect(bool isSelect) => SelectObj!.SetActive(isSelect);

    public void OnCellClick()
    {
        if (ID != 0)
            OnCellEvent?.Invoke(Index, ID);
    }

    protected override void OnStarted() => Object.Get<Button>().onClickAddListener(OnCellClick);
}
