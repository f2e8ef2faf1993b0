using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The open sea on which the arena's fleet is put together.</summary>
public sealed class ArenaFleetScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.InScene;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Effects.SoundManager.Instance.PlayBackgroundMusic("Loop", true);
    }
}

/// <summary>The ships below the arena's fleet, and the kinds to choose from.</summary>
public sealed class UICompetitionFleetBar : Component, INeedsRect
{
    public UICompetitionFleetStrip? listControl;
    public CheckBoxControl? typeControl;

    /// <summary>Shows the listed ships as they are now.</summary>
    public void BottomUpdate() => listControl!.UpdateData();

    /// <summary>The kind that is chosen at first is told, too.</summary>
    protected override void OnCreated() =>
        typeControl!.onClickAddListener(kind => listControl!.OnShipTypeChangeClick(kind));
}

/// <summary>The strip itself.</summary>
public sealed class UICompetitionFleetStrip : ShipStrip;

/// <summary>All ships may fight in the arena, whatever else they do.</summary>
public sealed class UICompetitionFleetList : ShipStripList;

/// <summary>A ship of the strip. She comes whole to each fight, so neither hit points nor repairs show.</summary>
public sealed class UICompetitionFleetCell : ShipStripCell
{
    /// <summary>In place of the button to join while she is in the fleet.</summary>
    public Button? btnLeave;

    public override bool IsUse => Host?.IsInFleet(ShipId) == true;

    private UICompetitionShipFleetWindow? Host =>
        Object.World.FindFirst<UICompetitionShipFleetWindow>();

    /// <summary>One that is refused can still be fitted out.</summary>
    public override void OnClickGoButton()
    {
        if (cellData is { } ship && Host?.ButtonGoFleet(ship) == true)
            HideInfoPanel();
    }

    public void OnClickLeaveButton()
    {
        HideInfoPanel();
        Host?.TakeOut(ShipId);
    }

    public override void OnClickEquipBtn() => Host?.Equip(ShipId);

    /// <summary>Also whether she may join or leave.</summary>
    public override void CheckPanelInfo()
    {
        base.CheckPanelInfo();
        btnGoBattle!.Object.SetActive(!IsUse);
        btnLeave!.Object.SetActive(IsUse);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnLeave.onClickAddListener(OnClickLeaveButton);
    }

    protected override string DescribeName(ShipItemData data) => data.FullName;

    protected override string PathOf(string part) =>
        part switch
        {
            "ShipIcon" => "Image_ShipIcon",
            "ShipName" => "Text_ShipName",
            "CaptainQuality" => "Image_CaptainIcon",
            "CaptainQuality/HeadIcon" => "Image_CaptainIcon/HeadIcon",
            "PowerIcon/PowerValue" => "Power/Text_PowerValue",
            "Cost/Value" => "Load/Text_LoadValue",
            _ => part,
        };

    protected override void ShowState(ShipItemData data)
    {
        Show("Image_UseIcon", IsUse);
        Show("Image_noWeapon", data.IsNotWeapon());
        CheckPanelInfo();
    }

    protected override void ShowWorth(ShipItemData data)
    {
        PowerValue = InThousands(data.FightPower);
        LoadValue = InThousands(ShipDataInfoManager.Instance.GetNowShipLoad(data));
    }

    private static string InThousands(long value) => Spelling.Fill("{0:0.#}K", value / 100 / 10f);
}
