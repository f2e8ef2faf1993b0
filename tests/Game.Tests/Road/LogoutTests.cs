using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Road;

/// <summary>Puts a mark into all that could remember a player, logs out, and looks for those that still stand.</summary>
public class LogoutTests
{
    /// <summary>Settings, files, bundles, scripts, the maker's kit and tools belong to the program.</summary>
    private static readonly string[] rooms = ["Sdk", "Resources", "Lua", "DevTools", "Net"];

    /// <summary>What else outlives a player: a type with all its fields, or one of them.</summary>
    private static readonly string[] kept =
    [
        // Seconds online, which the device counts.
        "DataPool.Time_Online",
        // Logins, scenes and clicks go on.
        "LoginGame",
        "UILoginWindow.reasonToTell",
        "SceneManagerEx",
        "UIWaitLoading.setWaitQueue",
        "ButtonExtend.s_tlastClickButton",
        "UITipUtil.isDisplayNextTip",
        // Read at each login.
        "SoundManager",
        // Gone with their scene.
        "ObtainScriptManager",
        "ResIslandScene.BtnBackMainWindow",
        "DemonstrationManager.instance",
        "GuideDataManager.canvasNew",
        "GuideDataManager.effect",
        "UICommonManager.dictAnimator",
        "WaterWave._Instance",
        "Fight.Current",
        // Set by each port and each fight.
        "BuildPositionUtil.maxCellNumber",
        "ShipBase",
        "FightFxNumbernManager.Instance",
        // Chosen at the start of the program.
        "FightTalk.AreSkipped",
        // Chosen for as long as the program runs.
        "ShipSortType",
        // Constants.
        "UIDefine",
        "ScriptLogicBase",
        "UIComponentCollectHelper",
        "UICommonManager.listDisplayTipString",
        "GoodsDataManager",
        "GoodsItemBase",
        "UINewShopWindow.tabs",
        "IslandPathObj.pathDic",
        "GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK",
        "RapidBlurEffect",
        "SSDarkAreaPostEffect.changes",
        "WaterEffect.s_InsideWater",
        "FightReplayManager.DicFightCommand",
        "FightSceneParams.Processes",
        "CaptainBuffFactory.DicCaptainBuff",
    ];

    [Fact]
    public void Nothing_of_a_player_is_left_for_the_next()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        game.Run(1);
        var marks = Mark.All();
        try
        {
            Assert.True(marks.Count > 100, $"{marks.Count} marks");
            App.ForgetPlayer("test");
            var left = marks.Where(mark => mark.Stands).Select(mark => mark.Name).Where(IsTold);
            Assert.True(!left.Any(), string.Join('\n', left));
        }
        finally
        {
            marks.ForEach(mark => mark.TakeBack());
        }
    }

    private static bool IsTold(string name) =>
        !kept.Contains(name) && !kept.Contains(name.Split('.')[0]);

    /// <summary>A value that no game puts into a field, or among what it holds.</summary>
    private sealed class Mark
    {
        private const BindingFlags Fields =
            BindingFlags.Public
            | BindingFlags.NonPublic
            | BindingFlags.DeclaredOnly
            | BindingFlags.Static
            | BindingFlags.Instance;

        private const string Instance = "s_instance";

        private readonly object? owner;
        private readonly FieldInfo place;
        private readonly object? former;
        private readonly object? value;

        private Mark(object? owner, FieldInfo place)
        {
            (this.owner, this.place, former) = (owner, place, place.GetValue(owner));
            if (former is ICollection)
                value = AddTo(former);
            else if (!place.IsInitOnly && (value = Make(place.FieldType, former)) != null)
                place.SetValue(owner, value);
        }

        public string Name =>
            $"{place.DeclaringType!.Name}.{place.Name.Split('<', '>')[place.Name[0] == '<' ? 1 : 0]}";

        /// <summary>What belongs to a scene goes with it.</summary>
        public bool Stands =>
            (
                owner is not Component { Object.Scene: var scene }
                || scene == World.Current.Scenes.Permanent
            )
            && place.GetValue(owner) switch
            {
                IDictionary entries => entries.Contains(value!),
                ICollection entries => entries.Cast<object?>().Contains(value),
                var now => Equals(now, value),
            };

        public static List<Mark> All() =>
            [
                .. typeof(App)
                    .Assembly.GetTypes()
                    .Where(type =>
                        !type.ContainsGenericParameters
                        && !type.Name.StartsWith('<')
                        && !type.Name.StartsWith("Config")
                        && !type.IsDefined(typeof(KeptAtLogoutAttribute))
                        && !rooms.Contains(type.Namespace?.Split('.').ElementAtOrDefault(2))
                    )
                    .SelectMany(Of)
                    .Where(made => made.value != null),
            ];

        public void TakeBack()
        {
            if (!Stands)
                return;
            if (former is IDictionary entries)
                entries.Remove(value!);
            else if (former is ICollection)
                former.GetType().GetMethod("Remove", [value!.GetType()])?.Invoke(former, [value]);
            else
                place.SetValue(owner, former);
        }

        private static IEnumerable<Mark> Of(Type type)
        {
            var holder = HolderOf(type);
            var single = holder?.GetField(Instance, Fields)!.GetValue(null);
            if (single is Component { IsDestroyed: true })
                single = null;
            foreach (var place in type.GetFields(Fields).Where(place => place.IsStatic))
                if (!place.IsLiteral)
                    yield return new Mark(null, place);
            for (var up = type; single != null && up != holder; up = up!.BaseType)
                foreach (var place in up!.GetFields(Fields).Where(place => !place.IsStatic))
                    yield return new Mark(single, place);
        }

        /// <summary>The base that holds a type's one object.</summary>
        private static Type? HolderOf(Type type)
        {
            var up = type.BaseType;
            while (up != null && up.GetField(Instance, Fields)?.IsStatic != true)
                up = up.BaseType;
            return up;
        }

        private static object? Make(Type type, object? former) =>
            former switch
            {
                bool isOn => !isOn,
                int => 98765,
                long => 98765L,
                float => 98765f,
                string => "a mark",
                null when type == typeof(string) => "a mark",
                null when type.IsArray => Array.CreateInstance(type.GetElementType()!, 1),
                null
                    when type.IsClass
                        && !type.IsAbstract
                        && !type.IsAssignableTo(typeof(Delegate)) =>
                    RuntimeHelpers.GetUninitializedObject(type),
                _ => null,
            };

        private static object? AddTo(object collection)
        {
            if (
                collection is Array
                || collection.GetType().GetGenericArguments() is not [var kind, ..] kinds
            )
                return null;
            var entry = Make(kind, kind.IsValueType ? Activator.CreateInstance(kind) : null);
            if (entry != null && collection is IDictionary entries)
                entries[entry] = kinds[1].IsValueType ? Activator.CreateInstance(kinds[1]) : null;
            else if (entry != null)
                (
                    collection.GetType().GetMethod("Add", [kind])
                    ?? collection.GetType().GetMethod("Enqueue", [kind])
                )?.Invoke(collection, [entry]);
            return entry;
        }
    }
}
