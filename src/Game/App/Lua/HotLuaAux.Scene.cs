/*
 * Gives scripts short calls for placing scene objects, setting their widgets, opening windows,
 * sending requests and listening for events. Most pass straight on to the engine or a manager.
 * Those that need a certain widget get it through Part, which throws a LuaException when the
 * object lacks it.
 */
using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Scene objects, their widgets and events.</summary>
public static partial class HotLuaAux
{
    /// <summary>Opens a window that a class table of the scripts drives; null when it can't be loaded.</summary>
    public static UIWindow? ShowPanel(
        string familyName,
        string assetName,
        LuaTable? cls_tbl,
        bool hidePre
    ) => UIManager.Instance.PushWindowByName(familyName, assetName, hidePre, cls_tbl);

    public static void SetLocalScale(SceneObject transform, float x, float y, float z) =>
        transform.LocalScale = new Vector3(x, y, z);

    /// <summary>Puts the object at its parent's place, as older scripts expect of this name.</summary>
    public static void SetLocalScale(SceneObject? go) => ResetLocalPos(go);

    /// <summary>
    /// The one placing method here that accepts a null or destroyed object, which it leaves alone.
    /// </summary>
    public static void ResetLocalPos(SceneObject? go)
    {
        if (!go.IsGone())
            go.LocalPosition = Vector3.Zero;
    }

    public static void SetLocalEulerAngles(SceneObject transform, float x, float y, float z) =>
        transform.LocalEuler = new Vector3(x, y, z);

    public static void SetLocalPos(SceneObject transform, float x, float y, float z) =>
        transform.LocalPosition = new Vector3(x, y, z);

    /// <summary>
    /// Needs a Rect on the object. The position is flat, so z is ignored; the parameter keeps the
    /// shape of the other setters.
    /// </summary>
    public static void SetAnchoredPosition(SceneObject transform, float x, float y, float z) =>
        Part<Rect>(transform).AnchoredPosition = new Vector2(x, y);

    /// <summary>
    /// Returns the object itself, since a SceneObject carries its own position, scale and rotation.
    /// </summary>
    public static SceneObject GetTransform(SceneObject go) => go;

    /// <summary>
    /// Adds the component only when there is none of the type, so repeated calls give the same one
    /// back.
    /// </summary>
    public static Component GetOrAddComponent(SceneObject go, Type type) =>
        go.Get(type) ?? go.Add(type);

    public static void UISetActive(SceneObject go, bool bActive) => go.SetActive(bActive);

    /// <summary>
    /// Throws when the object itself has no Label; the button and transform variants end here too.
    /// </summary>
    public static void UISetText(SceneObject go, string text) => Part<Label>(go).Text = text;

    public static void UIButtonSetActive(Button button, bool bActive) =>
        UISetActive(button.Object, bActive);

    public static void UIButtonSetText(Button button, string text) =>
        UISetText(button.Object, text);

    public static void UITransformSetText(SceneObject transform, string text) =>
        UISetText(transform, text);

    /// <summary>
    /// With no asset loader the sprite is set to null, so the old picture doesn't stay.
    /// </summary>
    public static void UISetSprite(SceneObject go, string family_name, string assetName) =>
        Part<Image>(go).Sprite = ScriptLogicBase
            .Instance.GetAssetLoader()
            ?.LoadSprite(family_name, assetName);

    /// <summary>Sends a table as a request; the reply reaches one of the functions.</summary>
    public static void RequestByTable(
        string route,
        LuaTable? tbl,
        LuaFunction? fncOK,
        LuaFunction? fncError,
        LuaFunction? fncFail
    ) => new BaseRequest().RequestByTable(route, tbl, fncOK, fncError, fncFail);

    /// <summary>
    /// Assigns the action instead of adding it, so a later call replaces the earlier one and null
    /// takes it away. The component plays no part.
    /// </summary>
    public static void RegisterEventTriggerListenerOnClick(
        Component? comp,
        SceneObject go,
        EventTriggerListener.EventAction? action
    ) => EventTriggerListener.Get(go).OnClick = action;

    /// <summary>For hot-fix scripts to patch.</summary>
    public static void EventTriggerListenerOnClick_Default(SceneObject go) { }

    /// <summary>
    /// The caller brings the function. Without a table the target itself goes along as the user
    /// data.
    /// </summary>
    public static void AddEventListener2(
        int eventId,
        Component target,
        string methodName,
        LuaFunction? luaFnc,
        LuaTable? tbl
    ) =>
        EventEmitter.Instance.AddEventListenerEx(
            eventId,
            target,
            methodName,
            luaFnc,
            tbl ?? (object)target
        );

    /// <summary>Listens with the scripts' global function of the method's name.</summary>
    public static void AddEventListenerEx(
        int eventId,
        Component? target,
        string methodName,
        object? userData
    )
    {
        // Checked first, because the target is both the listener and the fallback for the user
        // data.
        if (target == null)
            throw new LuaException("AddEventListenerEx target null disallowed!");
        // The function is looked up by name now, at registration, and handed over as found.
        EventEmitter.Instance.AddEventListenerEx(
            eventId,
            target,
            methodName,
            HotLuaLoader.Instance.GetHotLuaFunction(methodName),
            userData ?? target
        );
    }

    /// <summary>
    /// The exception names the object and the missing widget, for example "Title has no Label", so
    /// the script's author can find the spot.
    /// </summary>
    private static T Part<T>(SceneObject go)
        where T : Component =>
        go.Get<T>() ?? throw new LuaException($"{go.Name} has no {typeof(T).Name}");
}
