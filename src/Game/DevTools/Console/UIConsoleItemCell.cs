/*
 * Puts one log entry into a list row: whoever fills the list sets the properties, which pass the
 * values straight to the row's widgets. The widget fields must be assigned before a property is
 * used, and OnCreated links the button to onItemClick.
 */
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>A line of a log list, for scripts that show one in the console.</summary>
public sealed class UIConsoleItemCell : TableViewCell
{
    public Label? m_TitleTxt;
    public Label? m_TraceTxt;
    public Button? m_ItemBtn;
    public Label? m_CollapsedCountTxt;
    public SceneObject? m_CollapsedPanel;

    public int Index { get; set; }

    /// <summary>Gets the row's index.</summary>
    public Action<int>? onItemClick { get; set; }

    public string Title
    {
        get => m_TitleTxt!.Text;
        set => m_TitleTxt!.Text = value;
    }

    public string Trace
    {
        get => m_TraceTxt!.Text;
        set => m_TraceTxt!.Text = value;
    }

    public bool Collapsed
    {
        set => m_CollapsedPanel!.SetActive(value);
    }

    public int CollapsedCount
    {
        set => m_CollapsedCountTxt!.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>0 error, 1 assertion, 2 warning, 3 log, 4 exception.</summary>
    public int LogType
    {
        set
        {
            // 3 and any unlisted number, such as 7, take the last colour; 2 gives title and trace
            // #966D16FF.
            var code = value switch
            {
                0 or 1 or 4 => "#9E1919FF",
                2 => "#966D16FF",
                _ => "#323232FF",
            };
            if (Color.TryParse(code, out var color))
                m_TitleTxt!.Color = m_TraceTxt!.Color = color;
        }
    }

    /// <summary>
    /// Index and onItemClick are read at the click, so a row that is filled again reports its
    /// current index.
    /// </summary>
    protected override void OnCreated() =>
        m_ItemBtn.onClickAddListener(() => onItemClick?.Invoke(Index));
}
