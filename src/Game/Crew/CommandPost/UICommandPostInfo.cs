using System.Runtime.CompilerServices;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// Base of the panels that tell all about one thing or person: a picture, tags, attributes, and the ship that has it. The
/// parts are known by their names.
/// </summary>
public abstract class UICommandPostInfo : Component
{
    private UIComponentCollectorForCS? parts;
    private bool isAttrBgShow = true;

    public Image Image_EquipQualityBG => Part<Image>();

    public Image Image_CaptainIcon => Part<Image>();

    public Image Image_LevelBg => Part<Image>();

    public Image Image_QualityLevel => Part<Image>();

    public Label Text_TopLevel => Part<Label>();

    public Label Text_CaptainName => Part<Label>();

    public Label Text_CurrentFightValue => Part<Label>();

    /// <summary>The mark of the thing's kind.</summary>
    public Image Image_SailorType => Part<Image>();

    public Button Button_exit => Part<Button>();

    public Label Text_CaptainEnlistmentInfo => Part<Label>();

    public Label Text_ShipName => Part<Label>();

    public Label Text_ShipNameLevel => Part<Label>();

    public Label Text_NoShip => Part<Label>();

    /// <summary>The block with the ship that has the thing.</summary>
    public SceneObject ShipInfoObj => Object.Find("CaptainInfo/ShipInfo")!;

    public SceneObject Image_LabelShow => Object.Find(nameof(Image_LabelShow))!;

    public SceneObject Image_AttrInfoTransform =>
        Object.Find($"Attributes/{nameof(Image_AttrInfoTransform)}")!;

    public SceneObject Image_ButtonPar => Object.Find(nameof(Image_ButtonPar))!;

    /// <summary>Adds a row with an attribute.</summary>
    public void AddAttr(string key, string value, int attrType)
    {
        var row = Object.Find("Image_CommandInfoAttrCell")!.Clone(Image_AttrInfoTransform);
        row.SetActive(true);
        row.Get<UICommandPostAttreTipCell>()!
            .initCaptainTipCell(key, DetailParts.Grouped(value) ?? value, attrType, isAttrBgShow);
        isAttrBgShow = !isAttrBgShow;
    }

    public void DestroyAttrInfoTransformChild()
    {
        SceneObject[] old = [.. Image_AttrInfoTransform.Children, .. Image_LabelShow.Children];
        foreach (var each in old)
            each.DestroyNow();
    }

    protected T Part<T>([CallerMemberName] string name = "")
        where T : Component =>
        (parts ??= UIComponentCollectorForCS.Of(Object)).GetTargetUIComponent<T>(name)!;

    /// <summary>Adds a label: a text, or the name of one.</summary>
    protected void AddTag(string text)
    {
        var label = Object.Find("Image_TopLabelBgBlueprint")!.Clone(Image_LabelShow);
        label.SetActive(true);
        label.Get<ContentAdaptation>()!.SetText(text);
    }

    protected void AddAttributes(IEnumerable<AddAtrributeClass> attributes)
    {
        foreach (var each in attributes)
            AddAttr(
                ConfigAbilityInForService.Instance.GetNameById(each.AtrributeID),
                each.AddDes,
                each.AtrributeID
            );
    }

    protected void ShowQuality(int quality)
    {
        Image_EquipQualityBG.SetSprite(UIQualityIconManage.Instance.GetFactoryQuality(quality));
        var marks = DataPool.Instance.captainDataMgr;
        Image_LevelBg.SetSprite(AssetFamilyName.UICOMMAND, marks.GetCaptainShieldName(quality));
        Image_QualityLevel.SetSprite(
            AssetFamilyName.UICOMMAND,
            marks.GetCaptainQualityName(quality)
        );
    }

    /// <summary>Names one of the player's ships, or says that there is none. Of another player's ships it knows nothing.</summary>
    protected void ShowCarrier(int shipId)
    {
        if (DockSceneParams.Instance.isEnemy)
        {
            ShipInfoObj.SetActive(false);
            return;
        }
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(shipId);
        var row = ConfigShipService.Instance.GetShipInfo(ship?.Type ?? 0);
        ShipInfoObj.SetActive(true);
        Text_CaptainEnlistmentInfo.Object.SetActive(row != null);
        Text_ShipName.Object.SetActive(row != null);
        Text_ShipNameLevel.Object.SetActive(row != null);
        Text_NoShip.Object.SetActive(row == null);
        var marks = ShipInfoObj.GetInChildren<ShipTypeControl>()!;
        if (row == null)
        {
            marks.InitEmpty();
            return;
        }
        marks.Init(row.Kind, row.Quality, row.Level);
        Text_ShipName.Text = row.ShipName;
        Text_ShipNameLevel.Text = $"T{row.Level}";
    }
}
