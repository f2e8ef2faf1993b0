/*
 * Checks the protocol layer around the network: names of message numbers, debug texts, command
 * lines, error handlers and the callbacks of a reply. The callback tests add a word to a list in
 * each callback and compare the list, which covers both which ones ran and in what order. Function
 * wraps a delegate as a script callback, and Window serves as an owner that can be destroyed. The
 * name table and the tip function are shared beyond a single test, so tests set or register what
 * they need themselves.
 */
using System.Collections;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.HotFix;
using TesselNet;
using Lists = Saltmere.Core.Net.Protocol.Util;

namespace Saltmere.Core.Tests.Net;

public sealed class ProtocolTests : IDisposable
{
    private readonly TestCore core = new();

    [Fact]
    public void Message_numbers_have_one_name_each()
    {
        // Called twice on purpose, and two enums are registered again below: the same name for the
        // same number is not reported as a duplicate.
        code_strX.OnAppInit();
        code_strX.OnAppInit();
        var names = code_str.Instance;
        names.RegisterLuaOpCode<luaOpCodesCore>();
        names.RegisterLuaOpCode<enumLuaOpCodeGame>();
        Assert.DoesNotContain(core.Errors, line => line.Contains("duplicated"));
        Assert.Equal("C2M_RPC", names.luaOpcode2str(7171));
        Assert.Equal("M2C_ACTIVE_TASK_CHANGED", names.luaOpcode2str(7241));
        Assert.Equal("M2C_COMMON_ERROR", names.luaOpcode2str(3601));
        Assert.Equal("S2C_CLIENT_KICKPLAYER", names.opcode2str(20004));
        // Joined to check both at once. 7171 is known only among the Lua opcodes, so opcode2str
        // gives an empty text, as luaOpcode2str does for the unknown 0.
        Assert.Equal("", names.opcode2str(7171) + names.luaOpcode2str(0));
        // Clash gives 7171 a second name; the first name stays and the conflict is logged once.
        names.RegisterLuaOpCode<Clash>();
        Assert.Equal("C2M_RPC", names.luaOpcode2str(7171));
        Assert.Single(core.Lines, line => line.Contains("duplicated  opcode:Other prev:C2M_RPC"));
    }

    [Fact]
    public void Debug_texts_of_objects_and_lists()
    {
        Assert.Equal("{}", PBNew.ObjToJson(new object()));
        // The null property is left out entirely, and the string value stands in single quotes.
        Assert.Equal(
            """{"Number":1,"Text":'a',"List":[1,2]}""",
            PBNew.ObjToJson(new Sample(1, "a", [1, 2], null))
        );
        Assert.Equal("[]", PBNew.ToJson(Array.Empty<int>()));
        // Each element becomes quoted text, numbers included.
        Assert.Equal("['1','b']", PBNew.ToArrayString(new ArrayList { 1, "b" }));
        // Slash, quote and line feed are escaped, while the vertical tab passes unchanged.
        Assert.Equal("\\/\\\"\v\\n", PBNew.String2Json("/\"\v\n"));
        // The list is wrapped in an object whose only member is named after the element type.
        Assert.Equal(
            """{"Flag":[{"On":true,"Name":"x"}]}""",
            PBNew.ListToJson([new Flag(true, "x")])
        );
        // The last argument is a value to leave out: both 1s vanish from the joined list. In the
        // next call -1 matches nothing and the null list counts as empty.
        Assert.Equal([2, 3], Lists.CombineList([1, 2, 1], [3], 1));
        Assert.Equal([1, 2], Lists.CombineList([1, 2], null, -1));
    }

    /// <summary>
    /// Spaces around the arguments are trimmed. A space directly behind the slash does not cut, so
    /// "/ gold" is a command named " gold" without arguments.
    /// </summary>
    [Theory]
    [InlineData("/add gold 5", true, "add", "gold 5")]
    [InlineData("/add  gold 5 ", true, "add", "gold 5")]
    [InlineData("/add", true, "add", "")]
    [InlineData("add gold", false, "", "")]
    [InlineData("/ gold", true, " gold", "")]
    public void Command_lines_are_cut_at_their_first_space(
        string line,
        bool isCommand,
        string name,
        string arguments
    )
    {
        Assert.Equal(isCommand, ControlGmCmd.TryParse(line, out var gotName, out var gotArguments));
        Assert.Equal((name, arguments), (gotName, gotArguments));
    }

