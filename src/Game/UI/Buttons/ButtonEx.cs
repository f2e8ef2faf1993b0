using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A button that paces its own clicks, runs one action and then sounds.</summary>
public class ButtonEx : Button
{
    private object? m_objUserData;
    private float m_fLastClickButton;
    private float s_tlastClickButton;
    private Action? m_quillonAction;
    private bool m_isinspecter;
    private Action? m_action;
    private int m_audioType;

    public void SetOnClickAction(Action? action, object? userData = null)
    {
        m_action = action;
        m_objUserData = userData;
    }

    /// <summary>Sets an action that goes before the other one, and whether it runs.</summary>
    public void SetOnClickQuillonAction(Action? action, bool isinspecter, object? userData = null)
    {
        m_quillonAction = action;
        m_isinspecter = isinspecter;
        m_objUserData = userData;
    }

    public void SetUserData(object? userData) => m_objUserData = userData;

    public object? GetUserData() => m_objUserData;

    public void SetOnClickAudio(int audioType) => m_audioType = audioType;

    public virtual void OnButtonClick()
    {
        if (!CheckClickInterval(ref m_fLastClickButton))
            return;
        if (m_quillonAction == null)
            m_action?.Invoke();
        else if (m_isinspecter)
            m_quillonAction();
        PlaySound(m_audioType, Object);
    }

    public bool CheckClickInterval(ref float fLastClickButton) =>
        ClickPacing.IsDue(
            this,
            ref fLastClickButton,
            ref s_tlastClickButton,
            ("buttonex", "btnEx:{0} clicked,parent:{1}.")
        );

    public new void PlaySound(int audioType, SceneObject trans) =>
        ButtonExtend.PlaySound(audioType, trans);

    protected override void OnCreated() => Clicked.Add(OnButtonClick);
}

/// <summary>The button that features put on an icon while they run; hot-fix scripts can patch its click by itself.</summary>
public class ButtonItem : ButtonEx
{
    public override void OnButtonClick() => base.OnButtonClick();
}
