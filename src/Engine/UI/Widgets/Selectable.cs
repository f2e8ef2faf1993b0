namespace Saltmere.Engine;

public class Selectable : Component, INeedsRect
{
    public Rect Rect => Object.Rect!;
    public float Sink;
}
