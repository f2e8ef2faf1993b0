using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A short list in a scroll area, with an object for every item.</summary>
public sealed class NormalList : Component, INeedsRect
{
    private Rect Content => Object.Get<ScrollArea>()!.Content!;

    /// <summary>Makes all items anew from a model; the callback fills each.</summary>
    /// <param name="countPerRow">Items in a row or, in a list that runs sideways, in a column.</param>
    public void Init(
        int countPerRow,
        int count,
        int leftPadding,
        int rightPadding,
        float cellWidth,
        float cellHeight,
        int spaceX,
        int spaceY,
        SceneObject srcGo,
        Action<SceneObject, int> callback,
        bool isHorizantal = false
    )
    {
        var lines = (count + countPerRow - 1) / countPerRow;
        var content = Content;
        if (isHorizantal)
            content.Width = leftPadding + (spaceX + cellWidth) * lines;
        else
            content.Height = (spaceY + cellHeight) * lines;
        var grid = content.Object.GetOrAdd<Grid>();
        grid.Padding = new Margins(leftPadding, 0, rightPadding, 0);
        grid.Cell = new Vector2(cellWidth, cellHeight);
        grid.Gap = new Vector2(spaceX, spaceY);
        grid.Columns = isHorizantal ? lines : countPerRow;
        Clear();
        for (var i = 0; i < count; i++)
        {
            var item = srcGo.Clone(content.Object);
            item.SetActive(true);
            callback(item, i);
        }
    }

    public void Clear()
    {
        var content = Content.Object;
        while (content.ChildCount > 0)
            content.Child(0).DestroyNow();
    }
}
