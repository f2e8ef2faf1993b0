/*
 * Sends one guild chat message under the key "chat_msg"; the caller sets Owner and OnSuccess
 * beforehand.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Social;

public sealed class UnionChatRequest : BaseRequest
{
    public void SendChat(string text) =>
        Request(ProtocolRoute.UNION_CHAT_SEND_MSG, new JsonData { ["chat_msg"] = text });
}
