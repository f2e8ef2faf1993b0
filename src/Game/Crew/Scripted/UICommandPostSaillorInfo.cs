using Saltmere.Engine;

namespace Saltmere.Game.Crew;

/// <summary>The older panel of a sailor: it shows a cell for each of his skills, where the newer one describes the first.</summary>
public sealed class UICommandPostSaillorInfo : UICommandPostSaillorInfoNew
{
    public SceneObject? buffskillInfoParent;

    protected override void ShowBuffs(IReadOnlyList<int> ids)
    {
        foreach (var (i, cell) in buffskillInfoParent!.Children.Index())
            cell.Get<UICommandPostBuffSkillCellNew>()!.InitSailorCell(ids.ElementAtOrDefault(i));
    }
}
