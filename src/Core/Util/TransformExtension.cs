using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Short ways to the components, children and places of scene objects.</summary>
public static class TransformExtension
{
    public static T GetOrAddComponent<T>(this SceneObject self)
        where T : Component, new() => self.GetOrAdd<T>();

    /// <summary>The component of the child at a path; an empty path means the object itself.</summary>
    public static T? GetComponentByName<T>(this SceneObject self, string findName = "")
        where T : class => findName == "" ? self.Get<T>() : self.GetChildComponent<T>(findName);

    public static T? GetChildComponent<T>(this SceneObject trans, string child_full_name)
        where T : class => trans.Find(child_full_name)?.Get<T>();

    /// <summary>Adds a copy of a template, placed in its parent as the template is in its own.</summary>
    public static SceneObject AddChildFromBlueprint(
        this SceneObject trans,
        SceneObject blueprint,
        string? name = null
    )
    {
        var copy = blueprint.Clone(trans);
        if (name != null)
            copy.Name = name;
        return copy;
    }

    public static void DestroyChildrenByTrans(this SceneObject trans)
    {
        foreach (var child in trans.Children)
            child.Destroy();
    }

    /// <summary>Sets the layer of the object, not of its children.</summary>
    public static void SetLayer(this SceneObject self, int layer) => self.Layer = layer;

    public static void SetPos(this SceneObject trans, float x, float y, float z) =>
        trans.Position = new Vector3(x, y, z);

    public static void MovePosition(this SceneObject self, Vector3 endPos, float t) =>
        self.Position = Vector3.Lerp(self.Position, endPos, Math.Clamp(t, 0, 1));

    /// <summary>The distance between two objects; -1 without a second one.</summary>
    public static float GetDistance(this SceneObject transFrom, SceneObject? transTo) =>
        transTo.IsGone() ? -1 : Vector3.Distance(transFrom.Position, transTo.Position);

    public static float GetDistanceByPos(this SceneObject transFrom, Vector3 targetPoint) =>
        Vector3.Distance(transFrom.Position, targetPoint);

    /// <summary>Makes a rectangle high enough for a text of its width.</summary>
    public static void AutoCalculateRectLength(
        this SceneObject trans,
        int strLength,
        int fontSize,
        float offset
    )
    {
        var rect = trans.Rect!;
        var lines = MathF.Ceiling(strLength * fontSize / rect.Width);
        rect.Height = offset + fontSize * lines;
    }

    /// <summary>Sets what an object does when a finger comes down on it, see <see cref="EventTriggerListener"/>.</summary>
    public static void GetTriggerOnDown(
        this SceneObject trans,
        EventTriggerListener.EventAction? downAction
    ) => EventTriggerListener.Get(trans).OnDown = downAction;

    public static void GetTriggerOnUp(
        this SceneObject trans,
        EventTriggerListener.EventAction? upAction
    ) => EventTriggerListener.Get(trans).OnUp = upAction;
}

public static class VectorExtension
{
    public static Vector2 XY(this Vector3 v) => new(v.X, v.Y);

    public static Vector2 XZ(this Vector3 v) => new(v.X, v.Z);

    public static Vector3 XY(this Vector2 v) => new(v.X, v.Y, 0);

    public static Vector3 XZ(this Vector2 v) => new(v.X, 0, v.Y);
}

public static class TextureExtension
{
    /// <summary>A sprite of the whole texture with its pivot at the lower left corner.</summary>
    public static Sprite? ToSprite(this Texture? texture) =>
        texture == null ? null : new Sprite(texture) { Pivot = Vector2.Zero };
}
