using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>The card of somebody who was recruited. It lies on its face until <see cref="Turn"/>.</summary>
public sealed class UICommandRecruiteResultCellInfo : Component
{
    public Image? qualityBG;
    public Image? headIcon;
    public Image? qualityLevelStar;
    public Image? nameBg;
    public Label? currentName;

    /// <summary>Marks a captain whom the player had before.</summary>
    public SceneObject? HadGoodObject;

    /// <summary>The glow of the best: an effect that begins it, and one that stays.</summary>
    public string qualityUIFXStr = "";
    public string qualityLOOPUIFXStr = "";

    private int quality;

    public void InitRecreuiteCellInfo(GoodsItemBase data, List<GoodsItemBase> list, int index)
    {
        quality = data.GoodsQuality;
        var captains = DataPool.Instance.captainDataMgr;
        var isCaptain = data.GoodsType == RewardType.CAPTAIN;
        qualityLevelStar.SetSprite(
            AssetFamilyName.UICOMMAND,
            isCaptain
                ? captains.GetCaptainQualityName(quality)
                : DataPool.Instance.sailorDataMgr.GetSailorQualityName(quality)
        );
        nameBg.SetSprite(AssetFamilyName.UICOMMAND, QualityFrames.GetName(quality, "BG"));
        qualityBG.SetSprite(AssetFamilyName.UICOMMAND, QualityFrames.GetName(quality, ""));
        HadGoodObject!.SetActive(
            isCaptain
                && (
                    captains.ListOldCaptain.Contains(data.GoodsItemsTypeId)
                    || IsTheSameCaptain(data, list, index)
                )
        );
        currentName!.Text = data.GoodsName;
        headIcon.SetSprite(data.GoodsIconSprite);
    }

    /// <summary>Whether the same captain is on a card before this one.</summary>
    public bool IsTheSameCaptain(GoodsItemBase data, List<GoodsItemBase> list, int index) =>
        list.FindIndex(each =>
            each.GoodsType == data.GoodsType && each.GoodsItemsTypeId == data.GoodsItemsTypeId
        ) < index;

    public void Turn() => Object.Get<Animation>()!.Play(nameof(Turn));

    /// <summary>Lights the card up; runs when it has turned.</summary>
    public void LoadUIFX()
    {
        if (quality >= 4)
        {
            qualityUIFXStr = quality == 4 ? "UICardBuffYellow" : "UICardBuffRed";
            qualityLOOPUIFXStr = qualityUIFXStr + "loop";
        }
        Show(qualityUIFXStr);
        Show(qualityLOOPUIFXStr);
    }

    private void Show(string effect)
    {
        if (effect == "")
            return;
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, effect);
        made?.SetParent(Object, keepWorld: false);
        made?.MoveToBack();
    }
}
