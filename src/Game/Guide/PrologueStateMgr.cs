using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Guide;

/// <summary>Has a new player fight the first battle before the home port; only while the tutorial is on.</summary>
public sealed class PrologueStateMgr
{
    private const int Campaign = 990101;

    private readonly Dictionary<int, PrologueStateBase> states = [];
    private PrologueStateBase? currentState;

    private PrologueStateMgr() { }

    public static PrologueStateMgr Instance { get; } = new();

    private bool IsFighting => IsIn(PrologueEnum.PrologueSate_Entry);

    public PrologueStateBase? GetCurrenState() => currentState;

    /// <summary>Whether the login may go on to the home port; otherwise the prologue has begun.</summary>
    public bool ResetPrologueIfNeeded()
    {
        // The last player may have left in the middle of his.
        currentState = null;
        if (!ProfileSetting.Instance.bEnableGuide)
            return true;
        if (!DataPool.Instance.carbonDataMgr.IsComplete(Campaign))
        {
            InitPrologueState();
            Start(PrologueEnum.PrologueSate_Entry);
            return false;
        }
        BeginLessons();
        return true;
    }

    /// <summary>Whatever the player did of the prologue, the lessons in the port come next. Who is beyond it stays there.</summary>
    internal static void BeginLessons()
    {
        var guide = GuideDataManager.Instance;
        if (guide.GuideDataClass.GuideType != GuideTypeNew.PrologueID)
            return;
        (guide.GuideDataClass.GuideType, guide.CurrentStep) = (GuideTypeNew.PrologueID + 1, 1);
        guide.guideDataCtrl.RefreshGuideData();
    }

    public void InitPrologueState()
    {
        states[PrologueEnum.PrologueSate_Entry] = new PrologueState_Entry();
        states[PrologueEnum.PrologueSate_BackMainScene] = new PrologueState_BackToMainScene();
    }

    public void Start(int id)
    {
        if (!states.TryGetValue(id, out var state))
            return;
        currentState = state;
        state.OnEnter(id);
    }

    /// <summary>Goes on to another part; an unknown one ends the prologue.</summary>
    public void ChangeState(int id)
    {
        var left = currentState;
        if (!states.ContainsKey(id))
        {
            DebugHelp.LogApp("[prologue is finish]");
            currentState = null;
            left?.OnLeave(left.PrologueStateID);
            return;
        }
        left?.OnLeave(left.PrologueStateID);
        Start(id);
    }

    /// <summary>Whether the prologue itself goes on after a talk.</summary>
    public bool Prologue_OnDialogFinish()
    {
        if (IsFighting)
            GuideDataManager.Instance.ShowNextGuideEx(false);
        return IsFighting;
    }

    /// <summary>Whether a used skill counts as a step of the tutorial.</summary>
    public bool SkillItem_OnTriggerGuidance() => !IsFighting;

    public bool SelectShipCtrl_OntriggerGuidance() => IsFighting;

    /// <summary>Whether a selected ship counts as a step of the tutorial.</summary>
    public bool ShipSelectControl_OnNextGuide()
    {
        if (IsFighting)
            GuideDataManager.Instance.DestoryGuidePanel();
        return !IsFighting;
    }

    /// <summary>The result of a fight was closed; false when the prologue leads on by itself.</summary>
    public bool OnUICompleteWindowClose()
    {
        if (!IsFighting)
            return true;
        ChangeState(PrologueEnum.PrologueSate_BackMainScene);
        return false;
    }

    /// <summary>The home port stands.</summary>
    public bool OnMainScene_Awake()
    {
        if (IsIn(PrologueEnum.PrologueSate_BackMainScene))
            ChangeState(PrologueEnum.None);
        return true;
    }

    private bool IsIn(int id) => currentState?.PrologueStateID == id;
}
