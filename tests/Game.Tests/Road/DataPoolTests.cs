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
