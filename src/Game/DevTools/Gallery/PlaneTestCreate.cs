using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Puts copies of an object into a file behind it, as planes fly that are about to land.</summary>
public sealed class PlaneTestCreate : Component
{
    private const int Planes = 5;
    private const float Gap = 30;

    /// <summary>What is copied.</summary>
    public SceneObject? Template;

    protected override void OnStarted()
    {
        if (Template == null)
            return;
        for (var i = 0; i < Planes; i++)
            Template.Clone().Position = Template.Position - Template.Forward * (Gap * i);
    }
}
