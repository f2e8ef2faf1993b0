using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>A list of the scripts' panels; its items count from 1.</summary>
[NoHotFix]
public class UIList : CellRows
{
    private Action<UIListItem, int>? itemInitAction;

    /// <summary>Starts the list; the initialiser fills each item that comes into view.</summary>
    public void Init(
        int dataCount,
        Action<UIListItem, int>? listItemInitAction,
        int itemsPerRow = 1,
        bool canDrag = true
    )
    {
        itemInitAction = listItemInitAction;
        Begin(dataCount, itemsPerRow, canDrag);
    }

    public void SetItemCount(
        int count,
        bool resetPos = true,
        Action<UIListItem, int>? action = null
    )
    {
        itemInitAction = action ?? itemInitAction;
        SetCount(count, resetPos);
    }

    /// <summary>Gives the row of an item, counted from 1, another height.</summary>
    public void ChangeItemHeight(int index, float height) => SetLength(index - 1, height);

    protected override void Fill(SceneObject cell, int index, bool isThere)
    {
        cell.SetActive(isThere);
        if (!isThere)
            return;
        var item = cell.GetOrAdd<UIListItem>();
        item.SetIndex(index + 1);
        itemInitAction?.Invoke(item, index + 1);
    }
}

/// <summary>An item of a <see cref="UIList"/>.</summary>
[NoHotFix]
public sealed class UIListItem : Component, IPointerClick
{
    private int realIndex;
    private UIComponentCollector? collector;
    private Action<int>? action;

    /// <summary>The item's named parts, for the scripts.</summary>
    public LuaTable? uitable => collector?.uitable;

    public void SetIndex(int index) => realIndex = index;

    public void SetAction(Action<int>? action) => this.action = action;

    public void OnPointerClick(PointerEvent pointer) => action?.Invoke(realIndex);

    protected override void OnCreated()
    {
        collector = Object.GetOrAdd<UIComponentCollector>();
        collector.Collect();
    }
}
