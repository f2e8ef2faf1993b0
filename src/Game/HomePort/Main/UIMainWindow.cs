using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>What the player sees over the home port: who he is and what he has.</summary>
public sealed class UIMainWindow : UIAnimationWindow
{
    public Label? playerName;
    public Label? level;
    public Label? gold;
    public Label? oil;
    public Label? steel;
    public Label? aluminum;
    public Label? diamond;
    public Button? sound;
    public Button? help;

    public override bool IsCollide() => false;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    public void OnRole()
    {
        var role = DataPool.Instance.roleDataMgr;
        playerName!.Text = role.Name;
        level!.Text = Number(role.Lv);
        gold!.Text = Number(role.Gold);
        oil!.Text = Number(role.Oil);
        steel!.Text = Number(role.Steel);
        aluminum!.Text = Number(role.Aluminum);
        diamond!.Text = Number(role.Diamond);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        OnRole();
        Leads(sound, AssetFamilyName.UIOPTION, "UISettingWindow");
        Leads(help, AssetFamilyName.UIPLAYERSYSTEM, "UIHelpWindow");
        if (Object.World.Find("Programer/Programer_Building")?.Get<BuildLoader>() is { } loader)
            App.Instance!.StartRoutineEx(
                "InitIslandInfo",
                loader.InitMain(
                    DataPool.Instance.buildDataMgr.ListIslandItem,
                    DataPool.Instance.buildDataMgr.ListBuildItem
                )
            );
    }

    private static void Leads(Button? button, string family, string window) =>
        button.onClickAddListener(() => UIManager.Instance.PushWindow(family, window, false));

    private static string Number(long value) => value.ToString("N0", CultureInfo.InvariantCulture);
}
