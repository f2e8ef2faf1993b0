using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools;

/// <summary>Hides the whole interface at a tap with three fingers, and shows it again, where the settings allow it.</summary>
public sealed class SuperPackage
{
    private static readonly SuperPackage Only = new();

    private SceneObject? UICanvasObject;
    private SceneObject? ResIslandScene;
    private bool s_bSuperPackage = true;
    private bool s_bUIDisplayEnter;

    private SuperPackage() { }

    /// <summary>The one object; what scripts assign to it is not taken.</summary>
    public static SuperPackage Instance
    {
        get => Only;
        set { }
    }

    public void ProcessLoop() => CheckSuperPackageSetting();

    public void CheckSuperPackageSetting()
    {
        var world = World.Current;
        var scene = world.Scenes.Active.Name;
        if (!ProfileSetting.Instance.bHideAllUI || scene == GameScenes.First)
            return;
        if (
            world.Input.Touches is [var one, var two, var three, ..]
            && (one.Phase, two.Phase, three.Phase)
                == (TouchPhase.Began, TouchPhase.Began, TouchPhase.Began)
        )
            s_bSuperPackage = !s_bSuperPackage;
        if (UICanvasObject.IsGone())
            UICanvasObject = world.Find("Canvas");
        if (scene == GameScenes.ResourceIslands)
        {
            if (ResIslandScene.IsGone())
                ResIslandScene = world.Find("Ocean/UI");
            ResIslandScene?.SetActive(s_bSuperPackage);
        }
        if (UICanvasObject == null)
            return;
        UICanvasObject.SetActive(s_bSuperPackage);
        if (!s_bSuperPackage)
            s_bUIDisplayEnter = true;
        else if (s_bUIDisplayEnter)
        {
            s_bUIDisplayEnter = false;
            foreach (var animator in UICanvasObject.GetAllInChildren<Animator>())
                animator.SetTrigger("OnEnter");
        }
    }
}
