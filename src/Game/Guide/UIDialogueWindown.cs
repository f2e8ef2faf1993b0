using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Plays a talk line by line. A tap completes the line, the next one goes on.</summary>
public sealed class UIDialogueWindown : UIWindow, IOverlay
{
    public TypeWriterText? TypeWriterText;
    public Button? BgButton;
    public Button? SkipBtn;

    /// <summary>Shows that a tap leads on.</summary>
    public SceneObject? More;

    /// <summary>The two places of speakers.</summary>
    public DialogueRole[] RoleList = [];

    /// <summary>The prologue waits for a talk of its own.</summary>
    private static bool IsPrologueTalk =>
        GuideDataManager.Instance.GuideDataClass
            is { GuideType: GuideTypeNew.PrologueID, CurrentGuideSetp: 4 };

    private Queue<ConfigItemTalk> TalkQueue = [];
    private bool m_bAutoSkip;

    [Derived]
    public Action? OnDialogueEndAction { get; set; }

    public void SetAutoSkip(bool isOn) => m_bAutoSkip = isOn;

    public void SetDialogue(int talkId)
    {
        if (IsPrologueTalk)
            GuideDataManager.Instance.DestoryGuidePanel();
        var rows = ConfigManager.GetInstance().Talk().GetListItem(talkId);
        if (rows == null)
            DebugHelp.LogApp("[ERROR] talk id is Error id:{0}", talkId);
        Begin(rows?.Values ?? Enumerable.Empty<ConfigItemTalk>());
    }

    /// <summary>Plays the opening or the closing talk of a campaign.</summary>
    public void SetCarbonId(int carbonId, bool isStart)
    {
        var row = ConfigCarbonService.Instance.GetCarbonItemByID(carbonId);
        SetDialogue((isStart ? row?.StartTalkID : row?.EndTalkID) ?? 0);
    }

    public void ShowDialogue()
    {
        if (GetTalkInfo() is not { } line)
        {
            OnDialogueEnd();
            return;
        }
        TypeWriterText?.SetData(line.Dialogue);
        RoleAt(line.Position)?.ShowRole(line.Name, line.HeadIcon);
        RoleAt(1 - line.Position)?.HideRole();
        if (m_bAutoSkip)
            OnDialogueEnd();
    }

    public void PlayDialogue() => TypeWriterText?.Play();

    public void OnBgButtonClick()
    {
        if (TypeWriterText is { IsFinish: false } line)
            line.ShowAllContent();
        else
            ShowDialogue();
    }

    public void OnDialogueEnd()
    {
        TalkQueue.Clear();
        UIManager.Instance.HideWindow(asset_name);
        var end = OnDialogueEndAction;
        OnDialogueEndAction = null;
        if (end == null)
            return;
        end();
        if (!IsPrologueTalk)
            return;
        GuideDataManager.Instance.GuideDataClass.CallBackState = true;
        GuideDataManager.Instance.TriggerNextGuide();
    }

    void IOverlay.OnBack() => OnDialogueEnd();

    protected override void OnCreated()
    {
        base.OnCreated();
        BgButton.onClickAddListener(OnBgButtonClick);
        SkipBtn.onClickAddListener(OnDialogueEnd);
    }

    protected override void OnLateFrame() => More?.SetActive(TypeWriterText is { IsFinish: true });

    private ConfigItemTalk? GetTalkInfo() => TalkQueue.TryDequeue(out var line) ? line : null;

    private DialogueRole? RoleAt(int position) => RoleList.ElementAtOrDefault(position);

    private void Begin(IEnumerable<ConfigItemTalk> lines)
    {
        foreach (var role in RoleList)
            role.AnimationEndAction = PlayDialogue;
        TalkQueue = new Queue<ConfigItemTalk>(lines);
        ShowDialogue();
    }
}
