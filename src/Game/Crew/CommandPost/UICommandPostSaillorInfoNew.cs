using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Tells all about one sailor.</summary>
public class UICommandPostSaillorInfoNew : UICommandPostPersonInfo
{
    /// <summary>Names the number beside it.</summary>
    public Label Text_CurrentFightText => Part<Label>();

    public Label Text_SkillLevel => Part<Label>();

    public Label Text_BuffSkillName => Part<Label>();

    public Label Text_BuffSkillContent => Part<Label>();

    private SailorItemData? currentData;

    /// <param name="equipAction">Gets his id when the button is pressed; without it the button lets him go.</param>
    /// <param name="evntName">What the button says; null for none.</param>
    public void SetCurrentSailorData(
        SailorItemData data,
        Action<int>? equipAction,
        string? evntName
    )
    {
        currentData = data;
        if (equipAction == null && evntName != null)
            ShowButton(evntName, FireSailorEvent);
        else
            ShowAction(evntName, data.SailorId, equipAction);
        CaptainDataChange(data);
    }

    /// <summary>Draws a sailor.</summary>
    public void CaptainDataChange(SailorItemData data)
    {
        ShowPerson(
            data.SailorName,
            data.SailorLv,
            data.SailorQuality,
            $"{data.FightCapacity}",
            data.TagList,
            data.all_atrr_list.Values
        );
        Text_CurrentFightText.Object.SetActive(true);
        Text_CurrentFightText.Text = Localization.Instance.GetString(Language.SHARE_FIGHTCAPACITY);
        Image_QualityLevel.SetSprite(
            AssetFamilyName.UICOMMAND,
            DataPool.Instance.sailorDataMgr.GetSailorQualityName(data.SailorQuality)
        );
        var group = ConfigSailorService.Instance.GetSailorInfo(data.SailorType)?.SailorType ?? 0;
        Image_SailorType.SetSprite(UIQualityIconManage.Instance.GetSailorType(group, 1));
        Image_CaptainIcon.SetSprite(AssetFamilyName.ATLAS_SAILOR, data.SailorHeadIconNameNew);
        ShowCarrier(data.ShipID);
        ShowBuffs(data.ListSailorBuff);
    }

    /// <summary>For scripts.</summary>
    public void SetSoilorAction(Action<int> action) { }

    /// <summary>Lets him go for medals, unless he serves on a ship.</summary>
    public void FireSailorEvent()
    {
        var sailor = currentData!;
        if (sailor.ShipID != 0)
        {
            UITipUtil.ShowEx(Language.SAILOR_SAIL_ERROR);
            return;
        }
        Farewells.Ask(
            StaffType.Sailor,
            [sailor.SailorId],
            sailor.FarewellMedals,
            UIManager.Instance.GetTopWindowSceneObject()
        );
    }

    protected virtual void ShowBuffs(IReadOnlyList<int> ids)
    {
        var row = ConfigSailorService.Instance.GetSailorBuffInfo(ids.FirstOrDefault());
        Text_SkillLevel.Text = row == null ? "" : LevelText.Quiet(row.Lv);
        Text_BuffSkillName.Text = row?.Name ?? "";
        Text_BuffSkillContent.Text = row == null ? "" : Spelling.Fill(row.Des, " ", row.Value);
    }
}
