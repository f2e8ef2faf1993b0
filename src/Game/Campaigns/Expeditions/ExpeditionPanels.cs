using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>Base of the panels that tell of a ship or a class of ships, in the colour of its quality.</summary>
public abstract class ExpeditionShipPanel : Component
{
    public Image? m_imgShipLevel;
    public Image? m_imgShipQuality;
    public Image? m_imgShipKind;
    public Label? m_txtShipName;

    private static readonly string[] qualities = ["green", "blue", "purple", "orange"];

    /// <summary>Null for a quality that there isn't.</summary>
    protected static string? NameOf(int quality) => qualities.ElementAtOrDefault(quality - 1);

    protected static string? IconOf(int kind) =>
        kind switch
        {
            ShipType.AircraftCarrier => "FormationIconAircraftCarrier",
            ShipType.BattleShip => "FormationIconBattleship",
            ShipType.Cruiser => "FormationIconCruiser",
            ShipType.Chaser => "FormationIconChaser",
            _ => null,
        };

    /// <summary>Empty for no class.</summary>
    protected static string ClassNameOf(int shipType) =>
        ConfigManager.GetInstance().Ship().GetItem(shipType)?.ShipName ?? "";

    protected void SetFrame(string name) =>
        m_imgShipQuality.SetSprite(AssetFamilyName.UIRESISLAND, $"com_expedition_{name}");
}

/// <summary>One of the five places, with the ship that is to go. A tap takes her out again.</summary>
public sealed class UIExpeditionGirdShipCtl : ExpeditionShipPanel
{
    /// <summary>Marks an empty place.</summary>
    public Image? m_imgShipTag;

    private int iGirdIndex = -1;

    public void SetGirdIndex(int iIndex) => iGirdIndex = iIndex;

    public int GetGirdIndex() => iGirdIndex;

    /// <param name="iShipId">The Id of her class; below 1 for an empty place.</param>
    public void SetGirdShipInfo(int iLevel, int iQuality, int iKind, int iShipId)
    {
        ActiveShipGird(iShipId > 0);
        if (iShipId < 1)
            return;
        var color = UIExpeditionManager.GetColorByQuality(iQuality);
        m_imgShipLevel.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_{Math.Max(1, iLevel)}");
        m_imgShipLevel!.Color = color;
        SetFrame($"image_{NameOf(iQuality) ?? "gray"}");
        m_imgShipTag!.Object.SetActive(NameOf(iQuality) == null);
        if (IconOf(iKind) is { } icon)
            m_imgShipKind.SetSprite(AssetFamilyName.ATLAS_TYPE, icon);
        m_imgShipKind!.Color = color;
        m_txtShipName!.Text = ClassNameOf(iShipId);
        m_txtShipName.Color = color;
    }

    public void ActiveShipGird(bool bActive)
    {
        m_imgShipLevel!.Object.SetActive(bActive);
        m_imgShipKind!.Object.SetActive(bActive);
        m_txtShipName!.Object.SetActive(bActive);
        m_imgShipTag!.Object.SetActive(!bActive);
        if (!bActive)
            SetFrame("image_gray");
    }
}

/// <summary>One thing that a base asks of the fleet.</summary>
public sealed class UIExpeditionGoConditionCtl : ExpeditionShipPanel
{
    public Label? m_txtShipNum;

    /// <summary>Says in a word or two what the signs above it ask for.</summary>
    public Label? Asks;

    /// <summary>Lies behind the name.</summary>
    public Image? m_imgShipNameColor;

    public void SetConditionInfo(int iNum, int iLevel, int iQuality, int iKind, int iShipId)
    {
        m_txtShipNum!.Text = $"X{Math.Max(1, iNum)}";
        m_imgShipLevel.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_Icon_{Math.Max(1, iLevel)}");
        if (NameOf(iQuality) is { } frame)
            SetFrame($"bg_{frame}");
        var icon = IconOf(iKind);
        m_imgShipKind!.Object.SetActive(icon != null);
        if (icon != null)
            m_imgShipKind.SetSprite(AssetFamilyName.ATLAS_TYPE, icon);
        Asks!.Text = iShipId > 0 ? "" : Describe(iLevel, iQuality, iKind);
        m_txtShipName!.Object.SetActive(iShipId > 0);
        m_imgShipNameColor!.Object.SetActive(iShipId > 0);
        if (iShipId < 1)
            return;
        m_txtShipName.Text = ClassNameOf(iShipId);
        m_txtShipName.Color = m_imgShipNameColor.Color = UIExpeditionManager.GetColorByQuality(
            iQuality
        );
    }

    private static string Describe(int level, int quality, int kind)
    {
        var text = (kind, quality) switch
        {
            (ShipType.AircraftCarrier, _) => Language.SHARE_SHIP_AIRCEAFTCARRIER,
            (ShipType.BattleShip, _) => Language.SHARE_SHIP_BATTLESHIP,
            (ShipType.Cruiser, _) => Language.SHARE_SHIP_CRUISER,
            (ShipType.Chaser, _) => Language.SHARE_SHIP_CHASER,
            (_, 2) => Language.EXPEDITION_ASKS_BLUE,
            (_, 3) => Language.EXPEDITION_ASKS_VIOLET,
            (_, 4) => Language.EXPEDITION_ASKS_GOLD,
            _ => level > 1 ? Language.EXPEDITION_ASKS_LEVEL : 0,
        };
        return text == 0 ? "" : Localization.Instance.GetStringFormat(text, level);
    }
}

/// <summary>How much of a resource comes in, or has come.</summary>
public sealed class UIExpeditionIncomeCtl : Component
{
    public Label? m_txtNum;

    private int iNum;

    /// <summary>So much an hour; a base that has none of it doesn't show it.</summary>
    public void SetNum(int iNum)
    {
        this.iNum = iNum;
        if (iNum < 1)
            Object.SetActive(false);
        else
            m_txtNum!.Text = $"{ShortNumber.Short(iNum)}/h";
    }

    /// <summary>So much until now; it never falls.</summary>
    public void SetOnlyBiggerNum(int iNum)
    {
        if (iNum < this.iNum)
            return;
        this.iNum = iNum;
        m_txtNum!.Text = ShortNumber.Short(iNum);
    }

    public void ResetNum() => iNum = 0;
}

/// <summary>The share of the income that the chosen fleet brings home.</summary>
public sealed class UIExpeditionIncomeAddCtl : Component
{
    private const int EachCondition = 20;

    public Label? m_txtIncomeAdd;

    public void SetConditionOkNum(int iOkNum) =>
        m_txtIncomeAdd!.Text = Spelling.Percent(100 + EachCondition * iOkNum);
}

/// <summary>The top bar over a fleet that is put together.</summary>
public sealed class UIExpeditionMainTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.DIAMOND];

    protected override void OnStarted()
    {
        base.OnStarted();
        TitleName = Localization.Instance.GetString(Language.EXPEDITION_BASE);
    }
}

/// <summary>The top bar over a fleet that is away.</summary>
public sealed class UIOnAnExpeditionTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.DIAMOND];

    protected override void OnStarted()
    {
        base.OnStarted();
        TitleName = Localization.Instance.GetString(Language.EXPEDITION);
    }
}
