using Saltmere.Core.Json;

namespace Saltmere.Core.Net.Protocol;

/// <summary>A message that the client only sends, without a body.</summary>
public abstract class EmptyMessage : ProtoBase
{
    public override bool packTo() => true;

    public override bool unpackFrom() => jo != null;
}

/// <summary>A message that the client only sends, as a JSON object.</summary>
public abstract class SentMessage : ProtoBase
{
    public override bool packTo() => PackJson(Write());

    public override bool unpackFrom() => jo != null;

    /// <summary>The body; its keys keep their order.</summary>
    protected abstract JsonData Write();
}

/// <summary>A message that the client only receives; it needs a JSON body.</summary>
public abstract class ReceivedMessage : ProtoBase
{
    public override bool packTo() => true;

    public override bool unpackFrom()
    {
        if (jo == null)
            return false;
        Read();
        return true;
    }

    /// <summary>Takes the fields from the body.</summary>
    protected virtual void Read() { }
}
