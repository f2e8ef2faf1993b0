using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.Tests;

public class DataPoolTests
{
    [Fact]
    public void ALogoutReplacesEveryManagerAndKeepsTheOnlineTime()
    {
        using var core = new TestCore();
        var pool = DataPool.Instance;
        pool.SetOnlineTime(90);
        var former = Managers(pool);
        Assert.Equal(31, former.Length);
        SingletonMgr.Instance.OnPlayerLogout("test");
        Assert.Empty(Managers(pool).Intersect(former));
        Assert.Equal(90, pool.Time_Online);
    }

    [Fact]
    public void AManagerTellsItsObserversWhenItsDataAreIn()
    {
        using var core = new TestCore();
        PushEventNotifyCenter.Instance.OnInit();
        var window = new SceneObject("window").Add<Window>();
        PushEventNotifyCenter.Instance.AddNotification("OnCaptain", window);
        DataPool.Instance.captainDataMgr.Init(new JsonData { ["captains"] = 3 });
        Assert.Equal(3, window.Captains);
    }

    [Fact]
    public void News_of_the_role_names_only_what_has_changed()
    {
        using var core = new TestCore();
        DataPool.Destroy();
        var role = DataPool.Instance.roleDataMgr;
        role.Init(JsonData.Parse("""{"nick":"Ann","gold":5,"month_card_list":[{"card_id":3}]}"""));
        role.Init(JsonData.Parse("""{"gold":7}"""));
        Assert.Equal("Ann 7", $"{role.Name} {role.Gold}");
        Assert.Single(role.ListMonthCard);
    }

    private static object[] Managers(DataPool pool) =>
        [
            .. typeof(DataPool)
                .GetProperties(BindingFlags.Public | BindingFlags.Instance)
                .Where(property => !property.PropertyType.IsValueType)
                .Select(property => property.GetValue(pool)!),
        ];

    private sealed class Window : Component
    {
        public int Captains { get; private set; }

        private void OnCaptain() =>
            Captains = JsonUtil.GetInt32(DataPool.Instance.captainDataMgr.Data, "captains", 0);
    }
}
