using Saltmere.Engine;

namespace Saltmere.Game.Guide;

/// <summary>Marks what the tutorial lays over the screen, by which it is found and taken away.</summary>
public sealed class GuidePanel : Component, INeedsRect
{
    private Group group = null!;

    /// <param name="isShown">Off: something else has the screen.</param>
    /// <param name="isClosed">Whether it keeps touches from all that lies below it.</param>
    public void Show(bool isShown, bool isClosed)
    {
        group.Alpha = isShown ? 1 : 0;
        group.BlocksTouches = isShown;
        // One with a button answers touches, and stops nobody.
        if (Object.Get<Button>() == null)
            Object.Get<Graphic>()?.TakesHits = isClosed;
    }

    /// <summary>Ends it within this call, so that a search in the same frame doesn't find it.</summary>
    public void Destory() => Object.DestroyNow();

    public void DestoryDelay(float seconds) => Object.Destroy(seconds);

    protected override void OnCreated() => group = Object.GetOrAdd<Group>();
}

/// <summary>A place in a scene for scripts of the tutorial.</summary>
public sealed class GuideDataSceneCtrl : Component;

/// <summary>The same for the way back into a fight.</summary>
public sealed class GuideDataDropLineCtrl : Component;
