using System.Collections;

namespace Saltmere.HotFix;

using static Native;

/// <summary>The functions that the bridge on Lua's side is built on.</summary>
internal sealed class HostFunctions(LuaState state, Action<string>? print)
{
    private readonly List<ClassMembers> members = [];

    public int AddMembers(ClassMembers added)
    {
        members.Add(added);
        return members.Count - 1;
    }

    /// <summary>In the order in which the bridge takes them.</summary>
    public HostCall?[] ForBridge(bool canPatch) =>
        [
            Find,
            Class,
            Length,
            Walk,
            Step,
            AreEqual,
            Text,
            Print,
            LoosenGone,
            canPatch ? Patch : null,
            canPatch ? Base : null,
            canPatch ? Own : null,
        ];

    private int Find(LuaState _, nint l)
    {
        var found = members[(int)lua_tointegerx(l, 1)]
            .Find(Values.Text(l, 2), lua_tointegerx(l, 3) != 0);
        lua_pushinteger(l, (int)found.Kind);
        if (found.Kind == MemberKind.Value)
            Values.Push(state, l, found.Value);
        else
            state.PushCall(l, found.Call);
        Values.Push(state, l, found.Arguments);
        return 3;
    }

    private int Class(LuaState _, nint l)
    {
        Values.Push(state, l, state.Classes.Find(Values.Text(l, 1)));
        return 1;
    }

    private int Length(LuaState _, nint l)
    {
        var item = Values.ReadInstance<object>(state, l, 1);
        var count = item is ICollection collection
            ? collection.Count
            : item.GetType().GetProperty(nameof(ICollection.Count))?.GetValue(item)
                ?? throw new LuaException($"{item.GetType().Name} has no length");
        Values.Push(state, l, count);
        return 1;
    }

    /// <summary>Begins a walk through a collection: keys and values, or positions and values.</summary>
    private int Walk(LuaState _, nint l)
    {
        var item = Values.ReadInstance<object>(state, l, 1);
        if (item is not IEnumerable items || !state.Classes.IsOpen(item.GetType()))
            throw new LuaException($"{item.GetType().Name} has nothing to walk through");
        Values.Push(state, l, new Walker(items.GetEnumerator()));
        return 1;
    }

    private int Step(LuaState _, nint l)
    {
        var walker = Values.ReadInstance<Walker>(state, l, 1);
        if (!walker.Items.MoveNext())
        {
            lua_pushnil(l);
            return 1;
        }
        if (walker.Items is IDictionaryEnumerator entries)
        {
            Values.Push(state, l, entries.Key);
            Values.Push(state, l, entries.Value);
        }
        else
        {
            lua_pushinteger(l, walker.Position++);
            Values.Push(state, l, walker.Items.Current);
        }
        return 2;
    }

    private int AreEqual(LuaState _, nint l)
    {
        var same = Equals(Values.Read<object>(state, l, 1), Values.Read<object>(state, l, 2));
        lua_pushboolean(l, same ? 1 : 0);
        return 1;
    }

    private int Text(LuaState _, nint l)
    {
        Values.PushText(l, Values.Read<object?>(state, l, 1)?.ToString() ?? "");
        return 1;
    }

    private int Print(LuaState _, nint l)
    {
        print?.Invoke(Values.Text(l, 1));
        return 0;
    }

    private int LoosenGone(LuaState _, nint l)
    {
        state.Objects.LoosenGone();
        return 0;
    }

    /// <summary>hotfix.patch(class, method, function): the function answers for the method; nil gives the method back.</summary>
    private int Patch(LuaState _, nint l)
    {
        var type = Values.Read<Type>(state, l, 1);
        var name = Values.Read<string>(state, l, 2);
        var slot = type == null || name == null ? null : Slot.Find(type, name);
        if (slot == null)
            throw new LuaException(
                $"There is no method to patch: {type?.Name ?? "no class"}.{name}{WhereElse(type, name)}"
            );
        state.Fill(slot.Value, Values.Read<LuaFunction?>(state, l, 3));
        return 0;
    }

    /// <summary>Says which base class a method stands in, where it can be patched for all that derive from it.</summary>
    private static string WhereElse(Type? type, string? name)
    {
        for (var at = type?.BaseType; at != null && name != null; at = at.BaseType)
            if (Slot.Find(at, name) != null)
                return $", but {at.Name}.{name}";
        return "";
    }

    /// <summary>hotfix.base(class, method, instance, …): what the class's base does in that method.</summary>
    private int Base(LuaState _, nint l)
    {
        var type = Values.Read<Type?>(state, l, 1);
        var name = Values.Read<string?>(state, l, 2);
        if (type == null || name == null)
            throw new LuaException("hotfix.base takes a class and the name of a method first");
        var call = BaseCalls.Find(type, name);
        lua_rotate(l, 1, -2);
        lua_settop(l, -3);
        return call(state, l);
    }

    /// <summary>hotfix.own(class, method, instance, …): what the method does without its patch; a static one takes no instance.</summary>
    private int Own(LuaState _, nint l)
    {
        var type = Values.Read<Type?>(state, l, 1);
        var name = Values.Read<string?>(state, l, 2);
        if (type == null || name == null)
            throw new LuaException("hotfix.own takes a class and the name of a method first");
        var call = BaseCalls.FindOwn(type, name);
        lua_rotate(l, 1, -2);
        lua_settop(l, -3);
        if (Slot.Find(type, name) is not { IsFilled: true })
            return call(state, l);
        Hooks.PassNextPatch();
        try
        {
            return call(state, l);
        }
        finally
        {
            // Arguments that don't fit end the call before it reaches the method.
            Hooks.KeepPatches();
        }
    }

    private sealed class Walker(IEnumerator items)
    {
        public IEnumerator Items => items;

        public long Position { get; set; }
    }
}
