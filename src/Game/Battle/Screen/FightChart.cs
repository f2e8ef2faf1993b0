/*
 * Draws the land into a texture, one pixel for each cell, and lays marks for buildings, ships and
 * goals over it. Draw reads the coasts in the world, so the islands must stand before it runs.
 * Each Show picks the visible square from Span, sets Middle and the part of the paper to match,
 * and then places the marks relative to both. Marks are kept in a list and used again from one
 * Show to the next; those left over are hidden.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Screen;

/// <summary>A part of the fight's map as a sea chart: land, ships, buildings and goals.</summary>
public sealed class FightChart : Component
{
    private const float ShipSize = 15;
    private const float GoalSize = 28;
    private const float BuildingSize = 7;

    private static readonly byte[] Water = [0x8F, 0xB4, 0xC8, 0xFF];
    private static readonly byte[] Land = [0xB4, 0xA2, 0x74, 0xFF];

    /// <summary>The paper on which all lies.</summary>
    public Picture? Paper;

    /// <summary>What a mark is copied from.</summary>
    public Image? Mark;

    private readonly List<Image> marks = [];
    /// <summary>
    /// How many marks the current Show has taken; those from this index on are free.
    /// </summary>
    private int used;

    /// <summary>World units from the left edge to the right one; 0 shows the whole map.</summary>
    [Derived]
    public float Span { get; set; }

    [Derived]
    public Vector3 Middle { get; private set; }

    private static float MapSize => FightMap.Instance.MapWidth * FightMap.Instance.CellWidth;

    /// <summary>
    /// A Span of 0 or less, or one as wide as the map, gives the whole map, so the result never
    /// exceeds MapSize.
    /// </summary>
    private float Shown => Span is > 0 and var span && span < MapSize ? span : MapSize;

    /// <summary>Draws the land once all islands stand.</summary>
    public static Texture Draw(World world)
    {
        var map = FightMap.Instance;
        var width = map.MapWidth;
        var pixels = new byte[width * width * 4];
        for (var at = 0; at < pixels.Length; at += 4)
            Water.CopyTo(pixels, at);
        // Only cells within a coast's bounds are tested, cut to the map so that no index leaves
        // the pixel array.
        foreach (var coast in world.FindAll<Coast>())
            for (var x = Math.Max(0, Cell(coast.Land.Min.X)); x <= Cell(coast.Land.Max.X); x++)
            for (var y = Math.Max(0, Cell(coast.Land.Min.Z)); y <= Cell(coast.Land.Max.Z); y++)
                if (x < width && y < width && Coast.IsLand(map.GetPositionByIndex(x, y)))
                    Land.CopyTo(pixels, ((width - 1 - y) * width + x) * 4);
        // Rows were filled from the far edge down: with a width of 40, cell (0, 0) goes to row 39,
        // at byte 6240.
        return new Texture("Fight chart", width, width, pixels);

        int Cell(float place) => (int)(place / map.CellWidth);
    }

    /// <summary>Shows the surroundings of a place, as far as the map goes.</summary>
    public void Show(Vector3 around, DataSources sources, IEnumerable<Vector3> goals)
    {
        var half = Shown / 2;
        // Keeps the square inside the map. With a MapSize of 4000 and a Span of 1000, a place at X
        // 100 gives a middle at 500, and the paper shows 0 to 0.25 of its width.
        Middle = Vector3.Clamp(
            around with
            {
                Y = 0,
            },
            new Vector3(half, 0, half),
            new Vector3(MapSize - half, 0, MapSize - half)
        );
        Paper?.Part = new Vector4(
            (Middle.X - half) / MapSize,
            (Middle.Z - half) / MapSize,
            (Middle.X + half) / MapSize,
            (Middle.Z + half) / MapSize
        );
        used = 0;
        foreach (var isEnemy in new[] { false, true })
        {
            foreach (var building in sources.GetBuildings(isEnemy))
                Put(
                    building.Position,
                    $"{AssetFamilyName.ATLAS_SHIPTYPE}/MiniBuilding",
                    BuildingSize,
                    ColourOf(isEnemy ? FightBloodColorType.Red : FightBloodColorType.Green)
                );
            foreach (var ship in sources.GetShips(isEnemy))
                Put(ship);
        }
        foreach (var goal in goals)
            Put(goal, "uifight/GoalMark", GoalSize, Color.White);
        for (var i = used; i < marks.Count; i++)
            marks[i].Object.SetActive(false);
    }

    public static string GetIconName(int iShipType) =>
        $"Mini{ShipType.SpriteOf(iShipType) ?? "Cruiser"}Icon";

    private static Color ColourOf(int side) =>
        FightBloodColorManager.Instance.GetMiniMapColor(side);

    private void Put(ShipBase ship)
    {
        var mark = Put(
            ship.Position,
            $"{AssetFamilyName.ATLAS_SHIPTYPE}/{GetIconName(ship.ShipData.shipType)}",
            ShipSize,
            ColourOf(
                ship.IsEnemy ? FightBloodColorType.Red
                : ship.IsFriend ? FightBloodColorType.Green
                : FightBloodColorType.Blue
            )
        );
        // The ship's turn about the vertical axis becomes one in the chart's plane with the sign
        // reversed: 90 gives -90. Off the chart there is no mark to turn.
        mark?.Object.LocalEuler = new Vector3(0, 0, -ship.EulerAngles.Y);
    }

    private Image? Put(Vector3 place, string sprite, float size, Color colour)
    {
        if (Mark == null)
            return null;
        // Offset as a share of the visible square, so beyond 0.5 either way the place lies outside
        // and takes no mark.
        var away = (place - Middle) / Shown;
        if (Math.Abs(away.X) > 0.5f || Math.Abs(away.Z) > 0.5f)
            return null;
        if (used == marks.Count)
            marks.Add(Mark.Object.Clone(Object).Get<Image>()!);
        var mark = marks[used++];
        mark.Object.SetActive(true);
        mark.Sprite = ContentFolder.Shipped.Load<Sprite>(sprite);
        mark.Color = colour;
        // A mark used again may still have the turn of a ship from an earlier Show.
        mark.Object.LocalEuler = Vector3.Zero;
        mark.Rect.Size = new Vector2(size);
        var paper = Object.Rect!.Size;
        // An offset of 0.25 on a paper 200 wide puts the mark at 50.
        mark.Rect.AnchoredPosition = new Vector2(away.X * paper.X, away.Z * paper.Y);
        return mark;
    }
}
