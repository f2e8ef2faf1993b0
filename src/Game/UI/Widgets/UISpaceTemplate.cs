using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>How much room there is and how much is taken, with a button to buy more.</summary>
public sealed class UISpaceTemplate : Component
{
    /// <summary>The caption with a place for a word, such as "{0} berths".</summary>
    public Label? spaceName;

    public Label? spaceValue;
    public Button? btnAdd;

    [Derived]
    public Action? OnAddButtonEvent { get; set; }

    /// <summary>The caption; setting it puts a word into its place, once.</summary>
    [Derived]
    public string SpaceName
    {
        get => spaceName!.Text;
        set => spaceName!.Text = Spelling.Fill(spaceName.Text, value);
    }

    [Derived]
    public string SpaceValue
    {
        get => spaceValue!.Text;
        set => spaceValue!.Text = value;
    }

    public void SetSpaceValue(int used, int most) => SpaceValue = $"{used}/{most}";

    public void OnAddButtonClick() => OnAddButtonEvent?.Invoke();

    protected override void OnStarted()
    {
        if (
            DebugHelp.IsNotNull(spaceName, true, false)
            && DebugHelp.IsNotNull(spaceValue, true, false)
            && DebugHelp.IsNotNull(btnAdd, true, false)
        )
            btnAdd.onClickAddListener(OnAddButtonClick);
    }
}
