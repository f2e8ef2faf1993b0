namespace Saltmere.Engine;

/// <summary>A scene that content describes: each element below its root becomes a root object of the scene.</summary>
public sealed class SceneTemplate : Asset
{
    private readonly TemplatePlan plan;

    internal SceneTemplate(string name, TemplateNode root, ITemplateSource source)
    {
        Name = name;
        plan = new TemplatePlan(root, source);
    }

    /// <summary>Fills the active scene.</summary>
    public void Build() =>
        World.Current.Build(() =>
        {
            var holder = plan.Make(null);
            while (holder.ChildCount > 0)
                holder.Child(0).SetParent(null, keepWorld: false);
            holder.DestroyNow();
        });
}
