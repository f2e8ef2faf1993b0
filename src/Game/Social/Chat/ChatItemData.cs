using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Social;

/// <summary>A line of the chat: what somebody said, or the time between two lines.</summary>
public sealed class ChatItemData
{
    private const int Announcement = 1;
    private const char Mask = '*';

    private string content = "";
    private bool HasBlock;

    /// <summary>Masked when it is first read.</summary>
    public string Content
    {
        get
        {
            if (HasBlock)
                return content;
            HasBlock = true;
            return content = BlockWordManager.Instance.GetChatBlock(content, Mask);
        }
        set => content = value;
    }

    public int Time { get; private set; }

    public string Nick { get; private set; } = "";

    public int Lv { get; private set; }

    /// <summary>The sender's title in the guild.</summary>
    public int Professional { get; private set; }

    public int ChatType { get; private set; }

    public int Head { get; private set; }

    public string OrbekID { get; private set; } = "";

    public void Init(JsonData message)
    {
        Time = JsonUtil.GetInt32(message, "time", 0);
        Professional = JsonUtil.GetInt32(message, "union_professional_title", 0);
        content = JsonUtil.GetString(message, "msg", "")!;
        Nick = JsonUtil.GetString(message, "nick", "")!;
        Lv = JsonUtil.GetInt32(message, "lv", 0);
        OrbekID = JsonUtil.GetString(message, "orbekid", "")!;
        Head = JsonUtil.GetInt32(message, "head", 0);
        SetShowType(
            JsonUtil.GetInt32(message, "msg_type", 0),
            JsonUtil.GetInt64(message, "cid", 0)
        );
    }

    public void InitTimeData(int time)
    {
        Time = time;
        content = Timestamp.Today(time).ToString("HH:mm", CultureInfo.InvariantCulture);
        HasBlock = true;
        ChatType = ChatShowType.Time;
    }

    public void SetShowType(int msg_type, long cid) =>
        ChatType =
            msg_type == Announcement ? ChatShowType.Placard
            : cid == DataPool.Instance.roleDataMgr.Cid ? ChatShowType.MyContent
            : ChatShowType.OtherContent;
}
