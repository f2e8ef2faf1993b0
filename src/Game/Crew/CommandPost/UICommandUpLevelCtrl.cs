using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Compares a captain's level with the next one, and says what that costs.</summary>
public sealed class UICommandUpLevelCtrl : Component
{
    public Image? Shiled1;
    public Image? Shiled2;
    public Label? LevelNow;
    public Label? LevelNext;
    public Label? FightValue;
    public Label? FightUpValue;
    public Label? MedealValue;
    public SceneObject? attreInfoParent;

    /// <summary>The model of a row; its "UpValue" is what the next level adds.</summary>
    public UICommandPostAttreTipCell? attreTipCellBlueprint;

    /// <summary>Plays when he has risen.</summary>
    public SceneObject? levelSuccess;

    private CaptainItemData? currentCaptainData;

    public void UpdateLevel(CaptainItemData data)
    {
        currentCaptainData = data;
        var next = new CaptainItemData();
        next.SetAtrre(data.CaptainType, data.CaptainLv + 1);
        var shield = DataPool.Instance.captainDataMgr.GetCaptainShieldName(data.CaptainQuality);
        Shiled1.SetSprite(AssetFamilyName.UICOMMAND, shield);
        Shiled2.SetSprite(AssetFamilyName.UICOMMAND, shield);
        LevelNow!.Text = $"{data.CaptainLv}";
        LevelNext!.Text = $"{data.CaptainLv + 1}";
        FightValue!.SetValue(data.FightCapacity);
        FightUpValue!.Text = $"+{next.FightCapacity - data.FightCapacity}";
        OnRole();

        foreach (var old in attreInfoParent!.Children.ToArray())
            old.DestroyNow();
        foreach (var (id, now) in data.all_atrr_list)
        {
            var row = attreTipCellBlueprint!.Object.Clone(attreInfoParent);
            row.SetActive(true);
            row.Get<UICommandPostAttreTipCell>()!
                .initCaptainTipCell(
                    ConfigAbilityInForService.Instance.GetNameById(id),
                    now.AddDes,
                    now.AtrributeID,
                    attreInfoParent.ChildCount % 2 == 1
                );
            var more = next.all_atrr_list.TryGetValue(id, out var then)
                ? then.AddAtrributeValue - now.AddAtrributeValue
                : 0;
            var gain = row.Find("UpValue")!;
            gain.SetActive(more > 0);
            gain.Get<Label>()!.Text = "+" + more.ToString("#,0.##", Spelling.Player);
        }
    }

    /// <summary>Celebrates.</summary>
    public void UpdateSystem() => levelSuccess!.Restart();

    public void OnRole()
    {
        if (currentCaptainData is { } captain)
            MedealValue!.Text = captain.LevelPrice;
    }

    /// <summary>For scripts: closes the panel.</summary>
    public void Back()
    {
        Object.GetInParents<UICommandPostCaptainInfo>()?.CheckLevelEXP();
        Object.SetActive(false);
    }

    protected override void OnStarted() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
}
