using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>A slot at work: counts down, and offers to finish now.</summary>
public abstract class FactoryInControl : FactoryProductControl
{
    public Label? timeValue;

    /// <summary>Fills with the work.</summary>
    public Image? TimeSlider;

    public Button? btnFast;
    public Button? InfoBtn;

    /// <summary>In server seconds.</summary>
    [Derived]
    public int EndTime { get; set; }

    /// <summary>The player pays for the rest.</summary>
    [Derived]
    public Action? OnBuildEndEvent { get; set; }

    public int LeftTime { get; private set; }

    /// <summary>Diamonds that it costs to finish now.</summary>
    public long valueCost { get; private set; }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public override void Init()
    {
        base.Init();
        UITimeCountDownCommon.Count(
            timeValue!,
            EndTime,
            () => UIFactoryManager.Instance.OnBuildEndEvent?.Invoke(),
            eachSecond: Tick
        );
        Tick();
    }

    /// <summary>Stored time goes first, and may only shorten the work; without any, diamonds end it.</summary>
    public void OnBtnFastClick()
    {
        if (Role.MilitaryAccelerateTime != 0)
            StoredTime.AskForProduction(LeftTime, SpendTime);
        else if (Role.Diamond < valueCost)
            UITipUtil.ShowEx(Language.code_114);
        else
            OnEndTimeClick();
    }

    /// <summary>Asks whether diamonds shall end it now.</summary>
    public void OnEndTimeClick() => UIFactoryAccelerateWindow.Open(EndTime, Finish);

    public abstract void OnInfoBtn();

    protected virtual void Finish() => OnBuildEndEvent?.Invoke();

    /// <summary>Another work may have taken it while he was asked; diamonds in its place he has to see first.</summary>
    private void SpendTime()
    {
        if (Role.MilitaryAccelerateTime != 0)
            Finish();
        else
            OnBtnFastClick();
    }

    protected override void OnStarted()
    {
        btnFast.onClickAddListener(OnBtnFastClick);
        InfoBtn.onClickAddListener(OnInfoBtn);
    }

    /// <summary>Runs each second.</summary>
    protected virtual void Tick()
    {
        LeftTime = EndTime - TimeSync.Instance.GetServerTime();
        TimeSlider!.Amount = ProductTime == 0 ? 1 : 1 - (float)LeftTime / ProductTime;
        valueCost = BusyBuilder.PriceUntil(EndTime);
    }
}
