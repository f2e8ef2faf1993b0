/*
 * Shows the sprites of one atlas with their names, in rows on a blue ground. Build works out a
 * place from each sprite's index, and Add puts a picture and a label there. An atlas that can't be
 * opened leaves the ground empty.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class IconsGallery : GalleryScene
{
    private const float Cell = 66;

    public override string Summary =>
        "The sprites of an atlas with their names: icons, icons/uicommon, icons/atlas_ship …";

    public override void Build(World world)
    {
        var atlas = Choice == "" ? "symbols" : Choice;
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var ground = new SceneObject("Ground", canvas.Object).Add<Image>();
        ground.Color = new Color(0.09f, 0.19f, 0.3f);
        ground.Rect.Fill();
        var sprites = ContentFolder.Shipped.Open($"atlas/{atlas}")?.LoadAll(typeof(Sprite)) ?? [];
        // The cast rounds down to whole cells: a width of 1280 gives 19 columns.
        var columns = (int)(canvas.Reference.X / Cell);
        // Rows go down from the top, so Y is negative: with 19 columns, sprite 20 sits at (74,
        // -86).
        for (var i = 0; i < sprites.Count; i++)
            Add(
                canvas.Object,
                (Sprite)sprites[i],
                new Vector2(i % columns * Cell + 8, -(i / columns) * (Cell + 12) - 8)
            );
    }

    private static void Add(SceneObject parent, Sprite sprite, Vector2 place)
    {
        var picture = new SceneObject(sprite.Name, parent).Add<Image>();
        picture.Sprite = sprite;
        picture.KeepsAspect = true;
        picture.Rect.Pin(new Vector2(0, 1));
        picture.Rect.Size = new Vector2(Cell - 12);
        picture.Rect.AnchoredPosition = place;
        var name = new SceneObject("Name", parent).Add<Label>();
        name.Text = sprite.Name;
        name.FontSize = 9;
        name.Align = Alignment.Center;
        name.Rect.Pin(new Vector2(0, 1));
        name.Rect.Size = new Vector2(Cell + 4, 12);
        // The label is 70 wide and the picture 54, so a shift of 8 to the left centres it.
        name.Rect.AnchoredPosition = place - new Vector2(8, Cell - 12);
    }
}
