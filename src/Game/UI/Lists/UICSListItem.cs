using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>An item of a <see cref="UICSList"/>; its first child is all that shows.</summary>
public sealed class UICSListItem
    : Component,
        IPointerClick,
        IPointerUp,
        IPrepareDrag,
        IBeginDrag,
        IDrag,
        IEndDrag
{
    /// <summary>Whether drags that begin on the item leave the list where it is.</summary>
    public bool blockViewDrag;

    private UICSList? rootView;
    private int realIndex;
    private bool active;
    private Action<int>? action;
    private LuaFunction? fncItemAction;
    private Action<int>? onBeginDragAction;
    private Action<int>? onEndDragAction;
    private Action<int>? onPointerUpAction;
    private Action<int, PointerEvent>? onDragAction;

    /// <summary>The list, unless it mustn't hear of drags.</summary>
    private ScrollArea? Area => blockViewDrag ? null : rootView?.List.Area;

    public int GetIndex() => realIndex;

    public void SetIndex(int index) => realIndex = index;

    public void SetAction(Action<int>? action) => this.action = action;

    public void SetLuaAction(LuaFunction? fnc) => fncItemAction = fnc;

    public void SetBeginDragAction(Action<int>? action) => onBeginDragAction = action;

    public void SetEndDragAction(Action<int>? action) => onEndDragAction = action;

    public void SetDragAction(Action<int, PointerEvent>? action) => onDragAction = action;

    public void SetPointerUpAction(Action<int>? action) => onPointerUpAction = action;

    public void SetActiveState(bool activeState)
    {
        active = activeState;
        Object.Child(0).SetActive(activeState);
    }

    public void TriggerItemClickAction()
    {
        action?.Invoke(realIndex);
        fncItemAction.Tell(this, realIndex);
    }

    /// <summary>Gives its row another height, in a list that runs downward or upward.</summary>
    public void ChangeItemHeight(float height) => rootView?.SetLength(realIndex, height);

    /// <summary>Gives its row another width, in a list that runs sideways.</summary>
    public void ChangeItemWidth(float width) => rootView?.SetLength(realIndex, width);

    public T? GetTargetUIComponent<T>(string transName)
        where T : class => UIComponentCollectorForCS.Of(Object).GetTargetUIComponent<T>(transName);

    /// <summary>The same for scripts, whatever its type.</summary>
    public Component? GetTargetUIComponent(string transName) =>
        GetTargetUIComponent<Component>(transName);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!active || action == null)
            return;
        ButtonExtend.PlaySound(AudioType.UI_general, Object);
        action(realIndex);
    }

    public void OnPointerUp(PointerEvent pointer) => onPointerUpAction?.Invoke(realIndex);

    // What hears drags keeps them from the list below, so the list gets them from here.
    public void OnPrepareDrag(PointerEvent pointer) => Area?.OnPrepareDrag(pointer);

    public void OnBeginDrag(PointerEvent pointer)
    {
        onBeginDragAction?.Invoke(realIndex);
        Area?.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        onDragAction?.Invoke(realIndex, pointer);
        Area?.OnDrag(pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        onEndDragAction?.Invoke(realIndex);
        Area?.OnEndDrag(pointer);
    }

    internal void SetList(UICSList list) => rootView = list;
}
