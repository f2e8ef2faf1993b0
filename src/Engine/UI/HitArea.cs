namespace Saltmere.Engine;

/// <summary>Takes touches and shows nothing.</summary>
public sealed class HitArea : Graphic
{
    protected override void Fill(UiMesh mesh) { }
}
