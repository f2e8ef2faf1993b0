using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Tells all about one captain: what he does for his ship, and his skills.</summary>
public sealed class UICommandPostCaptainInfoNew : UICommandPostPersonInfo
{
    private const int Skills = 3;

    private CaptainItemData? currentCaptainData;
    private bool isPreview;

    public SceneObject Image_StarsTransform => Object.Find(nameof(Image_StarsTransform))!;

    public SceneObject Image_BuffskillInfoTransform =>
        Object.Find(nameof(Image_BuffskillInfoTransform))!;

    /// <param name="isDisplayBtn">Whether it is a preview, and not one of the player's own captains.</param>
    /// <param name="equipCaptainAction">Gets his id when the button is pressed.</param>
    /// <param name="eventName">What the button says; null for none.</param>
    public void SetCurrentCaptainData(
        CaptainItemData data,
        bool isDisplayBtn,
        bool isShowBtn,
        Action<int>? equipCaptainAction,
        string? eventName
    )
    {
        (currentCaptainData, isPreview) = (data, isDisplayBtn);
        ShowAction(isShowBtn ? eventName : null, data.CaptainId, equipCaptainAction);
        CaptainDataChange(data);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnCaptain, this);
    }

    public void OnCaptain() => CaptainDataChange(currentCaptainData!);

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);

    private void CaptainDataChange(CaptainItemData data)
    {
        var row = ConfigCaptainService.Instance.GetCaptainInfo(data.CaptainType);
        ShowPerson(
            data.CaptainName,
            data.CaptainLv,
            data.CaptainQuality,
            data.FightCapacity,
            data.TagList,
            data.all_atrr_list.Values
        );
        Image_SailorType.Object.SetActive(false);
        Image_CaptainIcon.SetSprite(AssetFamilyName.ATLAS_CAPTAINBUST, row?.HeadIcon ?? "");
        for (var i = 0; i < Image_StarsTransform.ChildCount; i++)
            Image_StarsTransform
                .Child(i)
                .Get<Image>()
                .SetSprite(AssetFamilyName.UICOMMON, i < data.StarNum ? "Star_01" : "Star_02");
        if (isPreview)
            ShipInfoObj.SetActive(false);
        else
            ShowCarrier(data.ShipID);
        // Those of his stars, unless he has learned others.
        int[] skills =
            data.ListCaptainBuff.Count > 0
                ? [.. data.ListCaptainBuff]
                :
                [
                    .. CaptainStars
                        .GetIds(row, data.StarNum)
                        .Elements()
                        .Select(skill => skill.ToInt32()),
                ];
        for (var i = 0; i < Skills; i++)
            Image_BuffskillInfoTransform
                .Child(i)
                .Get<UICommandPostBuffSkillCellNew>()!
                .InitCell(skills.ElementAtOrDefault(i));
    }
}
