using System.ComponentModel;
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Util;

public class ExtensionTests
{
    private enum Wind
    {
        [Description("no wind")]
        Calm,
        Breeze,
        Storm = -1,
    }

    [Fact]
    public void WordsGetTheirCapitals()
    {
        Assert.Equal("Ab.Cd (Ef)g\th", "ab.cd (ef)g\th".UppercaseWords());
        Assert.Equal("", ((string?)null).UppercaseFirst());
        Assert.Equal("Hello world again", "HelloWorldAgain".ToSentenceCase());
        Assert.Equal("a bC", "aBC".ToSentenceCase());
        Assert.Equal("Ship/Attack power", "ShipAttackPower".ToPopupSentenceCase());
    }

    [Fact]
    public void EnumerationValuesAreFoundByTheirTexts()
    {
        Assert.Equal(Wind.Calm, EnumUtil.GetEnum<Wind>("no wind"));
        Assert.False(EnumUtil.TryGetEnum<Wind>("STORM", out _));
        Assert.True(
            EnumUtil.TryGetEnum<Wind>("STORM", StringComparison.OrdinalIgnoreCase, out var found)
        );
        Assert.Equal(Wind.Storm, found);
        Assert.Contains(
            "has no matching value",
            Assert.Throws<ArgumentException>(() => EnumUtil.GetEnum<Wind>("Calm")).Message
        );
        Assert.Equal(Wind.Calm, EnumUtil.SafeParse<Wind>("none"));
        Assert.True(EnumUtil.TryCast<Wind>(null, out _));
    }

    [Fact]
    public void BitsAndDatesFollowTheirRules()
    {
        Assert.Equal(0, Bit32.band(7));
        Assert.Equal(4, Bit32.band(7, 12, 5));
        Assert.Equal(-4, Bit32.rshift(-8, 1));
        Assert.Equal(5, Bit32.lshift(5, 64));
        Assert.True(Bit32.btest(2, 65));
        Assert.Equal(0, DateTime.UnixEpoch.AddSeconds(0.5).ToUnixTime());
        Assert.Equal(2, DateTime.UnixEpoch.AddSeconds(1.5).ToUnixTime());
    }

    [Fact]
    public void AHeldValueTakesTheTypeOfTheOtherOperand()
    {
        var real = new EncryptData<float> { EncryptValue = 2.5f };
        Assert.Equal(3, real + 1);
        real.EncryptValue = 3.5f;
        Assert.Equal(5, real + 1);
        Assert.Equal(7f, real * 2f);
        real.EncryptValue = float.NaN;
        Assert.Throws<OverflowException>(() => real + 1);
        var whole = new EncryptData<int> { EncryptValue = 7 };
        Assert.Equal((3, 0, 3.5f, -3), (whole / 2, whole / 0, whole / 2f, whole - 10));
        Assert.Equal(7, whole.EncryptValue);
    }

    [Fact]
    public void PooledObjectsComeBackAndDestroyedOnesDoNot()
    {
        using var core = new TestCore();
        var pool = PoolManage.Instance;
        var template = new SceneObject("t");
        var first = pool.AddTransformToPool("k", template);
        var second = pool.AddTransformToPool("k", template);
        Assert.NotSame(first, second);
        first.SetParent(second);
        pool.ResetPool("k", first);
        Assert.Null(first.Parent);
        Assert.Same(first, pool.AddTransformToPool("k", template));
        Assert.True(first.IsActive);
        pool.ResetPool("k", first);
        first.DestroyNow();
        Assert.NotSame(first, pool.AddTransformToPool("k", template));
    }

    [Fact]
    public void SceneObjectsAreReachedByShortWays()
    {
        using var core = new TestCore();
        var (root, other) = (new SceneObject("r"), new SceneObject("o"));
        var template = new SceneObject("t") { LocalPosition = new Vector3(1, 0, 0) };
        root.Position = new Vector3(5, 0, 0);
        var child = root.AddChildFromBlueprint(template, "c");
        Assert.Equal(new Vector3(6, 0, 0), child.Position);
        var camera = child.GetOrAddComponent<Camera>();
        Assert.Same(camera, root.GetComponentByName<Camera>("c"));
        Assert.Null(root.GetChildComponent<Camera>("none"));
        Assert.Equal(5, root.GetDistance(other));
        Assert.Equal(-1, root.GetDistance(null));
        root.MovePosition(Vector3.Zero, 2);
        Assert.Equal(Vector3.Zero, root.Position);
        root.DestroyChildrenByTrans();
        core.Step();
        Assert.Equal(0, root.ChildCount);
    }

    [Fact]
    public void RegisteredTypesAreAttachedByName()
    {
        using var core = new TestCore();
        SceneBehaviourEx.RegisterSceneBehaviourEx("eye", typeof(Camera));
        var made = new SceneObject("m");
        core.World.Build(() =>
            made.Add<SceneBehaviourEx>().injections = [
                new() { name = "unknown" },
                new() { name = "eye" },
            ]
        );
        Assert.NotNull(made.Get<Camera>());
        Assert.IsType<Label>(Core.Util.Util.AddComponent(made, "Any.Space.Label"));
        Assert.Null(Core.Util.Util.AddComponent(made, "System.IO.File"));
        Assert.Equal(2, core.Errors.Count());
    }

    [Fact]
    public void LayersAreFoundByName()
    {
        Assert.Equal(0, LayerIndexEnum.LAYER_DEFAULT);
        Assert.Equal(Layers.Missing, Layers.Find("Nowhere"));
        Assert.Equal(
            1u << LayerIndexEnum.LAYER_ISLAND | 1u << LayerIndexEnum.LAYER_SEA,
            LayerMaskEnum.LAYERMASK_ISLAND_SEA
        );
    }
}
