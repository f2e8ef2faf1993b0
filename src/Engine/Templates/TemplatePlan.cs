/*
 * Turns one node and those below it into lists of steps, child plans, links and asks, once, in the
 * constructor; Make then replays them for each instance. Faulty text is logged while planning and
 * leaves no step, so the rest of the template still works. For each object Make runs the steps,
 * makes the children, ties the links and calls the tag's Finish, in that order. The closures are
 * shared by all instances, so they must take their object from the argument and keep no state of
 * their own.
 */
namespace Saltmere.Engine;

/// <summary>A node of a template with its texts already turned into values, so that instances are made quickly.</summary>
internal sealed class TemplatePlan
{
    /// <summary>
    /// Run in the order they were added; later steps rely on components that earlier ones put on
    /// the object.
    /// </summary>
    private readonly List<Action<SceneObject>> steps = [];
    private readonly List<TemplatePlan> children = [];
    private readonly List<Link> links = [];
    private readonly List<TemplateAsk> asks = [];
    private readonly TemplateNode node;
    private readonly ITemplateSource source;
    private readonly TemplateTag? tag;

    /// <summary>
    /// Components of the tag come first, because the steps for attributes fetch them without a null
    /// check. An unknown element still gets a plan, so its children are planned and checked as
    /// well.
    /// </summary>
    public TemplatePlan(TemplateNode node, ITemplateSource source)
    {
        this.node = node;
        this.source = source;
        tag = TemplateTag.Find(node.Tag);
        if (tag == null)
            Log.Error($"{node.Where}: there is no element {node.Tag}");
        foreach (var type in tag?.Components ?? [])
            steps.Add(at => at.Add(type));
        steps.AddRange(Placing.Steps(node));
        // Attributes that place the object were turned into steps just above, so they must not be
        // looked up as members too.
        foreach (var (name, text) in node.Attributes)
            if (!Placing.IsPlacing(name))
                PlanAttribute(name, text);
        foreach (var child in node.Children)
            if (child.IsComponent)
                PlanComponent(child);
            else
                children.Add(new TemplatePlan(child, source));
    }

    /// <summary>
    /// Also the name that paths are matched against: an image element without a name attribute is
    /// found as "image".
    /// </summary>
    public string Name => node["name"] ?? node.Tag;

    public TemplateNode Node => node;

    public List<TemplatePlan> Children => children;

    public IReadOnlyList<Link> Links => links;

    /// <summary>Whether its object will have a component of a type, as far as the text shows.</summary>
    public bool Has(Type type) =>
        type == typeof(SceneObject)
        || type == typeof(Rect)
        || (tag?.Components ?? [])
            .Concat(
                node.Children.Where(child => child.IsComponent)
                    .Select(child => ComponentTypes.Find(child.Tag))
            )
            .Any(type.IsAssignableFrom);

    /// <summary>What this node and those below it need from elsewhere.</summary>
    public IEnumerable<TemplateAsk> AllAsks() =>
        asks.Concat(children.SelectMany(child => child.AllAsks()));

    /// <summary>
    /// The topmost object serves as root for its links even when its node isn't marked as one.
    /// </summary>
    public SceneObject Make(SceneObject? parent)
    {
        var made = new SceneObject(Name, parent);
        Make(made, made);
        return made;
    }

    /// <summary>
    /// Links wait until the children exist, so that a path may lead down into them. Finish comes
    /// last because it looks for parts among those children.
    /// </summary>
    private void Make(SceneObject made, SceneObject root)
    {
        foreach (var step in steps)
            step(made);
        foreach (var child in children)
        {
            // The object is made here, not by the other Make, so that the root can be handed down;
            // a sub-template starts a new one.
            var below = new SceneObject(child.Name, made);
            child.Make(below, child.node.IsRoot ? below : root);
        }
        foreach (var link in links)
            link.Tie(made, node.IsRoot ? made : root);
        tag?.Finish?.Invoke(made);
    }

    private void PlanAttribute(string name, string text)
    {
        // The tag's own attributes win over members of its components, and among the components
        // the first in the tag's list that has the member takes it.
        var context = new TemplateContext(source, node.Where);
        if (tag != null && tag.TryFind(name, out var apply))
        {
            steps.Add(at => apply!(at, text, context));
            return;
        }
        foreach (var type in tag?.Components ?? [])
            if (Members.Find(type, name) is { } member)
            {
                PlanMember(at => at.Get(type)!, member, text, node.Where);
                return;
            }
        // For an unknown element the missing tag was logged already, so its attributes add no
        // further complaints.
        if (tag != null)
            Log.Error($"{node.Where}: {node.Tag} has no attribute {name}");
    }

