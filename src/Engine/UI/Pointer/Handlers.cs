namespace Saltmere.Engine;

// A component takes part in what the pointer does by implementing these. An event goes to every handler on the
// object that was hit, or else on the nearest object above that has one.

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>A press began that may become a drag.</summary>
public interface IPrepareDrag
{
    void OnPrepareDrag(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Makes its object one that can be dragged; begin and end come only to such objects.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Something dragged was let go above it.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IScroll
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>Its object became the one that keys and text go to.</summary>
public interface ISelect
{
    void OnSelect();
}

public interface IDeselect
{
    void OnDeselect();
}

/// <summary>Runs each frame while its object is selected.</summary>
public interface IUpdateSelected
{
    void OnUpdateSelected();
}
