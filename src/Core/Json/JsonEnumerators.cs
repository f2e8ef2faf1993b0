/*
 * Steps through the children of a JSON array or object, by MoveNext with a current key and value
 * or by foreach. The base class answers like an empty walk; the two classes nested in JsonUtil
 * override it over the JsonData they were made with, and GetObjAsHash picks one by the kind of
 * value. A walk starts before the first child, so MoveNext must return true once before there is a
 * current value.
 */
using System.Collections;

namespace Saltmere.Core.Json;

/// <summary>Walks a JSON value once, from its start; <see cref="Clone"/> gives a fresh walk.</summary>
public class IEnumeratorJsonObj : IEnumerable<JsonData>
{
    public int m_count;

    public int Count => m_count;

    public JsonData? Current => GetCurrentValue();

    public virtual IEnumeratorJsonObj? Clone() => null;

    /// <summary>The value at a 0-based position, or null outside.</summary>
    public virtual JsonData? GetObjAt(int index) => null;

    public virtual bool MoveNext() => false;

    public virtual JsonData? GetCurrentValue() => null;

    /// <summary>The name of an object's member, or the 1-based position in an array.</summary>
    public virtual object? GetCurrentKey() => null;

    public virtual int GetCount() => 0;

    /// <summary>All values from the first on, however far the walk is.</summary>
    public IEnumerator<JsonData> GetEnumerator()
    {
        // Goes by GetObjAt and so leaves the position that MoveNext keeps where it is.
        for (var at = 0; at < Count; at++)
            yield return GetObjAt(at)!;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public static partial class JsonUtil
{
    public sealed class enumeratorList : IEnumeratorJsonObj
    {
        private readonly JsonData? jo_arr;
        private int m_current;

        public enumeratorList(JsonData? arr)
        {
            jo_arr = arr;
            // The count is taken here, once: elements added during a walk are not visited. A null
            // array walks like an empty one.
            m_count = arr?.Count ?? 0;
        }

        public override IEnumeratorJsonObj Clone() => new enumeratorList(jo_arr);

        public override JsonData? GetObjAt(int index) => jo_arr?[index];

        public override bool MoveNext()
        {
            if (m_current >= m_count)
                return false;
            m_current++;
            return true;
        }

        /// <summary>
        /// Before the first MoveNext this asks for position -1, for which JsonData answers null.
        /// </summary>
        public override JsonData? GetCurrentValue() => jo_arr?[m_current - 1];

        public override object GetCurrentKey() => m_current;

        public override int GetCount() => m_count;
    }

    public sealed class enumeratorJsonObject : IEnumeratorJsonObj
    {
        private readonly JsonData? jo_arr;
        private int next;

        public enumeratorJsonObject(JsonData? obj)
        {
            jo_arr = obj;
            m_count = obj?.Count ?? 0;
        }

        public override IEnumeratorJsonObj Clone() => new enumeratorJsonObject(jo_arr);

        public override JsonData? GetObjAt(int index) => jo_arr?[index];

        public override bool MoveNext()
        {
            if (next >= m_count)
                return false;
            next++;
            return true;
        }

        public override JsonData? GetCurrentValue() => jo_arr?[next - 1];

        /// <summary>
        /// Members throws on position -1 instead of answering null, so the start of the walk needs
        /// its own case.
        /// </summary>
        public override object? GetCurrentKey() => next > 0 ? jo_arr?.Members[next - 1].Key : null;

        public override int GetCount() => m_count;
    }
}
