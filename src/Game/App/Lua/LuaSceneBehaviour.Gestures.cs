/*
 * Passes touch gestures on a scene object to Lua. The Enable methods attach a handler to a gesture
 * component, or detach it, through Listen; when the gesture is recognised, the handler calls the
 * script function that FetchGestures took from a Lua table. A gesture without such a function has
 * no effect in the scripts.
 */
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Touches of the scene; each reaches the function of its name.</summary>
public partial class LuaSceneBehaviour
{
    private LuaFunction? _OnLongPress;
    private LuaFunction? _OnTap;
    private LuaFunction? _OnDrag;
    private LuaFunction? _OnFingerUp;
    private LuaFunction? _OnFingerDown;

    public void EnableTap(bool bEnable) => Listen<TapGesture>(OnTap, bEnable);

    public void EnableDrag(bool bEnable) => Listen<DragGesture>(OnDrag, bEnable);

    public void EnableFingerUpdown(bool bEnable)
    {
        Listen<FingerUp>(OnFingerUp, bEnable);
        Listen<FingerDown>(OnFingerDown, bEnable);
    }

    /// <summary>For whoever gives the object a long-press gesture.</summary>
    public virtual void OnLongPress(LongPressGesture gesture) => Tell(_OnLongPress, gesture);

    public virtual void OnTap(TapGesture gesture) => Tell(_OnTap, gesture);

    public virtual void OnDrag(DragGesture gesture)
    {
        // Doesn't go through Tell, since the script gets the start position as an extra third
        // argument, before the selected object.
        var (selected, point) = (gesture.Selected, gesture.Hit.Point);
        _OnDrag?.Call(
            _obj,
            this,
            gesture.StartPosition,
            selected,
            selected?.Id ?? 0,
            point.X,
            point.Y,
            point.Z,
            gesture
        );
    }

    public virtual void OnFingerUp(FingerUp finger) => Tell(_OnFingerUp, finger);

    public virtual void OnFingerDown(FingerDown finger) => Tell(_OnFingerDown, finger);

    private void Tell(LuaFunction? function, Gesture gesture)
    {
        // With nothing selected, the script gets null and the id 0, but still the coordinates of
        // the hit point.
        var (selected, point) = (gesture.Selected, gesture.Hit.Point);
        function?.Call(_obj, this, selected, selected?.Id ?? 0, point.X, point.Y, point.Z, gesture);
    }

    private void Listen<T>(Action<T> handler, bool isOn)
        where T : Gesture<T>, new()
    {
        var gesture = Object.Get<T>();
        // The component is created on first use, even when the call only switches off, and it
        // stays when the handler is removed.
        if (gesture == null)
        {
            gesture = Object.Add<T>();
            // Its message would call the same method once more.
            gesture.Message = "";
        }
        if (isOn)
            gesture.Recognised.Add(handler);
        else
            gesture.Recognised.Remove(handler);
    }

    private void FetchGestures(LuaTable from)
    {
        // A missing entry, or one that isn't a function, becomes null, which the handlers pass
        // over.
        _OnLongPress = from["OnLongPress"] as LuaFunction;
        _OnTap = from["OnTap"] as LuaFunction;
        _OnDrag = from["OnDrag"] as LuaFunction;
        _OnFingerUp = from["OnFingerUp"] as LuaFunction;
        _OnFingerDown = from["OnFingerDown"] as LuaFunction;
    }
}
