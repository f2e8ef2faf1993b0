using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.UI;

/// <summary>A list of compiled windows; its items count from 0.</summary>
public sealed class UICSList : CellRows
{
    private static readonly Growth[] Directions =
    [
        Growth.Down,
        Growth.Up,
        Growth.Right,
        Growth.Left,
    ];

    private Action<UICSListItem, int>? itemInitAction;
    private LuaFunction? fncItemInitAction;

    /// <summary>Starts the list; the initialiser fills each item that comes into view.</summary>
    /// <param name="arrangeType">0 downward, 1 upward, 2 to the right, 3 to the left.</param>
    public void Init(
        int dataCount,
        Action<UICSListItem, int>? listItemInitAction,
        int itemsPerCell = 1,
        bool canDrag = true,
        int arrangeType = 0
    )
    {
        itemInitAction = listItemInitAction;
        Begin(dataCount, itemsPerCell, canDrag, Directions[arrangeType]);
    }

    /// <summary>The same for scripts, whose function fills the items.</summary>
    public void InitEx(
        int dataCount,
        int itemsPerCell = 1,
        bool canDrag = true,
        int arrangeType = 0
    ) => Init(dataCount, null, itemsPerCell, canDrag, arrangeType);

    public void SetItemInitActionLuaFunction(string nm) =>
        SetItemInitActionLuaFunctionX(HotLuaLoader.Instance.GetHotLuaFunction(nm));

    public void SetItemInitActionLuaFunctionX(LuaFunction? fnc) => fncItemInitAction = fnc;

    public void SetItemCount(int count, bool resetPos = true) => SetCount(count, resetPos);

    /// <summary>Has the rows placed anew.</summary>
    public void Refresh() => List.NoteStale();

    /// <summary>Does what a click on an item does.</summary>
    public void TriggerListItemAction(int index) =>
        GetTargetListItemGo(index)?.Get<UICSListItem>()?.TriggerItemClickAction();

    public void SetSelectedItem(int index) => TriggerListItemAction(index);

    protected override void Fill(SceneObject cell, int index, bool isThere)
    {
        var item = cell.GetOrAdd<UICSListItem>();
        item.SetList(this);
        item.SetActiveState(isThere);
        if (!isThere)
            return;
        item.SetIndex(index);
        itemInitAction?.Invoke(item, index);
        fncItemInitAction.Tell(this, item, index);
    }
}