    [Fact]
    public void Errors_reach_who_hears_all_and_then_the_opcode_s_handler()
    {
        var heard = new List<string>();
        var errors = new CommonErrorHandler();
        // A handler for code 0 hears every opcode. This one throws each time, which must neither
        // stop the handler for 5 nor reach the caller.
        errors.RegisterCommonErrorHdlr(0, (_, _, _) => throw new InvalidOperationException("all"));
        CommonErrorAction own = (opcode, id, data) => heard.Add($"{opcode} {id} {data}");
        // The first handler for a code stays. The two further registrations for 5 leave one error
        // line between them, and "second" is never heard.
        errors.RegisterCommonErrorHdlr(5, own);
        errors.RegisterCommonErrorHdlr(5, own);
        errors.RegisterCommonErrorHdlr(5, (_, _, _) => heard.Add("second"));
        errors.HandleCommonError(5, 7, """{"a":1}""");
        // An array is not the object expected as data, so the handler still runs but its data
        // prints as nothing.
        errors.HandleCommonError(5, 8, "[1]");
        // Taking away a handler that was never registered must not throw; opcode 6 then has only
        // the failing handler for all.
        errors.RemoveCommonErrorHdlr(5, (_, _, _) => { });
        errors.HandleCommonError(6, 9, "{}");
        Assert.Equal(["""5 7 {"a":1}""", "5 8 "], heard);
        Assert.Single(core.Errors, line => line.Contains("duplicated.code:5"));
    }

    [Theory]
    [InlineData(200, "script ok,OnSuccess,OnSuccessEx route")]
    [InlineData(500, "script error,OnError,tip")]
    public void A_reply_runs_its_callbacks_in_order(int code, string expected)
    {
        var order = new List<string>();
        // Set on the type rather than on the request, so it outlasts this test and is replaced by
        // the next one that sets it.
        BaseRequest.SetPFN_ShowRpcCodeTip(_ => order.Add("tip"));
        var request = new BaseRequest
        {
            OnSuccess = _ =>
            {
                order.Add("OnSuccess");
                throw new InvalidOperationException("The next one still runs");
            },
            OnSuccessEx = (route, _) => order.Add($"OnSuccessEx {route}"),
            OnError = _ => order.Add("OnError"),
        };
        // The script callback for the matching outcome comes before the request's own, and on
        // failure the tip comes last.
        request.OnResponse(
            "route",
            new RequestData(code, null, null),
            new Function(_ => order.Add("script ok")),
            new Function(_ => order.Add("script error")),
            null
        );
        Assert.Equal(expected, string.Join(',', order));
    }

    /// <summary>A window is still there in its last frame, but what it shows may not be.</summary>
    [Theory]
    [InlineData(200, "always,script,OnSuccess,OnSuccessEx", "always")]
    [InlineData(500, "script,OnError,tip", "tip")]
    public void Answers_for_somebody_who_goes_are_left_out(int code, string here, string gone)
    {
        var order = new List<string>();
        BaseRequest.SetPFN_ShowRpcCodeTip(_ => order.Add("tip"));
        // The owner decides whether callbacks run; Always and the tip do not depend on it.
        var window = new SceneObject("window").Add<Window>();
        var request = new BaseRequest
        {
            Owner = window,
            Always = _ => order.Add("always"),
            OnSuccess = _ => order.Add("OnSuccess"),
            OnSuccessEx = (_, _) => order.Add("OnSuccessEx"),
            OnError = _ => order.Add("OnError"),
        };
        Assert.Equal(here, Answer());
        // The object is only marked here and goes away for good in Step. Answers are checked in
        // between and afterwards, since the callbacks must be left out from the moment of marking.
        window.Object.Destroy();
        Assert.Equal(gone, Answer());
        core.Step();
        Assert.True(window.IsDestroyed);
        Assert.Equal(gone, Answer());

        string Answer()
        {
            // Keeps the words of one answer from being counted in the next.
            order.Clear();
            var script = new Function(_ => order.Add("script"));
            // The same script stands for success and for failure, so "script" is expected for both
            // codes.
            request.OnResponse("route", new RequestData(code, null, null), script, script, null);
            return string.Join(',', order);
        }
    }

    public void Dispose() => core.Dispose();

    private sealed class Window : Component;

    private enum Clash
    {
        Other = 7171,
    }

    private sealed record Flag(bool On, string Name);

    /// <summary>
    /// The last property is null on purpose, to show that such members are missing from the text.
    /// </summary>
    private sealed class Sample(int number, string text, int[] list, object? missing)
    {
        public int Number { get; } = number;

        public string Text { get; } = text;

        public int[] List { get; } = list;

        public object? Missing { get; } = missing;
    }

    private sealed class Function(Action<object?[]> act) : IScriptFunction
    {
        public object? Call(params object?[] arguments)
        {
            act(arguments);
            return null;
        }
    }
}
