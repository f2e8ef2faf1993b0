using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Guide;

namespace Saltmere.Game.UI;

/// <summary>What the back key does: it closes the top window, or asks whether to quit the game.</summary>
public sealed class UIShowQuiteGameMessage
{
    private UIMessageBoxWindow? dialog;

    /// <param name="mayQuit">Whether it asks to quit where there is nothing to close.</param>
    public void SetAndroidPopAction(UIManager manager, bool mayQuit = true)
    {
        DebugHelp.LogApp("Call Android Back Btn");
        // Some scenes have their window from the start, below all others.
        var window =
            manager.GetTopWindowSceneObject() ?? World.Current.FindFirst<UIWindow>()?.Object;
        if (!dialog.IsGone() && window == dialog.Object)
            dialog.OnBtnCancelClick();
        else if (window?.Get<UIMessageBoxWindow>() is { PopBtn.Object.IsActive: true } question)
            question.OnBtnPopClick();
        else if (World.Current.FindAll<IOverlay>() is [.., var top])
            top.OnBack();
        else if (
            GuideDataManager.Instance.Screen.IsClosed || GuideDataManager.Instance.LeaveAside()
        )
            return;
        else if (window?.Get<UIWindow>()?.StepBack() == true)
            return;
        // A window whose bar leads back by steps of its own.
        else if (window?.GetInChildren<UITopPanelTempBase>() is { OnPopEvent: not null } bar)
            bar.OnPopClick();
        else if (
            manager.CurrentWindowCount() > (SceneBase.PresentWindow == SceneWindow.InScene ? 0 : 1)
        )
            manager.PopWindowByAndroidEscape(true);
        else if (mayQuit)
            ShowQuitGameMessage(manager);
    }

    /// <summary>Whether a window must stay because it is the main window of its scene.</summary>
    public bool Internal_AndroidEscapeCall(int windowCount)
    {
        if (windowCount > 1 || SceneBase.PresentWindow != SceneWindow.OnStack)
            return false;
        DebugHelp.LogApp("[Error] window stack is empty CurrentWindowCount:{0} ", windowCount);
        return true;
    }

    /// <summary>Asks, unless the question stands already; a fight waits for the answer.</summary>
    public void ShowQuitGameMessage(UIManager manager)
    {
        if (!dialog.IsGone())
            return;
        var guide = GuideDataManager.Instance;
        var fight = World.Current.FindFirst<FightReplayManager>();
        guide.guideDataEventCtrl.Trigger_ShowQuitGameMessage();
        var isFighting = fight != null && World.Current.Scenes.Active.Name == GameScenes.Fight;
        if (isFighting)
            fight!.StopFight();
        dialog = UIMessageUtil.OpenMsgBox(
            Localization.Instance.GetString(Language.ORBEKSDKSwitchAccountUICheckStateBoxTitle),
            Localization.Instance.GetString(Language.CONFIRM_EXIT_GAME),
            () =>
            {
                DebugHelp.LogApp(" [Exit] Player Quit Game By Android Back Btn");
                App.Instance?.ForceAppQuit("ShowQuitGameMessage");
            },
            Stay,
            Stay
        );
        if (isFighting)
            dialog?.ShowOtherTip(Localization.Instance.GetString(Language.QUIT_LOSES_FIGHT));

        void Stay() => guide.guideDataEventCtrl.Trigger_CanceQuitGameMessage(manager, fight);
    }
}