    private void PlanComponent(TemplateNode component)
    {
        if (ComponentTypes.Find(component.Tag) is not { } type)
        {
            Log.Error($"{component.Where}: there is no component {component.Tag}");
            return;
        }
        // Several components of one type may stand on an object; each keeps its own place among them.
        var place = node
            .Children.TakeWhile(other => other != component)
            .Count(other => other.Tag == component.Tag);
        // A component the tag has already put there is reused: the first Image inside a button has
        // place 0 and sets up the button's own Image, while a second one has place 1 and is added.
        steps.Add(at =>
        {
            if (Nth(at, type, place) == null)
                at.Add(type);
        });
        // "enabled" is taken before any member of that name; "yes" and "true" switch the component
        // on, other text switches it off.
        foreach (var (name, text) in component.Attributes)
        {
            if (name == "enabled")
                steps.Add(at => Nth(at, type, place)!.Enabled = text is "yes" or "true");
            else if (Members.Find(type, name) is { } member)
                PlanMember(at => Nth(at, type, place)!, member, text, component.Where);
            else
                Log.Error($"{component.Where}: {component.Tag} has no field {name}");
        }
        if (component.Children.Count == 0)
            return;
        if (ComponentContent.Find(type) is not { } reader)
        {
            Log.Error($"{component.Children[0].Where}: {component.Tag} holds no elements");
            return;
        }
        // The reader goes through the child elements once, now; only the fill it returns runs for
        // each instance.
        var fill = reader(component, new TemplateContext(source, component.Where));
        steps.Add(at => fill(Nth(at, type, place)!));
    }

    /// <summary>
    /// The member's type decides the way: links and assets are only noted for later, "@" texts are
    /// looked up for each instance, and other text is parsed at once.
    /// </summary>
    private void PlanMember(
        Func<SceneObject, Component> target,
        Member member,
        string text,
        string where
    )
    {
        if (Link.IsFor(member.Type))
        {
            links.Add(new Link(target, member, text, where));
            return;
        }
        if (AssetValues.KindOf(member.Type) is { } kind)
        {
            PlanAsset(target, member, kind, AssetValues.Paths(member.Type, text), where);
            return;
        }
        if (member.Type == typeof(string) && text.StartsWith('@'))
        {
            asks.Add(new TemplateAsk(typeof(string), text[1..], where));
            steps.Add(at => member.Set(target(at), source.FindText(text[1..])));
            return;
        }
        // Parsed once, so a bad value is logged once and not for each instance; the member then
        // keeps its default.
        if (TextValues.TryParse(member.Type, text, out var value))
            steps.Add(at => member.Set(target(at), value));
        else
            Log.Error($"{where}: {member.Name} can't be \"{text}\"");
    }

    /// <summary>Loaded when first used: a window's plan must not wait for pictures that it may never show.</summary>
    private void PlanAsset(
        Func<SceneObject, Component> target,
        Member member,
        Type kind,
        string[] paths,
        string where
    )
    {
        // Noted while planning, so that AllAsks can name the assets before any of them is loaded.
        foreach (var path in paths)
            asks.Add(new TemplateAsk(kind, path, where));
        steps.Add(at =>
        {
            // Keeps one entry for each path in the order of the text; a missing asset leaves a
            // placeholder, so the others don't move up.
            var found = new Asset?[paths.Length];
            for (var i = 0; i < paths.Length; i++)
            {
                found[i] = source.FindAsset(kind, paths[i]);
                if (found[i] == null)
                    Log.Error($"{where}: there is no {kind.Name.ToLowerInvariant()} {paths[i]}");
                found[i] ??= Placeholder.For(kind);
            }
            member.Set(target(at), AssetValues.Combine(member.Type, kind, found));
        });
    }

    /// <summary>
    /// Counts components of exactly this type, not derived ones; place drops only on a match. With
    /// place 1 the first match lowers it to 0 and the second is returned. Null when there are too
    /// few.
    /// </summary>
    private static Component? Nth(SceneObject at, Type type, int place)
    {
        foreach (var component in at.Components)
            if (component.GetType() == type && place-- == 0)
                return component;
        return null;
    }
}
