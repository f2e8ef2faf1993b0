using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// The card of a captain or a sailor; a tap tells all about him. Captains whom the player has not got are without colours.
/// </summary>
public sealed class UICommandPostCell : Component
{
    public Image? peopleHeadIcon;

    /// <summary>The card's ground, with its button.</summary>
    public Image? peopleBtn;
    public Image? qualityLevel;
    public Image? NameBG;
    public Label? peopleName;
    public Label? peopleLv;

    /// <summary>Where he serves.</summary>
    public Label? ShipName;

    /// <summary>What a sailor is good for.</summary>
    public Label? Work;

    /// <summary>Marks those who are new.</summary>
    public SceneObject? newFlag;

    /// <summary>Marks captains who can gain a level or a star.</summary>
    public SceneObject? redTip;
    public SceneObject? Stars;

    private Action? onClick;

    private static CaptainDataManager Captains => DataPool.Instance.captainDataMgr;

    private static SailorDataManager Sailors => DataPool.Instance.sailorDataMgr;

    public void InitHadGetCaptainInfo(CaptainItemData data, int index)
    {
        Show(
            data.CaptainName,
            data.CaptainQuality,
            AssetFamilyName.ATLAS_CAPTAIN,
            data.CaptainHeadName
        );
        Mark(Captains.GetCaptainQualityName(data.CaptainQuality), isGrey: false);
        peopleLv!.Object.Parent!.SetActive(true);
        Work!.Text = "";
        peopleLv.Text = data.CaptainLv.ToString(CultureInfo.InvariantCulture);
        Stars!.SetActive(true);
        UICommandPostCaptainPanel.ShowStars(Stars, data.StarNum);
        ShowShip(data.ShipID);
        var isNew = Captains.ListNewGetCaptain.Contains(data.CaptainType);
        newFlag!.SetActive(isNew);
        redTip!.SetActive(!isNew && (data.CanGainStar || data.CanGainLevel));
        onClick = () =>
        {
            Captains.ListNewGetCaptain.RemoveAll(type => type == data.CaptainType);
            newFlag.SetActive(false);
            UICommandPostDataCtrl.OpenOwnCaptain()?.SetCaptainData(data, false, null, null);
        };
    }

    /// <param name="data">Null leaves the place empty.</param>
    public void InitUnGetCaptainInfo(ConfigItemCaptain? data, int index)
    {
        if (data == null)
        {
            ResetInitinfo();
            return;
        }
        Show(data.CaptainName, data.Quality, AssetFamilyName.ATLAS_CAPTAIN, data.HeadIcon);
        Mark(Captains.GetCaptainQualityName(data.Quality), isGrey: true);
        HideCaptainParts();
        newFlag!.SetActive(false);
        onClick = () =>
            UITipUtil.Show(
                Localization.Instance.GetStringFormat(
                    Language.COMMAND_UNGETCAPTAIN_TIP,
                    data.CaptainName
                )
            );
    }

    /// <inheritdoc cref="InitUnGetCaptainInfo"/>
    public void InitInfo(SailorItemData? data, int index)
    {
        if (data == null)
        {
            ResetInitinfo();
            return;
        }
        Show(
            data.SailorName,
            data.SailorQuality,
            AssetFamilyName.ATLAS_SAILOR,
            data.SailorHeadIconName
        );
        Mark(Sailors.GetSailorQualityName(data.SailorQuality), isGrey: false);
        HideCaptainParts();
        ShowShip(data.ShipID);
        Work!.Text = string.Join(
            ", ",
            data.TagList.Select(tag => LanguageUtil.GetStringByName(tag, false))
        );
        newFlag!.SetActive(Sailors.ListNewGetSailor.Contains(data.SailorId));
        onClick = () =>
        {
            Sailors.ListNewGetSailor.Remove(data.SailorId);
            newFlag.SetActive(false);
            UICommandPostDataCtrl
                .OpenSailor()
                ?.SetSailorDataNew(
                    data,
                    null,
                    Localization.Instance.GetString(Language.COMMAND_BTN_02)
                );
        };
    }

    public void ResetInitinfo() => Object.SetActive(false);

    protected override void OnStarted() =>
        peopleBtn!.Object.Get<Button>().onClickAddListener(() => onClick?.Invoke());

    private void Show(string name, int quality, string family, string head)
    {
        Object.SetActive(true);
        peopleName!.Text = name;
        peopleHeadIcon.SetSprite(family, head);
        peopleBtn.SetSprite(AssetFamilyName.UICOMMAND, QualityFrames.GetName(quality, ""));
        NameBG.SetSprite(AssetFamilyName.UICOMMAND, QualityFrames.GetName(quality, "BG"));
    }

    private void Mark(string quality, bool isGrey)
    {
        qualityLevel.SetSprite(AssetFamilyName.UICOMMAND, quality);
        foreach (var image in new[] { peopleHeadIcon, peopleBtn, qualityLevel, NameBG })
            image!.Material = isGrey ? ImageExtension.GrayMaterial : null;
    }

    private void HideCaptainParts()
    {
        peopleLv!.Object.Parent!.SetActive(false);
        Stars!.SetActive(false);
        redTip!.SetActive(false);
        Work!.Text = "";
        ShowShip(0);
    }

    private void ShowShip(int id)
    {
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(id);
        ShipName!.Text = ship?.FullName ?? "";
        ShipName.Object.Parent!.SetActive(ship != null);
    }
}
