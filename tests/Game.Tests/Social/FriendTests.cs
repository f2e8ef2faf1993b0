/*
 * Feeds FriendDataManager with JSON lists and checks that entries are merged by friend_id, not
 * replaced as a whole.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Social;

namespace Saltmere.Game.Tests.Social;

public sealed class FriendTests
{
    [Fact]
    public void Friends_come_change_and_go_by_their_ids()
    {
        var friends = new FriendDataManager();
        Take("""[{"friend_id":5,"create_time":100},{"friend_id":6,"create_time":200}]""");
        // Friend 5 comes without a time and keeps his 100. Deleting 9, who isn't known, changes
        // nothing.
        Take("""[{"friend_id":5},{"friend_id":9,"del":true}]""");
        Assert.Equal(
            [(5, 100), (6, 200)],
            friends.ListFriendData.Select(friend => (friend.FriendId, friend.CreateTime))
        );
        Assert.Null(friends.GetFriendByIndex(-1));
        // With two friends, index 2 is the first one past the end.
        Assert.Null(friends.GetFriendByIndex(2));

        Take("""[{"friend_id":5,"del":true}]""");
        Assert.Equal(6, Assert.Single(friends.ListFriendData).FriendId);

        void Take(string array) => friends.InitFriendArray(JsonData.Parse(array));
    }
}
