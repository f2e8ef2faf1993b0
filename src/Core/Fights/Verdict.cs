using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Fights;

/// <summary>How a fight ended. The first word holds, and it is out once all that it brings is kept.</summary>
internal sealed class Verdict(enumLuaOpCodeGame opcode, Action<FightMessage> tell)
{
    private Func<JsonData>? first;

    /// <summary>What the client was told; null until then.</summary>
    public FightMessage? Message { get; private set; }

    /// <param name="finish">
    /// Makes the result. When that fails, as on a full disk, the next who asks for the end has the same tried again.
    /// </param>
    public void Give(Func<JsonData> finish)
    {
        if (Message != null)
            return;
        first ??= finish;
        Message = new FightMessage(opcode, new JsonData { ["result"] = first() });
        tell(Message);
    }
}
