using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A list of compiled windows; its items count from 0.</summary>
public sealed class UICSList : CellRows
{
    private Action<UICSListItem, int>? itemInitAction;

    /// <summary>Starts the list; the initialiser fills each item that comes into view.</summary>
    public void Init(
        int dataCount,
        Action<UICSListItem, int>? listItemInitAction,
        int itemsPerCell = 1,
        bool canDrag = true
    )
    {
        itemInitAction = listItemInitAction;
        Begin(dataCount, itemsPerCell, canDrag);
    }

    public void SetItemCount(int count, bool resetPos = true) => SetCount(count, resetPos);

    protected override void Fill(SceneObject cell, int index, bool isThere)
    {
        var item = cell.GetOrAdd<UICSListItem>();
        item.SetActiveState(isThere);
        if (!isThere)
            return;
        item.SetIndex(index);
        itemInitAction?.Invoke(item, index);
    }
}

/// <summary>An item of a <see cref="UICSList"/>; its first child is all that shows.</summary>
public sealed class UICSListItem : Component, IPointerClick
{
    private int realIndex;
    private bool active;
    private Action<int>? action;

    public int GetIndex() => realIndex;

    public void SetIndex(int index) => realIndex = index;

    public void SetAction(Action<int>? action) => this.action = action;

    public void SetActiveState(bool activeState)
    {
        active = activeState;
        Object.Child(0).SetActive(activeState);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (active)
            action?.Invoke(realIndex);
    }

    public T? GetTargetUIComponent<T>(string transName)
        where T : class => UIComponentCollectorForCS.Of(Object).GetTargetUIComponent<T>(transName);
}
