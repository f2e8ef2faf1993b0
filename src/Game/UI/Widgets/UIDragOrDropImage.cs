using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A slot with a picture that can be dragged onto another slot; meanwhile a copy follows the finger.</summary>
public sealed class UIDragOrDropImage
    : Component,
        IBeginDrag,
        IDrag,
        IEndDrag,
        IDrop,
        IPointerEnter,
        IPointerExit
{
    /// <summary>How far before the canvas the copy floats.</summary>
    private const float Depth = -10;

    /// <summary>Whether its picture can be dragged away.</summary>
    public bool isDrag;

    /// <summary>Whether pictures can be dropped on it.</summary>
    public bool isDrop;

    private Rect? dragRectTrans;
    private PointerEvent? beginPointerEventData;

    /// <summary>The floating copy while a drag runs.</summary>
    public SceneObject? IconObj { get; private set; }

    [Derived]
    public bool IsDrag
    {
        get => isDrag;
        set => isDrag = value;
    }

    [Derived]
    public bool IsDrop
    {
        get => isDrop;
        set => isDrop = value;
    }

    /// <summary>The events come with what is dragged, if anything, and this slot.</summary>
    [Derived]
    public Action<SceneObject?, SceneObject>? OnBeginDragEvent { get; set; }

    [Derived]
    public Action<SceneObject?, SceneObject>? OnDragEvent { get; set; }

    [Derived]
    public Action<SceneObject?, SceneObject>? OnEndDragEvent { get; set; }

    /// <summary>Decides what a drop does; without it the slot takes over the dragged picture and tag.</summary>
    [Derived]
    public Action<SceneObject?, SceneObject>? OnDropEvent { get; set; }

    [Derived]
    public Action<SceneObject?, SceneObject>? OnPointerEnterEvent { get; set; }

    [Derived]
    public Action<SceneObject?, SceneObject>? OnPointerExitEvent { get; set; }

    /// <summary>Comes with the finger's place in the world.</summary>
    [Derived]
    public Action<Vector3, SceneObject>? OnDragPositionEvent { get; set; }

    [Derived]
    public Sprite? Sprite
    {
        get => Object.Get<Image>()?.Sprite;
        set => Object.GetOrAdd<Image>().SetSprite(value);
    }

    [Derived]
    public int TagUser
    {
        get => Object.GetOrAdd<UITag>().TagUser;
        set => Object.GetOrAdd<UITag>().TagUser = value;
    }

    [Derived]
    public bool RaycastTarget
    {
        get => Object.GetOrAdd<Image>().TakesHits;
        set => Object.GetOrAdd<Image>().TakesHits = value;
    }

    public static UIDragOrDropImage? GetDragImage(SceneObject? go) => go?.Get<UIDragOrDropImage>();

    public static Sprite? GetDropSprite(SceneObject? go) => go?.Get<Image>()?.Sprite;

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!isDrag || (Sprite == null && TagUser != 0))
            return;
        if (IconObj.IsGone())
        {
            beginPointerEventData = pointer;
            CreaterImagIcon();
        }
        OnBeginDragEvent?.Invoke(pointer.Dragged, Object);
        UpdatePonstion(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        OnMoveIconPosition(pointer);
        OnDragEvent?.Invoke(pointer.Dragged, Object);
        UpdatePonstion(pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!isDrag)
            return;
        RemoveIcon();
        OnEndDragEvent?.Invoke(pointer.Dragged, Object);
    }

    public void OnDrop(PointerEvent pointer)
    {
        if (!isDrop)
            return;
        if (OnDropEvent != null)
            OnDropEvent(pointer.Dragged, Object);
        else if (GetDragImage(pointer.Dragged) is { isDrag: true } dragged)
            UpdateImageAndTagUserInfo(dragged.Sprite, dragged.TagUser);
    }

    public void OnPointerEnter(PointerEvent pointer) =>
        OnPointerEnterEvent?.Invoke(pointer.Dragged, Object);

    public void OnPointerExit(PointerEvent pointer) =>
        OnPointerExitEvent?.Invoke(pointer.Dragged, Object);

    /// <summary>Lets the copy appear with the press already.</summary>
    public void OnDownCreaterImage(PointerEvent pointer)
    {
        if (!isDrag || Sprite == null || !IconObj.IsGone())
            return;
        beginPointerEventData = pointer;
        CreaterImagIcon();
    }

    public void CreaterImagIcon() => CreaterImagIcon(Sprite);

    public void CreaterImagIcon(Sprite? sprite)
    {
        if (Object.Rect!.Canvas?.Root is not { } canvas)
            return;
        IconObj = new SceneObject("Icon", canvas.Object);
        var image = IconObj.Add<Image>();
        image.SetSprite(sprite);
        image.KeepsAspect = true;
        IconObj.Add<Group>().BlocksTouches = false;
        if (Object.Get<UITag>() is { } tag)
            IconObj.Add<UITag>().TagUser = tag.TagUser;
        dragRectTrans = Object.Rect;
        IconObj.Rect!.Size = Object.Rect.Size;
        if (beginPointerEventData != null)
            SetIconPonstion(beginPointerEventData);
    }

    public void OnMoveIconPosition(PointerEvent pointer)
    {
        if (!IconObj.IsGone())
            SetIconPonstion(pointer);
    }

    public void SetIconPonstion(PointerEvent pointer) =>
        PlaceIcon(dragRectTrans!, pointer.Position);

    public void SetIconPonstion(Vector2 screenPosition) =>
        PlaceIcon(IconObj!.Rect!, screenPosition);

    public void InitIconPosition() => SetIconPonstion(Object.World.Input.MousePosition);

    public void RemoveIcon()
    {
        if (!IconObj.IsGone())
            IconObj.Destroy();
        IconObj = null;
    }

    /// <summary>Gives the copy another picture in the middle of a drag.</summary>
    public void SetMoveImgIcon(Sprite? sprite)
    {
        RemoveIcon();
        CreaterImagIcon(sprite);
        if (beginPointerEventData != null)
            UpdatePonstion(beginPointerEventData);
    }

    public void UpdatePonstion(PointerEvent pointer) =>
        OnDragPositionEvent?.Invoke(GetPonstion(pointer), Object);

    /// <summary>The finger's place in the plane of what lies below it.</summary>
    public Vector3 GetPonstion(PointerEvent pointer)
    {
        dragRectTrans = pointer.Over?.Rect ?? dragRectTrans ?? Object.Rect!;
        return WorldAt(dragRectTrans, pointer.Position);
    }

    public void UpdateImageAndTagUserInfo(Sprite? sprite, int tag)
    {
        TagUser = tag;
        Sprite = sprite;
    }

    /// <summary>The drag's end doesn't reach a slot that is hidden or gone.</summary>
    protected override void OnDisabled() => RemoveIcon();

    private static Vector3 WorldAt(Rect plane, Vector2 screen) =>
        plane.Object.PointToWorld(new Vector3(plane.ScreenToLocal(screen), 0));

    private void PlaceIcon(Rect plane, Vector2 screen)
    {
        // What lay below the finger may have closed meanwhile.
        if (plane.IsGone())
            plane = Object.Rect!;
        IconObj!.Position = WorldAt(plane, screen);
        IconObj.Rotation = plane.Object.Rotation;
        IconObj.Rect!.Depth = Depth;
    }
}
