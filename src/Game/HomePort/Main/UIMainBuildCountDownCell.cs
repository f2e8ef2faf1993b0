using System.Collections;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A place in the work queue: what is done there and how long it still takes, or that it sleeps.</summary>
public sealed class UIMainBuildCountDownCell : Component
{
    /// <summary>Tells what kind of work it is, and leads to where it is begun.</summary>
    public Image? buildType;

    /// <summary>What shows during work.</summary>
    public SceneObject? inCountDown;

    /// <summary>What shows without.</summary>
    public SceneObject? noCountDown;

    /// <summary>Seconds from the first sign of sleep to the second.</summary>
    public float timeSync = 1.5f;

    private bool IsStartCountDown;
    private Image? filled;
    private Label? title;
    private Label? timeValue;

    /// <summary>The place of its record in the control's list.</summary>
    public int CellIndex { get; private set; }

    public int ID { get; private set; }

    public int UpTime { get; private set; }

    public int UpEndTime { get; private set; }

    public int LeftTime { get; private set; }

    public MainBuildCountDownCellData? CellData { get; private set; }

    [Derived]
    public Action? OnEndTimeEvent { get; set; }

    [Derived]
    public Action<int>? OnCountDownBtnGoEvent { get; set; }

    [Derived]
    public Action<int, MainBuildCountDownCellData>? OnCountDownBtnRapidEvent { get; set; }

    [Derived]
    public bool IsCounDown
    {
        set
        {
            inCountDown!.SetActive(value);
            noCountDown!.SetActive(!value);
        }
    }

    [Derived]
    public bool IsBtnGoShow
    {
        set => noCountDown!.Find("BtnGo")?.SetActive(value);
    }

    [Derived]
    public string BuildTypeIcon
    {
        set => buildType.SetSprite(AssetFamilyName.ATLAS_ICON, value);
    }

    /// <summary>What stands there while nothing is done.</summary>
    [Derived]
    public string IdleTitle
    {
        set => noCountDown!.Find("Title")!.Get<Label>()!.Text = value;
    }

    [Derived]
    public float FilledValue
    {
        get => filled!.Amount;
        set => filled!.Amount = value;
    }

    public void RefreshData(MainBuildCountDownCellData record, int cellIndex)
    {
        (CellData, CellIndex) = (record, cellIndex);
        IsStartCountDown = false;
        SetCountVisiable(record.IsEmpty);
        if (record.IsEmpty)
        {
            IsBtnGoShow = record.BuildQueueType != BuildQueueType.Build;
            return;
        }
        (ID, UpTime, UpEndTime) = (record.ID, record.UpTime, record.EndTime);
        title!.Text = record.QuickTitle;
        ShowLeft();
        // A work whose end the server hasn't told yet shows as finished.
        IsStartCountDown = LeftTime > 0;
    }

    public void ResetCell()
    {
        IsStartCountDown = false;
        SetCountVisiable(true);
    }

    public void SetCountVisiable(bool idle)
    {
        IsCounDown = !idle;
        if (idle && Object.Name != "BuildCell" && Object.IsActiveInTree)
            StartRoutine(Sleep());
    }

    /// <summary>A work may also have ended while no frame ran.</summary>
    public void CountDown()
    {
        ShowLeft();
        if (LeftTime > 0)
            return;
        IsStartCountDown = false;
        OnEndTimeEvent?.Invoke();
    }

    public void OnBtnGoClick() => OnCountDownBtnGoEvent?.Invoke(CellData?.BuildQueueType ?? 0);

    public void OnBtnRapidClick()
    {
        if (CellData != null)
            OnCountDownBtnRapidEvent?.Invoke(CellIndex, CellData);
    }

    protected override void OnCreated()
    {
        filled = inCountDown!.Find("Filled")!.Get<Image>();
        title = inCountDown.Find("Title")!.Get<Label>();
        timeValue = inCountDown.Find("TimeValue")!.Get<Label>();
    }

    protected override void OnStarted()
    {
        inCountDown!.Find("BtnRapid")!.Get<Button>().onClickAddListener(OnBtnRapidClick);
        noCountDown!.Find("BtnGo")?.Get<Button>().onClickAddListener(OnBtnGoClick);
    }

    protected override void OnFrame()
    {
        if (IsStartCountDown)
            CountDown();
    }

    private void ShowLeft()
    {
        LeftTime = UpEndTime - TimeSync.Instance.GetServerTime();
        // The player hasn't decided yet on what was drawn, so nobody works on it.
        var isDrawn = UpEndTime < 0;
        timeValue!.Text =
            LeftTime > 0
                ? Timestamp.TimeToString3(LeftTime)
                : Localization.Instance.GetString(
                    isDrawn ? Language.FACTORY_AT_GATE : Language.FINNISH
                );
        FilledValue =
            isDrawn ? 0
            : UpTime == 0 ? 1
            : 1 - (float)LeftTime / UpTime;
    }

    private IEnumerator Sleep()
    {
        noCountDown!.Find("SleepAni")?.Get<Animator>()?.SetBool("start", true);
        yield return Wait.Seconds(timeSync);
        var second = noCountDown.Find("SleepAni2");
        second?.SetActive(true);
        second?.Get<Animator>()?.SetBool("start", true);
    }
}
