/*
 * Passes each call on to the enemy's or the player's own bar, picked by isEnemy, and does nothing
 * for a bar that is not set.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The two bars that compare the sides.</summary>
public sealed class BloodControl : Component
{
    public FightBlood? EnemyBlood;
    public FightBlood? MyBlood;
    public SceneObject? BloodObject;

    public void Init(string name, int lv, int hp, int totalHp, bool isEnemy, int bloodColorType)
    {
        SetInfo(name, lv, isEnemy, bloodColorType);
        AddHp(hp, totalHp, isEnemy);
    }

    public void SetInfo(string name, int lv, bool isEnemy, int bloodColorType) =>
        Of(isEnemy)?.SetInfo(name, lv, bloodColorType);

    /// <summary>
    /// Both numbers are added to the side's sums, so a second call for the same ship counts her
    /// twice.
    /// </summary>
    public void AddHp(int hp, int totalHp, bool isEnemy) => Of(isEnemy)?.AddHp(hp, totalHp);

    /// <summary>
    /// The change is signed: -30 takes 30 away, and the bar stops at 0.
    /// </summary>
    public void ChangeHp(int hp, bool isEnemy) => Of(isEnemy)?.MinusHp(hp);

    public void ClearBlood(bool isEnemy) => Of(isEnemy)?.Clear();

    public void IsShowBlood(bool isShow) => BloodObject?.SetActive(isShow);

    public string GetPlayerName(bool isEnemy) => Of(isEnemy)?.GetPlayerName() ?? "";

    public int GetPlayerLV(bool isEnemy) => Of(isEnemy)?.GetPlayerLv() ?? 0;

    private FightBlood? Of(bool isEnemy) => isEnemy ? EnemyBlood : MyBlood;
}
