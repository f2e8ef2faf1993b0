/*
 * Plays an opening in three stages, one after the other, with isShowLine, showSingle and
 * showSingleFinish telling OnFrame which is due. SetCellNum lays out the sizes and clears the
 * first two flags, which starts the sequence again. The steps are units per frame and are not
 * scaled by time, so the speed follows the frame rate.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Opens a list of buildings: a line grows along it, a picture uncovers from the right, then come the cells.</summary>
public sealed class BuildRightLisiAnimation : Component
{
    public SceneObject? bg;
    public SceneObject? cellTransform;
    public SceneObject? decorationIcon;
    public float bgWidth = 128;
    public float cellWidth = 128;
    public float cellHeight = 54;

    /// <summary>By how much each further cell moves the background.</summary>
    public float cellMoveOneHeight = 26;

    public float bgOriginalPosY = 1;

    /// <summary>Units in a frame.</summary>
    public float widthUpdate = 33;
    public float lineUpdate = 66;

    private float lineTop;
    private float lineBottom;
    private bool isShowLine;
    private bool showSingle;
    private bool showSingleFinish;

    [Derived]
    public Action? DisplaySingleFadeIn { get; set; }

    private Rect Picture => Object.Find("Image")!.Rect!;

    /// <summary>Makes room for so many cells, and opens anew.</summary>
    public void SetCellNum(int num)
    {
        isShowLine = showSingle = false;
        lineBottom = cellHeight / 2;
        // For 3 cells of 54 the line begins with bottom 27 and top -135; at 66 units a frame the
        // top goes to -69, -3 and then 0, so this stage takes three frames.
        lineTop = lineBottom - num * cellHeight;
        ShowLine();
        var background = bg!.Rect!;
        background.Surplus = new Vector2(bgWidth, cellHeight * num);
        // With the default values, 3 cells give 2 * 1 + 2 * 26 = 54.
        background.AnchoredPosition = background.AnchoredPosition with
        {
            Y = 2 * bgOriginalPosY + (num - 1) * cellMoveOneHeight,
        };
        cellTransform!.Rect!.Surplus = new Vector2(cellWidth, cellHeight * num);
        Uncover(Picture.Width);
        cellTransform.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!isShowLine)
        {
            // Cleared here, so that each new opening calls DisplaySingleFadeIn again.
            showSingleFinish = false;
            lineTop = MathF.Min(lineTop + lineUpdate, 0);
            lineBottom = MathF.Max(lineBottom - lineUpdate, 0);
            ShowLine();
            isShowLine = lineTop >= 0 && lineBottom <= 0;
        }
        else if (!showSingle)
        {
            if (Picture.OffsetMin.X > 0)
                Uncover(MathF.Max(Picture.OffsetMin.X - widthUpdate, 0));
            else
            {
                // The cells appear one frame after the picture is fully uncovered.
                cellTransform!.SetActive(true);
                showSingle = true;
            }
        }
        else if (!showSingleFinish && DisplaySingleFadeIn != null)
        {
            // Without a handler this stage stays pending, and a handler set later is still called
            // once.
            DisplaySingleFadeIn();
            showSingleFinish = true;
        }
    }

    private void ShowLine()
    {
        var line = decorationIcon!.Rect!;
        line.OffsetMax = line.OffsetMax with { Y = lineTop };
        line.OffsetMin = line.OffsetMin with { Y = lineBottom };
    }

    private void Uncover(float left) => Picture.OffsetMin = Picture.OffsetMin with { X = left };
}
