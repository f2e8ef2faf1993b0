using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the windows that come and go with an animation; the clips' events call the callbacks here.</summary>
public class UIAnimationWindow : UIWindow
{
    /// <summary>What moves apart from the window's coming and going has one of its own, as each plays one clip at a time.</summary>
    private List<Animator> animators = [];
    private Action? ExitAction;
    private Action? CallBackAction;

    public override void OnEnter()
    {
        base.OnEnter();
        Play("OnEnter");
    }

    public override void OnExit()
    {
        Play("OnExit");
        base.OnExit();
    }

    public override bool IsCollide() => false;

    public virtual void OnEnterCallBack() { }

    /// <summary>The exit clip has ended: the waiting action runs, or the window goes.</summary>
    public virtual void OnExitCallBack()
    {
        if (ExitAction == null)
            DestroySelf();
        else
            Take(ref ExitAction)!();
    }

    /// <summary>Has the window's method of a name run in the next frame.</summary>
    public virtual void OnCallBack(string callbackName)
    {
        Log.Info($"{this} animation call back: {callbackName}");
        CallLater(callbackName, 0);
    }

    public virtual void OnPlayCallBack() => Take(ref CallBackAction)?.Invoke();

    /// <summary>A part inside the window that an information panel can point at.</summary>
    public virtual SceneObject? GetTargetTransform(string transName) => null;

    public void SetExitAction(Action? action) => ExitAction = action;

    public void SetCallBackAction(Action? action) => CallBackAction = action;

    public void Play(string triggerName)
    {
        foreach (var animator in animators)
            animator.SetTrigger(triggerName);
    }

    /// <summary>The action runs at the clip's play event.</summary>
    public void Play(string triggerName, Action? action)
    {
        Play(triggerName);
        CallBackAction = action;
    }

    /// <summary>Plays the exit; the action then decides what becomes of the window.</summary>
    public void PlayExitWithCallBack(Action action)
    {
        if (ExitAction != null)
        {
            DebugHelp.LogError($"{this} OnExit is playing");
            return;
        }
        animators.FirstOrDefault()?.Play("OnExit");
        ExitAction = action;
    }

    protected override void OnCreated() => animators = Object.GetAll<Animator>();

    private static Action? Take(ref Action? action)
    {
        var taken = action;
        action = null;
        return taken;
    }
}

/// <summary>Runs a callback whenever a clip of its object ends.</summary>
public sealed class AnimatorCallBack : Component
{
    private Action? callBack;

    public void SetCallBack(Action? action) => callBack = action;

    public void EndCallBack()
    {
        if (callBack == null)
            return;
        DebugHelp.LogDebug(" AnimatorCallBack endCallBack:{0}", Object);
        callBack();
    }
}
