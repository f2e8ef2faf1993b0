/*
 * Tries the top bar, an unlock handler and a countdown with made-up data. Earn and Raise write
 * JSON into the managers of DataPool first and fire the change event after that, so that listeners
 * find the new values.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>A top bar, a lock and a countdown to be tried.</summary>
public sealed class BarsWindow : UIWindow
{
    public Button? BtnEarn;
    public Button? BtnRaise;
    public Button? BtnLocked;
    public Button? BtnAgain;
    public Label? Left;

    /// <summary>
    /// Level last given to the building; the first click on BtnRaise makes it 6.
    /// </summary>
    private int dock = 5;

    protected override void OnStarted()
    {
        base.OnStarted();
        BtnEarn.onClickAddListener(Earn);
        BtnRaise.onClickAddListener(Raise);
        BtnAgain.onClickAddListener(CountDown);
        BtnLocked.onClickAddListener(() => UITipUtil.Show("It is open."));
        UnlockHandler.AddUnlockHandler(BtnLocked!.Object, 2);
        CountDown();
    }

    /// <summary>
    /// Counts to 75 seconds after the server time of the call, so each click begins with the full
    /// span.
    /// </summary>
    private void CountDown() =>
        UITimeCountDownCommon.Count(
            Left!,
            TimeSync.Instance.GetServerTime() + 75,
            () => Left!.Text = "She is ready.",
            "Ready in {0}"
        );

    private static void Earn()
    {
        var role = DataPool.Instance.roleDataMgr;
        // Init gets new totals and not the gain: with 1,000 gold held it is passed 126,000.
        role.Init(
            JsonData.Parse($$"""{"gold":{{role.Gold + 125_000}},"oil":{{role.Oil + 900}}}""")
        );
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnRole);
    }

    private void Raise()
    {
        dock++;
        DataPool.Instance.buildDataMgr.InitBuildList([
            JsonData.Parse($$"""{"build_id":1,"type":10001,"lv":{{dock}}}"""),
        ]);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBuild);
        UITipUtil.Show($"Dock {dock}");
    }
}

/// <summary>The bar of the sample window.</summary>
public sealed class SampleTopControl : UITopPanelTempBase
{
    protected override int[] Counters =>
        [RES_TYPE.GOLD, RES_TYPE.OIL, RES_TYPE.STEEL, RES_TYPE.ALUMINUM, RES_TYPE.DIAMOND];
}
